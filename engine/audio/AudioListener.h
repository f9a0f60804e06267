#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Marks the object that hears. Sounds have no place in space, so one anywhere will do.
class AudioListener : public Component {
    BOOST_DESCRIBE_CLASS(AudioListener, (Component), (), (), ())
};

}
