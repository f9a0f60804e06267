#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"
#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

using namespace Engine;

// A random bonus on one line. A bar and the ground tell how close it comes to the best that could have been rolled.
class AttributeEntryView : public Component {
public:
    void Refresh(const TermEntry& term);
    // A row of the weapons' bonus table with a value.
    void Refresh(int weaponRandomTermTableId, int currentValue);
    void Refresh(int weaponRandomTermTableId, float currentValue);
    void Clear();

private:
    Ref<Image> iconImage;
    Ref<Label> skillText, valueText;
    Ref<Slider> progressSlider;
    Ref<ImageSwitcher> ground;
    BOOST_DESCRIBE_CLASS(AttributeEntryView, (Component), (), (),
                         (iconImage, skillText, valueText, progressSlider, ground))
};

}
