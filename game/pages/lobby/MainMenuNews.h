#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// After the last boss of a land its first stage comes again, and after the last land the first one. The lobby tells
// why, once, so that nobody takes his progress for lost.
class MainMenuNews : public MainMenuArea {
public:
    void OnEnabled() override { bubble->Object().SetActive(false); }
    void OnFrame() override;

private:
    Routine Tell();

    Ref<CanvasGroup> bubble;
    Ref<Label> text;
    RoutineHandle telling;
    BOOST_DESCRIBE_CLASS(MainMenuNews, (MainMenuArea), (), (), (bubble, text))
};

}
