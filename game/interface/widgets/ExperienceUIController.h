#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/widgets/ExperienceStarsManager.h"

namespace Tolvane {

// A bar with the player's level and experience. What he gains flies to it as stars; each one that arrives moves the
// pale bar behind, and at the end the bar itself follows. "Widgets/Experience Bar" is its template.
class ExperienceUIController : public Engine::Component {
public:
    void UpdateUI(bool instantly);

    void OnCreated() override;
    void OnEnabled() override { UpdateUI(true); }

private:
    void OnExperienceGained(int amount);
    void OnStarHitted();
    Engine::Routine RunFillAnimation();
    Engine::Routine MoveBackFill(float target);
    void ShowProgress(int experience);

    Engine::Ref<Engine::Image> expProgressFillImage, expProgressBackFillImage;
    Engine::Ref<Engine::Label> expLevelText, expProgressText;
    Engine::Ref<ExperienceStarsManager> starsManager;

    int displayedExpPoints = 0, displayedLevel = 0;
    int hittedStarsAmount = 0, fixedStarsAmount = 1;
    Engine::RoutineHandle fill, backFill;
    BOOST_DESCRIBE_CLASS(ExperienceUIController, (Engine::Component), (), (),
                         (expProgressFillImage, expProgressBackFillImage, expLevelText, expProgressText, starsManager))
};

}
