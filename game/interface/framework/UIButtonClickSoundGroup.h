#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Gives every button below its object the click sound. Buttons that are added later need RefreshBindings.
class UIButtonClickSoundGroup : public Component {
public:
    void RefreshBindings();

    void OnEnabled() override { RefreshBindings(); }
    void OnDisabled() override;

private:
    void PlayButtonSound();
    BOOST_DESCRIBE_CLASS(UIButtonClickSoundGroup, (Component), (), (), ())
};

}
