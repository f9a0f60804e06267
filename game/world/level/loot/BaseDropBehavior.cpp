/*
 * Takes one pickup from spawn to reward through coroutines that share a single handle,
 * activeRoutine. Init resets the copy, Throw or ThrowArc flies it to a ground point, and Land
 * waits before making it touchable. A touch or the timer leads to Pick, which flies it to the hero
 * and then calls Finish to pay, play the sound, switch it off and take it from Drop's list. Each
 * new stage stops the one before it.
 */
#include "game/world/level/loot/BaseDropBehavior.h"

#include "engine/core/Motion.h"
#include "game/services/AudioController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/level/loot/DropCardLook.h"
#include "game/world/level/loot/DropableItemSettings.h"

namespace Tolvane {

using namespace Engine;

void BaseDropBehavior::Init(const Tolvane::DropData& drop, float newAvailableToPickDelay) {
    // A pooled copy comes back with the state of its last use, shrunk to nothing by FlyToPlayer,
    // so scale and flags start over. SetAutoPickDelay has to follow Init, which puts that delay
    // back to 0.
    dropData = drop;
    availableToPickDelay = newAvailableToPickDelay;
    autoPickDelay = 0;
    isPicked = isPaid = isRewarded = false;
    Object().SetLocalScale(1);
    if (animator) animator->SetEnabled(true);
    SetTouchable(false);
    if (auto* card = GetComponent<DropCardLook>()) card->Show(drop);
}

void BaseDropBehavior::SetTouchable(bool touchable) {
    if (itemCollider) itemCollider->SetEnabled(touchable);
}

// ---- onto the ground ----

void BaseDropBehavior::BeginFlight() {
    if (animator) animator->SetEnabled(false);
    SetTouchable(false);
    StopActiveRoutine();
}

void BaseDropBehavior::Throw(Vector3 target, const DropAnimation& animation) {
    BeginFlight();
    activeRoutine = StartRoutine(FlyCurve(Drop::SnapToGround(target), animation));
}

void BaseDropBehavior::ThrowArc(Vector3 target, float peakHeight, float duration) {
    BeginFlight();
    activeRoutine = StartRoutine(FlyArc(Drop::SnapToGround(target), peakHeight, duration));
}

// The animation is taken by value so that it lives in the coroutine's frame while the lambda reads
// its curves by reference. The hop adds 5.6 * 0.5 * 0.5 = 1.4 at half time and nothing at either
// end.
Routine BaseDropBehavior::FlyCurve(Vector3 target, DropAnimation animation) {
    constexpr float hop = 5.6f;
    Vector3 start = Object().Position();
    auto fall = [this, start, target, &animation](float part) {
        Vector3 place = Lerp(start, target, Clamp01(animation.fallAnimationCurve.At(part)));
        place.y = Lerp(start.y, target.y, Clamp01(animation.fallYAnimationCurve.At(part))) + hop * part * (1 - part);
        Object().SetPosition(place);
    };
    co_await Motion::Play(animation.fallTime, fall);
    co_await Land(target);
}

Routine BaseDropBehavior::FlyArc(Vector3 target, float peakHeight, float duration) {
    constexpr float higher = 1.4f;
    Vector3 start = Object().Position();
    auto fly = [this, start, target, peakHeight](float part) {
        // At half time this is 1.4 * peakHeight above the start, so a peakHeight of 2 gives 2.8.
        // The curve ends at the start's height; Land then sets the exact ground point.
        float height = start.y + 4 * higher * peakHeight * part * (1 - part);
        Object().SetPosition(Lerp(start, target, 1 - (1 - part) * (1 - part)).WithY(height));
    };
    co_await Motion::Play(duration, fly);
    co_await Land(target);
}

Routine BaseDropBehavior::Land(Vector3 target) {
    Object().SetPosition(target);
    if (animator) animator->SetEnabled(true);
    // The collider is still off during this wait, so IsFlying holds. The auto-pick delay comes on
    // top: 0.3 and 2 seconds pick it 2.3 seconds after landing.
    if (availableToPickDelay > 0) co_await Seconds(availableToPickDelay);
    SetTouchable(true);
    OnItemLanded();
    if (autoPickDelay <= 0) co_return;
    co_await Seconds(autoPickDelay);
    Pick();
}

void BaseDropBehavior::ScheduleAutoPick() {
    StopActiveRoutine();
    activeRoutine = StartRoutine(Land(Object().Position()));
}

// ---- into the hero ----

void BaseDropBehavior::OnTouched(Collider& other) {
    auto* hero = other.Object().GetComponentInParents<CharacterBehaviour>();
    if (hero && !isPicked && IsPickable(hero)) OnPickable();
}

void BaseDropBehavior::Pick(bool moveToPlayer) {
    if (isPicked) return;
    // Set before the flight, so that further touches are ignored and Drop can pay for it if the
    // room ends on the way.
    isPicked = true;
    StopActiveRoutine();
    if (animator) animator->SetEnabled(false);
    SetTouchable(false);
    if (moveToPlayer && CharacterBehaviour::Transform()) activeRoutine = StartRoutine(FlyToPlayer());
    else Finish();
}

Routine BaseDropBehavior::FlyToPlayer() {
    constexpr float popSeconds = 0.12f, popSize = 1.5f, flySeconds = 0.22f, chestHeight = 0.625f;
    Vector3 size = Object().LocalScale();
    co_await Motion::Play(popSeconds,
                          [this, size](float part) { Object().SetLocalScale(size * Lerp(1, popSize, part)); });
    auto fly = [this, size, start = Object().Position()](float part) {
        // The hero may run, or be gone.
        if (SceneObject* hero = CharacterBehaviour::Transform())
            Object().SetPosition(Lerp(start, hero->Position().WithY(chestHeight), part * part));
        Object().SetLocalScale(size * (popSize * (1 - part)));
    };
    co_await Motion::Play(flySeconds, fly);
    Finish();
}

void BaseDropBehavior::Finish() {
    GiveReward(false);
    PlayPickupFeedbackSound();
    Unload();
    Drop::RemoveObject(this);
}

void BaseDropBehavior::GiveReward(bool autoReward) {
    // Drop may have paid while the pickup was still flying to the hero; Finish then must not pay
    // again.
    if (isPaid) return;
    isPaid = true;
    ApplyReward(autoReward);
}

void BaseDropBehavior::Unload() {
    StopActiveRoutine();
    Object().SetActive(false);
}

void BaseDropBehavior::PlayDefaultGroundPickupSound() {
    const MD_AudioClips& clips = AudioController::AudioClips();
    AudioController::PlaySound(clips.groundItemPickUp ? clips.groundItemPickUp : clips.coinPickUp);
}

}
