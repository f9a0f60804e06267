/*
 * Hands bubbles, labels and line arrows out of three pools and keeps the list of lessons. The
 * static calls that need a pool reach it through the controller stored by OnCreated, and answer
 * with nullptr without one. For a bubble, the root it lies on is found first, then a box is taken
 * from the pool, hung on that root and activated with its text, target and offset. Lessons enter
 * the list by RegisterTutorial and are initialised when GetTutorial finds them.
 */
#include "game/interface/bubbles/TutorialController.h"

#include <algorithm>
#include <utility>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "game/interface/bubbles/ITutorial.h"
#include "game/interface/bubbles/LineNavigationArrowCase.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/interface/bubbles/TutorialLabelBehaviour.h"
#include "game/services/GameMVCContext.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TutorialController)

void TutorialController::OnCreated() {
    tutorialController = this;
    // A new controller brings a new state model, so what an earlier one held is not carried over.
    GameMVCContext::TutorialState = std::make_shared<TutorialStateModel>();
    dialogBoxPool.emplace(dialogBoxTemplate.Get(), 0, &Object());
    labelPool.emplace(labelTemplate.Get(), 0, &Object());
    lineArrowPool.emplace(lineArrowTemplate.Get(), 0, &Object());
}

void TutorialController::OnDestroyed() {
    // The list is emptied before the loop begins: an Unload that calls RemoveTutorial then leaves
    // the list being walked alone.
    for (ITutorial* tutorial : std::exchange(registeredTutorials, {})) tutorial->Unload();
}

// ---- lessons ----

ITutorial* TutorialController::GetTutorial(TutorialID id) {
    // An unknown number gives nullptr. A lesson that is found gets its Init at the first request
    // and not again once it reports itself initialised.
    auto tutorial = std::ranges::find(registeredTutorials, id, &ITutorial::ID);
    if (tutorial == registeredTutorials.end()) return nullptr;
    ActivateTutorial(**tutorial);
    return *tutorial;
}

void TutorialController::ActivateTutorial(ITutorial& tutorial) {
    if (!tutorial.IsInitialised()) tutorial.Init();
}

// The list holds plain pointers and owns nothing, so a lesson must be taken out before it dies.
// Registering the same one twice changes nothing.
void TutorialController::RegisterTutorial(ITutorial* tutorial) {
    if (std::ranges::find(registeredTutorials, tutorial) == registeredTutorials.end())
        registeredTutorials.push_back(tutorial);
}

void TutorialController::RemoveTutorial(ITutorial* tutorial) { std::erase(registeredTutorials, tutorial); }

// ---- bubbles ----

TutorialDialogBoxBehaviour* TutorialController::CreateTutorialDialogBox(const std::string& text, SceneObject& target,
                                                                        Vector3 offset) {
    TutorialDialogBoxBehaviour* box = TakeDialogBox(target);
    if (box) box->Activate(text, target, offset);
    return box;
}

TutorialDialogBoxBehaviour* TutorialController::CreateTutorialDialogBoxLocalized(const std::string& textId,
                                                                                 const std::string& fallback,
                                                                                 SceneObject& target, Vector3 offset) {
    TutorialDialogBoxBehaviour* box = TakeDialogBox(target);
    if (box) box->ActivateLocalized(textId, fallback, target, offset);
    return box;
}

TutorialDialogBoxBehaviour* TutorialController::CreateTutorialDialogBoxWithTemplateLocalization(SceneObject& target,
                                                                                                Vector3 offset) {
    TutorialDialogBoxBehaviour* box = TakeDialogBox(target);
    if (box) box->ActivateWithTemplateLocalization(target, offset);
    return box;
}

TutorialDialogBoxBehaviour* TutorialController::TakeDialogBox(const SceneObject& target) {
    // The root is looked up first, so no box leaves the pool when there is nowhere to put it. The
    // parent must be set before the box is activated, because its sorting order is derived from
    // it.
    RectTransform* root = ResolveTutorialOverlayRoot(target);
    if (!tutorialController || !root) return nullptr;
    auto* box = tutorialController->dialogBoxPool->GetPooledComponent<TutorialDialogBoxBehaviour>();
    if (!box) return nullptr;
    box->Object().SetParentKeepingLocal(&root->Object());
    box->Object().MoveToBack();
    return box;
}

// Walks from the target to the top and keeps the last active canvas it meets, so a button on a
// canvas nested in a page gets the page's canvas. If there is none, the room layer serves while it
// is active.
RectTransform* TutorialController::ResolveTutorialOverlayRoot(const SceneObject& target) {
    RectTransform* outermost = nullptr;
    for (const SceneObject* node = &target; node; node = node->Parent())
        if (node->IsActive() && node->GetComponent<Canvas>()) outermost = RectTransform::Of(*node);
    if (outermost) return outermost;
    return roomLayer && roomLayer->IsActive() ? RectTransform::Of(*roomLayer) : nullptr;
}

// ---- labels and arrows ----

TutorialLabelBehaviour* TutorialController::TakeLabel() {
    return tutorialController ? tutorialController->labelPool->GetPooledComponent<TutorialLabelBehaviour>() : nullptr;
}

TutorialLabelBehaviour* TutorialController::CreateTutorialLabel(const std::string& text, SceneObject& parent,
                                                                Vector3 offset) {
    TutorialLabelBehaviour* label = TakeLabel();
    if (label) label->Activate(text, parent, offset);
    return label;
}

TutorialLabelBehaviour* TutorialController::CreateTutorialLabelLocalized(const std::string& textId,
                                                                         const std::string& fallback,
                                                                         SceneObject& parent, Vector3 offset) {
    TutorialLabelBehaviour* label = TakeLabel();
    if (label) label->ActivateLocalized(textId, fallback, parent, offset);
    return label;
}

LineNavigationArrowCase* TutorialController::RegisterLineArrow(SceneObject& start, Vector3 target) {
    if (!tutorialController) return nullptr;
    auto* arrow = tutorialController->lineArrowPool->GetPooledComponent<LineNavigationArrowCase>();
    if (arrow) arrow->Show(start, target);
    return arrow;
}

}
