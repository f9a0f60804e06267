/*
 * Places a weapon anew after each frame so that its anchors meet the hand bones that Init has
 * looked up. In one hand it takes over the turn of that hand; in two it points along the line
 * between them. While a bone or anchor it needs is missing, it stays where it is.
 */
#include "game/world/enemies/WeaponRigBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponRigBehavior)

void WeaponRigBehavior::Init(const BaseEnemyBehavior& enemy) {
    primaryHandBone = enemy.Object().FindDeep("Hand R");
    offHandBone = enemy.Object().FindDeep("Hand L");
    // Only the bones change places; the anchors stay as they were set.
    if (primaryHandType == PrimaryHandType::Left) std::swap(primaryHandBone, offHandBone);
}

// The animator has moved the hands by then.
void WeaponRigBehavior::OnAfterFrame() {
    if (!primaryHandBone || !primaryHandAnchor) return;
    if (!NeedsOffHand()) HoldInOneHand();
    else if (offHandBone && offHandAnchor) HoldInTwoHands();
}

void WeaponRigBehavior::HoldInOneHand() {
    // Turning comes first, because it moves the anchor that the next line measures from.
    Object().SetRotation(primaryHandBone->Rotation() * primaryHandAnchor->LocalRotation().Inverse());
    Object().SetPosition(Object().Position() + primaryHandBone->Position() - primaryHandAnchor->Position());
}

// From the other hand towards the first.
void WeaponRigBehavior::HoldInTwoHands() {
    Vector3 hand = primaryHandBone->Position(), other = offHandBone->Position();
    Object().SetRotation(Quaternion::LookRotation(hand - other));
    Vector3 anchor = primaryHandAnchor->Position();
    // Hands at x = 2 and 0, anchors at 5 and 3: the middles are 1 and 4, so the weapon shifts by
    // -3.
    if (!stickToPrimaryHand) {
        hand = (hand + other) * 0.5f;
        anchor = (anchor + offHandAnchor->Position()) * 0.5f;
    }
    Object().SetPosition(Object().Position() + hand - anchor);
}

}
