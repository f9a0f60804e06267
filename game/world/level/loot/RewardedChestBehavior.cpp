/*
 * Offers a chest for an ad and opens it once the ad has been watched. Offer shows or hides the
 * button, and adVisible remembers which. A click on the button and a press on its collider both
 * lead to OnButtonClick, from there through the ad to OpenChest.
 */
#include "game/world/level/loot/RewardedChestBehavior.h"

#include "engine/core/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/shop/RewardedAd.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RewardedChestBehavior)

void RewardedChestBehavior::OnCreated() {
    if (rvButton) rvButton->Clicked.Add(this, &RewardedChestBehavior::OnButtonClick);
    Joystick::Pressed.Add(this, &RewardedChestBehavior::OnPressed);
    if (gamepadButton) gamepadButton->SetFocus(false);
}

void RewardedChestBehavior::Init(const std::vector<DropData>& drop) {
    AbstractChestBehavior::Init(drop);
    // Set after the base Init, so that nothing done there can replace it.
    isRewarded = true;
}

void RewardedChestBehavior::Offer(bool isOffered) {
    // A repeated call with the same state must not restart the animation or the shaking.
    if (adVisible == isOffered) return;
    adVisible = isOffered;
    if (isOffered) animatorRef->SetTrigger("Shake");
    if (gamepadButton) gamepadButton->SetFocus(isOffered);
    // Both routines set the scale of the same face, so the old one has to end before the other
    // starts.
    changing.Stop();
    changing = StartRoutine(isOffered ? SpringOpen() : Close());
}

Routine RewardedChestBehavior::SpringOpen() {
    buttonFace->SetLocalScale(0);
    rvButton->Object().SetActive(true);
    co_await Motion::Play(0.25f, [this](float part) { buttonFace->SetLocalScale(Motion::EaseOutBack(part)); });
}

Routine RewardedChestBehavior::Close() {
    // Shrinks from the size of the moment: a face that had only grown to 0.6 starts at 0.6 and
    // does not jump to 1 first.
    float from = buttonFace->LocalScale().x;
    co_await Motion::Play(0.14f,
                          [=, this](float part) { buttonFace->SetLocalScale(from * (1 - Motion::Smooth(part))); });
    // Comes after the motion, or nobody would see the button shrink.
    rvButton->Object().SetActive(false);
}

void RewardedChestBehavior::OnPressed(Joystick::FreePress& press) {
    // Presses arrive from anywhere on the screen. One that is already taken, or that misses the
    // collider, is left for other listeners.
    if (press.isTaken || IsOpened() || !adVisible || !IsUnder(press.position)) return;
    press.isTaken = true;
    OnButtonClick();
}

bool RewardedChestBehavior::IsUnder(Vector2 screenPoint) const {
    constexpr float farthest = 100;
    Camera* camera = Camera::Main();
    if (!camera || !buttonCollider || !buttonCollider->IsActiveAndEnabled()) return false;
    Ray ray = camera->ScreenToRay(screenPoint);
    return buttonCollider->Raycast(ray.origin, ray.direction, farthest).has_value();
}

void RewardedChestBehavior::OnButtonClick() {
    if (IsOpened()) return;
    // The ad outlasts this call and the chest may be gone by its end, hence the Ref that is tested
    // first. An ad that was not watched to the end leaves the offer standing.
    RewardedAd::Watch(
        [chest = Ref<RewardedChestBehavior>(this)](bool isWatched) {
            if (isWatched && chest) chest->OpenChest();
        },
        EventAction::AdInLevelAdvancedChest);
}

void RewardedChestBehavior::OpenChest() {
    // Asked again, because the chest may have been opened while the ad was running.
    if (IsOpened()) return;
    Offer(false);
    Open({EventAction::InLevelAdChest, EventAction::AdvancedAdChest});
}

}
