#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/interface/widgets/ExperienceStarsManager.h"

namespace Tolvane {

using namespace Engine;

// A bar with the player's level and experience. What he gains flies to it as stars; each one that arrives moves the
// pale bar behind, and at the end the bar itself follows. "Widgets/Experience Bar" is its template.
class ExperienceUIController : public Component {
public:
    void UpdateUI(bool instantly);

    void OnCreated() override;
    void OnEnabled() override { UpdateUI(true); }

private:
    void OnExperienceGained(int amount);
    void OnStarHitted();
    Routine RunFillAnimation();
    Routine MoveBackFill(float target);
    void ShowProgress(int experience);

    Ref<Image> expProgressFillImage, expProgressBackFillImage;
    Ref<Label> expLevelText, expProgressText;
    Ref<ExperienceStarsManager> starsManager;

    int displayedExpPoints = 0, displayedLevel = 0;
    int hittedStarsAmount = 0, fixedStarsAmount = 1;
    RoutineHandle fill, backFill;
    BOOST_DESCRIBE_CLASS(ExperienceUIController, (Component), (), (),
                         (expProgressFillImage, expProgressBackFillImage, expLevelText, expProgressText, starsManager))
};

}
