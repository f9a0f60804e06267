#include "game/guides/TutorialLevelSpecialBehaviour.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/ui/Button.h"
#include "game/interface/bubbles/LineNavigationArrowCase.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/interface/bubbles/TutorialLabelBehaviour.h"
#include "game/pages/hud/UIGame.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(TutorialLevelSpecialBehaviour)

namespace {

constexpr Vector3 AboveHead{0, 3, 0};

}

TutorialBaseSave& TutorialLevelSpecialBehaviour::Record() const {
    std::string name = boost::describe::enum_to_string(tutorialId, "");
    return SaveController::GetSaveObject<TutorialBaseSave>("TUTORIAL:" + name);
}

void TutorialLevelSpecialBehaviour::OnLevelStarted() {
    if (IsFinished()) return;
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    enemyBehavior = ActiveRoom::Enemies().empty() ? nullptr : ActiveRoom::Enemies().front();
    if (!hero || !enemyBehavior) return;
    Record().isActive = true;
    playerDialogShown = false;
    LevelController::EnableManualExitActivation();
    ShowArrow(enemyBehavior->Position());
    if (arrowCase) arrowCase->FixArrowToTarget(enemyBehavior->Object());
    HideLabel();
    tutorialLabelBehaviour = TutorialController::CreateTutorialLabelLocalized("ui_Hud_KILLTHEENEMY", "KILL THE ENEMY",
                                                                              enemyBehavior->Object(), AboveHead);
    ShowPauseButton(false);
    StopListening();
    CharacterBehaviour::CloseEnemyChanged.Add(this, &TutorialLevelSpecialBehaviour::OnPlayerCloseEnemyChanged);
    BaseEnemyBehavior::OnDiedEvent.Add(this, &TutorialLevelSpecialBehaviour::OnEnemyDied);
    OnPlayerCloseEnemyChanged(CharacterBehaviour::GetClosestEnemy());
}

void TutorialLevelSpecialBehaviour::OnPlayerCloseEnemyChanged(BaseEnemyBehavior* closeEnemy) {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    if (playerDialogShown || !hero || !closeEnemy || closeEnemy != enemyBehavior) return;
    playerDialogShown = true;
    tutorialDialogBoxBehaviour =
        TutorialController::CreateTutorialDialogBoxWithTemplateLocalization(hero->Object(), AboveHead);
}

void TutorialLevelSpecialBehaviour::OnEnemyDied(BaseEnemyBehavior* enemy) {
    if (enemy != enemyBehavior) return;
    StopListening();
    HideLabel();
    if (tutorialDialogBoxBehaviour) tutorialDialogBoxBehaviour->DisableWithFade(0.5f, 0.25f);
    tutorialDialogBoxBehaviour = nullptr;
    if (!ActiveRoom::ExitPoints().empty()) ShowArrow(ActiveRoom::ExitPoints().front()->Object().Position());
    LevelController::OnPlayerExitLevelEvent.Add(this, &TutorialLevelSpecialBehaviour::OnPlayerExitLevel);
    LevelController::DisableManualExitActivation();
    LevelController::ActivateExit();
}

void TutorialLevelSpecialBehaviour::OnPlayerExitLevel() {
    StopListening();
    HideArrow();
    FinishTutorial();
}

void TutorialLevelSpecialBehaviour::FinishTutorial() {
    Record().isFinished = true;
    SaveController::MarkAsSaveIsRequired();
    ShowPauseButton(true);
}

// Also when the hero has died or left, so that nothing of this lesson reaches into the next level.
void TutorialLevelSpecialBehaviour::OnLevelUnloaded() {
    StopListening();
    HideArrow();
    HideLabel();
    if (tutorialDialogBoxBehaviour) tutorialDialogBoxBehaviour->Disable();
    tutorialDialogBoxBehaviour = nullptr;
}

void TutorialLevelSpecialBehaviour::StopListening() {
    CharacterBehaviour::CloseEnemyChanged.RemoveAll(this);
    BaseEnemyBehavior::OnDiedEvent.RemoveAll(this);
    LevelController::OnPlayerExitLevelEvent.RemoveAll(this);
}

void TutorialLevelSpecialBehaviour::ShowArrow(Vector3 target) {
    HideArrow();
    arrowCase = TutorialController::RegisterLineArrow(CharacterBehaviour::GetBehaviour()->Object(), target);
}

void TutorialLevelSpecialBehaviour::HideArrow() {
    if (arrowCase) arrowCase->DisableArrow();
    arrowCase = nullptr;
}

void TutorialLevelSpecialBehaviour::HideLabel() {
    if (tutorialLabelBehaviour) tutorialLabelBehaviour->Disable();
    tutorialLabelBehaviour = nullptr;
}

void TutorialLevelSpecialBehaviour::ShowPauseButton(bool isShown) {
    const UIGame* page = UIController::GetPage<UIGame>();
    if (page && page->PauseButton()) page->PauseButton()->Object().SetActive(isShown);
}

}
