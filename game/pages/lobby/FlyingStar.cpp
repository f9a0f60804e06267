/*
 * Moves one star from its start to a burst point, lets it spring back a little, waits, then draws
 * it into its end while it shrinks. Fly starts Run, which awaits these phases one after another
 * and drives the star through Place, while OnFrame drags the trail after whatever position the
 * star has reached. The object lives for one flight only.
 */
#include "game/pages/lobby/FlyingStar.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FlyingStar)

namespace {

constexpr float BurstSeconds = 0.3f, RecoilSeconds = 0.18f, AbsorbSeconds = 0.5f;
constexpr float RecoilDistance = 50;
constexpr float TrailSpeed = 15;

// Jumps up a little larger than it is.
float BurstScale(float part) { return part < 0.2f ? Lerp(0, 1.3f, part / 0.2f) : Lerp(1.3f, 1, (part - 0.2f) / 0.8f); }

}

void FlyingStar::Fly(Way way, std::function<void()> onArrived) {
    // The trail starts gathered at the start point, so that it does not sweep in from wherever its
    // pieces stood before.
    for (const Ref<RectTransform>& node : trail) node->SetAnchoredPosition(way.start);
    StartRoutine(Run(way, std::move(onArrived)));
}

Routine FlyingStar::Run(Way way, std::function<void()> onArrived) {
    // A point 50 back from the burst towards the start: from (0, 0) to a burst at (200, 0) the
    // star recoils to (150, 0).
    Vector2 recoil = way.burst - (way.burst - way.start).Normalized() * RecoilDistance;
    co_await Motion::Play(BurstSeconds, [this, way](float part) {
        Place(Lerp(way.start, way.burst, Motion::EaseOut(part)), BurstScale(part));
    });
    co_await Motion::Play(RecoilSeconds, [=, this](float part) { Place(Lerp(way.burst, recoil, part * part), 1); });
    co_await Seconds(way.delay);
    co_await Motion::Play(AbsorbSeconds, [=, this](float part) {
        // The cubed part makes it leave slowly and arrive fast. The scale stays 1 until part 0.6
        // and then falls to 0: at 0.8 it is 0.5.
        Place(Lerp(recoil, way.end, part * part * part), std::min((1 - part) / 0.4f, 1.0f));
    });
    // The callback is called unchecked, so Fly needs a callable one. It runs before the star asks
    // for its own destruction.
    onArrived();
    Destroy(&Object());
}

void FlyingStar::Place(Vector2 position, float scale) {
    star->SetAnchoredPosition(position);
    star->Object().SetLocalScale(scale);
}

// Each piece runs after the one before it.
void FlyingStar::OnFrame() {
    float part = Motion::PartOfWay(TrailSpeed, Time::Delta());
    const RectTransform* leader = star.Get();
    for (const Ref<RectTransform>& node : trail) {
        node->SetAnchoredPosition(Lerp(node->AnchoredPosition(), leader->AnchoredPosition(), part));
        node->Object().SetLocalScale(star->Object().LocalScale());
        leader = node.Get();
    }
}

}
