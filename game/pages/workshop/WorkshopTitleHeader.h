#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// The head of both workshop pages: the level of the workshop, and how far it is to the next one.
class WorkshopTitleHeader : public Component {
public:
    // Brings the level in the save up to date first. Answers the level.
    int Refresh();

private:
    Ref<Label> levelText, expCountText;
    Ref<Slider> expSlider;
    BOOST_DESCRIBE_CLASS(WorkshopTitleHeader, (Component), (), (), (levelText, expCountText, expSlider))
};

}
