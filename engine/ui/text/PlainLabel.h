#pragma once

#include "engine/ui/text/Label.h"

namespace Engine {

// For texts that are made at run time: it has a font of its own, "Arial.ttf", and shows tags as they are written.
class PlainLabel final : public Label {
public:
    PlainLabel();
    BOOST_DESCRIBE_CLASS(PlainLabel, (Label), (), (), ())
};

}
