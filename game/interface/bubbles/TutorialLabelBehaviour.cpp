/*
 * Keeps a line of text at an offset from a scene object and hides it while it would stand too high
 * on the screen. Both ways to activate it go through Begin, which stores the target and hides the
 * words; OnAfterFrame then moves the label and shows them once their place is low enough. Enabled
 * labels enter a shared list, which ForEachShown walks.
 */
#include "game/interface/bubbles/TutorialLabelBehaviour.h"

#include "engine/core/Motion.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/LocalizedRichText.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TutorialLabelBehaviour)

namespace {

// Borrowed pointers, entered in OnEnabled and taken out in OnDisabled.
std::vector<TutorialLabelBehaviour*> shown;

}

void TutorialLabelBehaviour::Activate(const std::string& text, SceneObject& parent, Vector3 newOffset) {
    Begin(parent, newOffset);
    labelLocalized->SetEnabled(false);  // else the next change of language would overwrite the text
    labelLocalized->GetComponent<Label>()->SetText(text);
}

void TutorialLabelBehaviour::ActivateLocalized(const std::string& textId, const std::string& fallback,
                                               SceneObject& parent, Vector3 newOffset) {
    Begin(parent, newOffset);
    labelLocalized->SetEnabled(true);
    labelLocalized->SetTextId(textId, fallback);
}

void TutorialLabelBehaviour::Begin(SceneObject& parent, Vector3 newOffset) {
    parentTransform = &parent;
    offset = newOffset;
    Object().SetActive(true);
    // Hidden until OnAfterFrame has moved the label, so the words don't flash at the old place and
    // Appear runs for each activation.
    labelLocalized->Object().SetActive(false);
}

void TutorialLabelBehaviour::Disable() {
    parentTransform = nullptr;
    Object().SetActive(false);
}

void TutorialLabelBehaviour::OnAfterFrame() {
    const Camera* camera = Camera::Main();
    if (!parentTransform || !camera) return;
    Object().SetPosition(parentTransform->Position() + offset);
    // The upper edge belongs to the title of the level.
    constexpr float LowestTitle = 0.87f;
    bool isReadable = camera->WorldToViewport(Object().Position()).y < LowestTitle;
    // Acts only on a change; otherwise Appear would start anew in each frame.
    if (isReadable == labelLocalized->Object().IsActiveSelf()) return;
    labelLocalized->Object().SetActive(isReadable);
    if (isReadable) StartRoutine(Appear());
}

Routine TutorialLabelBehaviour::Appear() {
    co_await Motion::Play(0.25f, [this](float part) { labelLocalized->Object().SetLocalScale(Motion::EaseOut(part)); });
}

void TutorialLabelBehaviour::OnEnabled() { shown.push_back(this); }
void TutorialLabelBehaviour::OnDisabled() { std::erase(shown, this); }

void TutorialLabelBehaviour::ForEachShown(const std::function<void(const SceneObject&, Vector2)>& operation) {
    for (const TutorialLabelBehaviour* label : shown) {
        const SceneObject& words = label->labelLocalized->Object();
        if (!words.IsActive()) continue;
        auto* text = words.GetComponent<Label>();
        // The accumulated scale turns the label's own units into metres, so words that are still
        // growing in Appear report a smaller size.
        operation(words, Vector2{text->RenderedWidth(), text->RenderedHeight()} * words.AccumulatedScale().x);
    }
}

}
