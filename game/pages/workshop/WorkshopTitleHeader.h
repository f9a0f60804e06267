#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// The head of both workshop pages: the level of the workshop, and how far it is to the next one.
class WorkshopTitleHeader : public Engine::Component {
public:
    // Brings the level in the save up to date first. Answers the level.
    int Refresh();

private:
    Engine::Ref<Engine::Label> levelText, expCountText;
    Engine::Ref<Engine::Slider> expSlider;
    BOOST_DESCRIBE_CLASS(WorkshopTitleHeader, (Engine::Component), (), (), (levelText, expCountText, expSlider))
};

}
