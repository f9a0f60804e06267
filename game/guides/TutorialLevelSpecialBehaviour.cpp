/*
 * Runs a lesson along the callbacks of its level. Loading creates the tutorial and listens to it;
 * starting waits until the tutorial's enemy is the hero's closest one and then opens a bubble at
 * the hero. Beating that enemy fades the bubble out, unloading removes it at once. OnLoaded has to
 * come first, because the other callbacks use the tutorial unchecked.
 */
#include "game/guides/TutorialLevelSpecialBehaviour.h"

#include "engine/ui/Button.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/pages/hud/UIGame.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(TutorialLevelSpecialBehaviour)

void TutorialLevelSpecialBehaviour::OnLoaded() {
    tutorial = std::make_unique<FirstLevelTutorial>(tutorialId);
    tutorial->EnemyBeaten.Add(this, &TutorialLevelSpecialBehaviour::OnEnemyBeaten);
    tutorial->Finished.Add([] { ShowPauseButton(true); });
}

void TutorialLevelSpecialBehaviour::OnLevelStarted() {
    TutorialController::ActivateTutorial(*tutorial);
    tutorial->StartTutorial();
    // Asked only after StartTutorial; without an enemy there is nothing to wait for, and the pause
    // button stays as it is.
    if (!tutorial->Enemy()) return;
    ShowPauseButton(false);
    // The event is static and outlasts a start, so a repeated start must not subscribe twice.
    CharacterBehaviour::CloseEnemyChanged.RemoveAll(this);
    CharacterBehaviour::CloseEnemyChanged.Add(this, &TutorialLevelSpecialBehaviour::OnPlayerCloseEnemyChanged);
    // The enemy may already be the closest, in which case no change would announce it.
    OnPlayerCloseEnemyChanged(CharacterBehaviour::GetClosestEnemy());
}

// Once a start.
void TutorialLevelSpecialBehaviour::OnPlayerCloseEnemyChanged(BaseEnemyBehavior* closeEnemy) {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    if (!hero || !closeEnemy || closeEnemy != tutorial->Enemy()) return;
    CharacterBehaviour::CloseEnemyChanged.RemoveAll(this);
    tutorialDialogBoxBehaviour =
        TutorialController::CreateTutorialDialogBoxWithTemplateLocalization(hero->Object(), {0, 3, 0});
}

void TutorialLevelSpecialBehaviour::OnEnemyBeaten() {
    CharacterBehaviour::CloseEnemyChanged.RemoveAll(this);
    if (tutorialDialogBoxBehaviour) tutorialDialogBoxBehaviour->DisableWithFade(0.5f, 0.25f);
    // Letting go here keeps a later unload from disabling a bubble that is already fading.
    tutorialDialogBoxBehaviour = nullptr;
}

void TutorialLevelSpecialBehaviour::OnLevelUnloaded() {
    CharacterBehaviour::CloseEnemyChanged.RemoveAll(this);
    tutorial->Unload();
    if (tutorialDialogBoxBehaviour) tutorialDialogBoxBehaviour->Disable();
    tutorialDialogBoxBehaviour = nullptr;
}

void TutorialLevelSpecialBehaviour::ShowPauseButton(bool isShown) {
    const UIGame* page = UIController::GetPage<UIGame>();
    if (page && page->PauseButton()) page->PauseButton()->Object().SetActive(isShown);
}

}
