#pragma once

#include "engine/ui/Selectable.h"

namespace Tolvane {

using namespace Engine;

// Gives all buttons and toggles below its object the click sound, also those that are made later. Every page has one.
// The nearest group above a button decides, so a silent one takes out what has a sound of its own:
//
//     <Object name="Claim"><Button/><UIButtonClickSoundGroup isSilent="true"/></Object>
class UIButtonClickSoundGroup : public Component, public IClickListener {
public:
    void OnClickBelow() override;

private:
    bool isSilent = false;
    BOOST_DESCRIBE_CLASS(UIButtonClickSoundGroup, (Component), (), (), (isSilent))
};

}
