#pragma once

#include "game/guides/FirstLevelTutorial.h"
#include "game/rules/campaign/LevelSpecialBehaviour.h"

namespace Tolvane {

using namespace Engine;

class TutorialDialogBoxBehaviour;

// Gives the lesson of the first level: walk to an enemy, let go to shoot, leave through the gate. It comes again with
// every start of its level until the player has left the room that way, and there is no pause button in the meantime.
class TutorialLevelSpecialBehaviour : public LevelSpecialBehaviour {
public:
    bool IsLesson() const override { return true; }
    void OnLoaded() override;
    void OnLevelInitialised() override {}
    void OnLevelLoaded() override {}
    void OnLevelUnloaded() override;
    void OnLevelStarted() override;
    void OnLevelFailed() override {}
    void OnLevelCompleted() override {}
    void OnRoomEntered() override {}
    void OnRoomLeaved() override {}

private:
    void OnPlayerCloseEnemyChanged(BaseEnemyBehavior* closeEnemy);
    void OnEnemyBeaten();
    static void ShowPauseButton(bool isShown);

    TutorialID tutorialId = TutorialID::FirstLevel;

    std::unique_ptr<FirstLevelTutorial> tutorial;
    Ref<TutorialDialogBoxBehaviour> tutorialDialogBoxBehaviour;
    BOOST_DESCRIBE_CLASS(TutorialLevelSpecialBehaviour, (LevelSpecialBehaviour), (), (), (tutorialId))
};

}
