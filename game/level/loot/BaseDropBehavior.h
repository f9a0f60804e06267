/*
 * Holds what a pickup carries from its spawn to its reward: the drop it stands for, and whether it
 * has been picked and rewarded. Derived classes must supply ApplyReward and may override the other
 * virtual steps.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/scene/Component.h"
#include "game/level/loot/DropData.h"

namespace Engine {
class Collider;
}

namespace Tolvane {

class CharacterBehaviour;
struct DropAnimation;

// A pickup: thrown onto the ground, touched by the hero, and on its way into him.
class BaseDropBehavior : public Engine::Component {
public:
    // The type is qualified because the DropData() method below hides its name inside this class.
    virtual void Init(const Tolvane::DropData& drop, float availableToPickDelay, float autoPickDelay);
    virtual void Throw(Engine::Vector3 position, const DropAnimation& animation, float time);
    void ThrowArc(Engine::Vector3 targetPosition, float peakHeight, float duration);

    virtual bool IsPickable(CharacterBehaviour* character) const;
    virtual void Pick(bool moveToPlayer = true);
    // Without moving to the hero first: the automatic collection when he leaves the room.
    virtual void ApplyReward(bool autoReward) = 0;
    virtual void Unload();

    bool IsPicked() const { return isPicked; }
    bool IsAutoPickable() const { return useAutoPickup; }
    bool IsRewarded() const { return isRewarded; }
    // Can be set from outside, whereas isPicked can only be read there.
    void SetRewarded(bool rewarded) { isRewarded = rewarded; }
    // A reference into this pickup: copy it if it has to outlive the pickup.
    const Tolvane::DropData& DropData() const { return dropData; }
    int DropAmount() const { return dropData.Amount; }
    DropableItemType DropType() const { return dropData.DropType; }

protected:
    virtual void PlayPickupFeedbackSound(bool autoReward);
    virtual void OnItemLanded() {}

    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::Collider> itemCollider;
    bool useAutoPickup = true;
    bool isRewarded = false;
    bool isPicked = false;
    Tolvane::DropData dropData;
    BOOST_DESCRIBE_CLASS(BaseDropBehavior, (Engine::Component), (), (animator, itemCollider, useAutoPickup), ())
};

}
