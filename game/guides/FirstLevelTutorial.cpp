/*
 * Runs the lesson as a chain of events. StartTutorial picks the first enemy of the room and waits
 * for its death; OnEnemyDied then opens the exit and waits for the player to leave; FinishTutorial
 * records the end. Unload takes back listeners, arrow and label, and both start and finish go
 * through it. Progress is kept in the save object that Record looks up, not in this class.
 */
#include "game/guides/FirstLevelTutorial.h"

#include <boost/describe/enum_to_string.hpp>

#include "game/interface/bubbles/LineNavigationArrowCase.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialLabelBehaviour.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

TutorialBaseSave& FirstLevelTutorial::Record() const {
    // The enumerator's name is part of the key, as in "TUTORIAL:FirstLevel", so renaming it would
    // leave the earlier record behind.
    std::string name = boost::describe::enum_to_string(tutorialId, "");
    return SaveController::GetSaveObject<TutorialBaseSave>("TUTORIAL:" + name);
}

BaseEnemyBehavior* FirstLevelTutorial::Enemy() const { return enemyBehavior.Get(); }

void FirstLevelTutorial::StartTutorial() {
    // Comes before the checks, so a restart neither listens twice nor keeps the former arrow, even
    // if no lesson follows.
    Unload();
    if (IsFinished() || !CharacterBehaviour::GetBehaviour() || ActiveRoom::Enemies().empty()) return;
    enemyBehavior = ActiveRoom::Enemies().front();
    Record().isActive = true;
    LevelController::EnableManualExitActivation();
    ShowArrow(enemyBehavior->Position());
    if (arrowCase) arrowCase->FixArrowToTarget(enemyBehavior->Object());
    tutorialLabelBehaviour = TutorialController::CreateTutorialLabelLocalized("ui_Hud_KILLTHEENEMY", "KILL THE ENEMY",
                                                                              enemyBehavior->Object(), {0, 3, 0});
    BaseEnemyBehavior::OnDiedEvent.Add(this, &FirstLevelTutorial::OnEnemyDied);
}

void FirstLevelTutorial::OnEnemyDied(BaseEnemyBehavior* enemy) {
    // The event belongs to the class, not to one enemy, so the deaths of others arrive here, too.
    if (enemy != enemyBehavior) return;
    StopListening();
    HideLabel();
    EnemyBeaten.Raise();
    if (!ActiveRoom::ExitPoints().empty()) ShowArrow(ActiveRoom::ExitPoints().front()->Object().Position());
    // Listened to only from here on: leaving before the enemy is beaten doesn't finish the lesson.
    LevelController::OnPlayerExitLevelEvent.Add(this, &FirstLevelTutorial::FinishTutorial);
    LevelController::DisableManualExitActivation();
    LevelController::ActivateExit();
}

void FirstLevelTutorial::FinishTutorial() {
    Unload();
    Record().isFinished = true;
    SaveController::MarkAsSaveIsRequired();
    // Raised last, so that a listener who asks IsFinished already gets true.
    Finished.Raise();
}

// Also when the hero has died or left, so that nothing of this lesson reaches into the next level.
void FirstLevelTutorial::Unload() {
    StopListening();
    HideArrow();
    HideLabel();
    enemyBehavior = nullptr;
}

void FirstLevelTutorial::StopListening() {
    // Both handlers come here from within the event that called them, so listeners are removed
    // while it is being raised.
    BaseEnemyBehavior::OnDiedEvent.RemoveAll(this);
    LevelController::OnPlayerExitLevelEvent.RemoveAll(this);
}

void FirstLevelTutorial::ShowArrow(Vector3 target) {
    HideArrow();
    // Needs a character in the scene; StartTutorial checks for one before it gets here.
    arrowCase = TutorialController::RegisterLineArrow(CharacterBehaviour::GetBehaviour()->Object(), target);
}

void FirstLevelTutorial::HideArrow() {
    if (arrowCase) arrowCase->DisableArrow();
    arrowCase = nullptr;
}

void FirstLevelTutorial::HideLabel() {
    if (tutorialLabelBehaviour) tutorialLabelBehaviour->Disable();
    tutorialLabelBehaviour = nullptr;
}

}
