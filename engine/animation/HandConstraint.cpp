/*
 * Bends arms so that hands reach their targets, on top of the pose the bones already have. BendAll
 * therefore has to run after the animators have written the frame's pose. For each enabled
 * constraint PresentWeight decides whether and how much, and Bend finds the place of the hand,
 * then the elbow, then the turns of the bones.
 */
#include "engine/animation/HandConstraint.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/HandRig.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(HandRig)
ENGINE_COMPONENT(HandConstraint)

namespace {

std::vector<HandConstraint*> running;

// Arms never straighten completely: they would snap.
constexpr float MostStretched = 0.985f;

struct Arm {
    Vector3 shoulder, elbow, hand;
    float upperLength, lowerLength;
};

// Where the elbow goes when the hand moves to a new place: it stays on its side of the arm.
Vector3 PlaceElbow(const Arm& arm, Vector3 newHand) {
    Vector3 line = (arm.hand - arm.shoulder).Normalized(), toElbow = arm.elbow - arm.shoulder;
    Vector3 side = (toElbow - line * Dot(toElbow, line)).Normalized();
    // A straight arm has no side to keep, so the elbow goes down.
    if (side == Vector3::Zero) side = (Vector3::Down - line * Dot(Vector3::Down, line)).Normalized();
    Vector3 way = newHand - arm.shoulder, newLine = way.Normalized();
    side = Quaternion::FromTo(line, newLine) * side;
    float distance = std::max(way.Length(), 1e-4f);
    float a = arm.upperLength, b = arm.lowerLength;
    // The law of cosines gives the elbow's distance along the line: two bones of 0.3 and a hand
    // 0.5 away give 0.25 along and about 0.17 to the side. The limits keep the root real when no
    // triangle fits.
    float along = Clamp((a * a - b * b + distance * distance) / (2 * distance), -a, a);
    return arm.shoulder + newLine * along + side * std::sqrt(std::max(a * a - along * along, 0.0f));
}

}

void HandConstraint::SetArm(SceneObject* newUpperArm, SceneObject* newLowerArm, SceneObject* newHand) {
    upperArm = newUpperArm;
    lowerArm = newLowerArm;
    hand = newHand;
}

void HandConstraint::OnEnabled() { running.push_back(this); }
void HandConstraint::OnDisabled() { std::erase(running, this); }

float HandConstraint::PresentWeight() const {
    // Bend calculates in local spaces, so each bone must be the direct child of the one before.
    bool isComplete = upperArm && upperArm->Parent() && lowerArm && lowerArm->Parent() == upperArm.Get() && hand &&
                      hand->Parent() == lowerArm.Get() && target;
    if (!isComplete || weight <= 0) return 0;
    const Animator* animator = GetComponentInParents<Animator>();
    // An animator that is off doesn't renew the bones. Each bend would start from the last one,
    // and a weight of 0.5 would creep all the way to the target.
    if (animator && !animator->IsActiveAndEnabled()) return 0;
    const HandRig* rig = GetComponentInParents<HandRig>();
    return Clamp01(weight) * (rig ? Clamp01(rig->Weight()) : 1);
}

void HandConstraint::Bend(float share) const {
    // All in the space of the chest, so that a squashed or stretched body changes nothing.
    const SceneObject& chest = *upperArm->Parent();
    Quaternion upperTurn = upperArm->LocalRotation(), lowerTurn = upperTurn * lowerArm->LocalRotation();
    Vector3 toElbow = lowerArm->LocalPosition(), toHand = hand->LocalPosition();
    Arm arm{upperArm->LocalPosition(), {}, {}, toElbow.Length(), toHand.Length()};
    arm.elbow = arm.shoulder + upperTurn * toElbow;
    arm.hand = arm.elbow + lowerTurn * toHand;

    Vector3 newHand = Lerp(arm.hand, chest.WorldToLocal(target->Position()), share);
    Quaternion newHandTurn =
        Slerp(lowerTurn * hand->LocalRotation(), chest.Rotation().Inverse() * target->Rotation(), share);
    float reach = (arm.upperLength + arm.lowerLength) * MostStretched;
    // A target out of reach lengthens both bones alike: 0.3 each reach 0.591, so a hand 0.65 away
    // needs about 1.1. Near targets never shorten them.
    float growth = std::max(Distance(arm.shoulder, newHand) / std::max(reach, 1e-4f), 1.0f);
    arm.upperLength *= growth;
    arm.lowerLength *= growth;
    Vector3 newElbow = PlaceElbow(arm, newHand);

    Quaternion newUpperTurn = Quaternion::FromTo(upperTurn * toElbow, newElbow - arm.shoulder) * upperTurn;
    // The lower arm is carried along by the upper one first, and only the rest of the way is its
    // own turn.
    lowerTurn = newUpperTurn * lowerArm->LocalRotation();
    Quaternion newLowerTurn = Quaternion::FromTo(lowerTurn * toHand, newHand - newElbow) * lowerTurn;
    upperArm->SetLocalRotation(newUpperTurn.Normalized());
    lowerArm->SetLocalPosition(toElbow * growth);
    // All turns so far are in the chest's space; taking out the parent's turn makes them local.
    lowerArm->SetLocalRotation((newUpperTurn.Inverse() * newLowerTurn).Normalized());
    hand->SetLocalPosition(toHand * growth);
    hand->SetLocalRotation((newLowerTurn.Inverse() * newHandTurn).Normalized());
}

void HandConstraint::BendAll() {
    for (HandConstraint* constraint : running)
        if (float weight = constraint->PresentWeight(); weight > 0) constraint->Bend(weight);
}

}
