#pragma once

#include "game/guides/TutorialBaseSave.h"
#include "game/guides/TutorialID.h"
#include "game/rules/campaign/LevelSpecialBehaviour.h"

namespace Tolvane {

class BaseEnemyBehavior;
class LineNavigationArrowCase;
class TutorialDialogBoxBehaviour;
class TutorialLabelBehaviour;

// The lesson of the first level: walk to an enemy, let go to shoot, leave through the gate. It comes again with every
// start of its level until the player has left the room that way.
class TutorialLevelSpecialBehaviour : public LevelSpecialBehaviour {
public:
    bool IsFinished() const { return Record().isFinished; }

    bool IsLesson() const override { return true; }
    void OnLevelInitialised() override {}
    void OnLevelLoaded() override {}
    void OnLevelUnloaded() override;
    void OnLevelStarted() override;
    void OnLevelFailed() override {}
    void OnLevelCompleted() override {}
    void OnRoomEntered() override {}
    void OnRoomLeaved() override {}

private:
    TutorialBaseSave& Record() const;
    void OnPlayerCloseEnemyChanged(BaseEnemyBehavior* closeEnemy);
    void OnEnemyDied(BaseEnemyBehavior* enemy);
    void OnPlayerExitLevel();
    void FinishTutorial();
    void ShowArrow(Engine::Vector3 target);
    void HideArrow();
    void HideLabel();
    void StopListening();
    static void ShowPauseButton(bool isShown);

    TutorialID tutorialId = TutorialID::FirstLevel;

    Engine::Ref<BaseEnemyBehavior> enemyBehavior;
    Engine::Ref<LineNavigationArrowCase> arrowCase;
    Engine::Ref<TutorialLabelBehaviour> tutorialLabelBehaviour;
    Engine::Ref<TutorialDialogBoxBehaviour> tutorialDialogBoxBehaviour;
    bool playerDialogShown = false;
    BOOST_DESCRIBE_CLASS(TutorialLevelSpecialBehaviour, (LevelSpecialBehaviour), (), (), (tutorialId))
};

}
