#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/rules/campaign/DropData.h"

namespace Tolvane {

using namespace Engine;

class CharacterBehaviour;
struct DropAnimation;

// A pickup: it flies out of its owner onto the ground, is touched by the hero, and flies into him. Its reward is given
// once, whoever asks for it.
class BaseDropBehavior : public Component {
public:
    // For every new or used copy, before it is switched on.
    virtual void Init(const Tolvane::DropData& drop, float newAvailableToPickDelay);
    void Throw(Vector3 target, const DropAnimation& animation);
    void ThrowArc(Vector3 target, float peakHeight, float duration);
    // Once it lies there, it flies to the hero by itself after so many seconds; 0 for never.
    void SetAutoPickDelay(float seconds) { autoPickDelay = seconds; }
    void ScheduleAutoPick();  // for one that nobody has thrown

    virtual bool IsPickable(const CharacterBehaviour*) const { return true; }
    void Pick(bool moveToPlayer = true);
    // With autoReward the hero has left the room without touching it: no sound.
    void GiveReward(bool autoReward);
    virtual void Unload();

    bool IsFlying() const { return activeRoutine && itemCollider && !itemCollider->IsEnabled(); }
    bool IsPicked() const { return isPicked; }
    bool IsPaid() const { return isPaid; }
    bool IsAutoPickable() const { return useAutoPickup; }
    bool IsRewarded() const { return isRewarded; }
    void SetRewarded(bool rewarded) { isRewarded = rewarded; }
    const Tolvane::DropData& DropData() const { return dropData; }
    int DropAmount() const { return dropData.Amount; }
    DropableItemType DropType() const { return dropData.DropType; }

    void OnTriggerEntered(Collider& other) override { OnTouched(other); }
    void OnTouched(Collider& other);

protected:
    virtual void ApplyReward(bool autoReward) = 0;
    virtual void PlayPickupFeedbackSound() { PlayDefaultGroundPickupSound(); }
    virtual void OnItemLanded() {}
    // The hero has touched it.
    virtual void OnPickable() { Pick(); }
    static void PlayDefaultGroundPickupSound();
    void StopActiveRoutine() { activeRoutine.Stop(); }
    void SetTouchable(bool touchable);

    Ref<Component> animator;  // what lets it turn and float; off while it flies
    Ref<Collider> itemCollider;
    bool useAutoPickup = true;  // is the hero's when he leaves the room
    bool isRewarded = false;    // out of a chest that was paid for with an ad
    bool isPicked = false;

private:
    Routine FlyCurve(Vector3 target, DropAnimation animation);
    Routine FlyArc(Vector3 target, float peakHeight, float duration);
    Routine Land(Vector3 target);
    Routine FlyToPlayer();
    void BeginFlight();
    void Finish();

    Tolvane::DropData dropData;
    bool isPaid = false;
    float availableToPickDelay = 0, autoPickDelay = 0;
    RoutineHandle activeRoutine;
    BOOST_DESCRIBE_CLASS(BaseDropBehavior, (Component), (), (animator, itemCollider, useAutoPickup), ())
};

}
