/*
 * Runs one layer's states and mixes their clips into the figure's pose. In a frame, TakeTransition
 * may start a fade, Advance moves time on and collects events, and AddTo samples the clips and
 * lays the result over the pose handed in. Advance has to come between a new state and AddTo,
 * because it fills the shares that the blending reads. The blended pose outlives the frame: a fade
 * that is interrupted starts from it.
 */
#include "engine/animation/AnimatorLayer.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

PartPose Mix(const PartPose& a, const PartPose& b, float t) {
    return {a.position + (b.position - a.position) * t, Lerp(a.rotation, b.rotation, t),
            a.scale + (b.scale - a.scale) * t};
}

// What has to be added to the one pose to get the other.
PartPose Difference(const PartPose& from, const PartPose& to) {
    // A scale of 0 can't be multiplied into another one, so it counts as unchanged.
    auto ratio = [](float a, float b) { return a == 0 ? 1 : b / a; };
    return {to.position - from.position,
            from.rotation.Inverse() * to.rotation,
            {ratio(from.scale.x, to.scale.x), ratio(from.scale.y, to.scale.y), ratio(from.scale.z, to.scale.z)}};
}

PartPose Sum(const PartPose& pose, const PartPose& difference, float share) {
    PartPose part = Mix({}, difference, share);
    // The turn is applied on the right because Difference takes it out on the left: from *
    // (inverse of from * to) gives to again.
    return {pose.position + part.position, pose.rotation * part.rotation, pose.scale * part.scale};
}

// How much of each clip plays at a point of the blend: all of it at its own place, less towards the others.
void ShareByPlace(const std::vector<AnimatorController::Clip>& clips, Vector2 point, std::vector<float>& shares) {
    float sum = 0;
    for (std::size_t i = 0; i < clips.size(); ++i) {
        shares[i] = 1;
        // Each other clip limits the share by how far the point has gone towards it. With clips at
        // x 0, 1 and 2 and the point at 0.5, the limits leave 0.5, 0.5 and 0. Clips at the same
        // place don't limit each other, which also avoids a division by 0.
        for (const AnimatorController::Clip& other : clips) {
            Vector2 way = other.at - clips[i].at;
            if (way.SquaredLength() > 0)
                shares[i] = std::min(shares[i], Clamp01(1 - Dot(point - clips[i].at, way) / way.SquaredLength()));
        }
        sum += shares[i];
    }
    // The sum can't be 0: the clip nearest to the point is at most half way to any other and so
    // keeps at least 0.5.
    for (float& share : shares) share /= sum;
}

}

// Plan and parts are kept as pointers and have to outlive the layer. Without states, current stays
// at -1 and the layer adds nothing.
AnimatorLayer::AnimatorLayer(const AnimatorController::Layer& plan, const AnimatedParts& parts)
    : plan(&plan), parts(&parts), clips(plan.states.size()), weight(plan.weight) {
    if (!plan.states.empty()) current.state = 0;
}

void AnimatorLayer::SetClips(int state, std::vector<const AnimatedParts::BoundClip*> newClips) {
    // The order must be that of the state's blend, with null in place of a missing clip, since
    // shares and clips are matched by index.
    clips[static_cast<std::size_t>(state)] = std::move(newClips);
}

bool AnimatorLayer::CanPlay(int state) const {
    const auto& stateClips = clips[static_cast<std::size_t>(state)];
    return stateClips.empty() || std::ranges::any_of(stateClips, [](const auto* clip) { return clip != nullptr; });
}

void AnimatorLayer::Play(int state, float passed) {
    current = {state, passed, false, {}};
    isFading = false;
}

void AnimatorLayer::FadeTo(int state, float seconds, float passed) {
    if (seconds <= 0 || current.state < 0) return Play(state, passed);
    if (isFading) {
        // The pose last blended stands in for the state that was being left and the one fading in.
        // The latter becomes current in name only and isn't advanced any more.
        left = blended;
        current = std::move(next);
    } else left.clear();
    next = {state, passed, false, {}};
    isFading = true;
    fade = 0;
    fadeSeconds = seconds;
}

bool AnimatorLayer::Applies(const AnimatorController::Transition& transition, const Moment& moment) const {
    // During a fade the state to come counts, so it can be left again before it has fully arrived.
    const Playing& playing = isFading ? next : current;
    if (transition.fromState >= 0 && transition.fromState != playing.state) return false;
    if ((transition.atEnd && !playing.hasEnded) || !CanPlay(transition.toState)) return false;
    bool hasTrigger = false;
    for (const AnimatorController::Condition& condition : transition.conditions) {
        float value = moment.parameters[static_cast<std::size_t>(condition.parameter)];
        bool isTrue = condition.test == AnimatorController::Condition::IsSet     ? value != 0
                      : condition.test == AnimatorController::Condition::IsAbove ? value > condition.value
                                                                                 : value == condition.value;
        if (isTrue == condition.isNegated) return false;
        hasTrigger |= condition.isTrigger && !condition.isNegated;
    }
    // Otherwise a transition from any state whose flag stays set would restart its own state in
    // every frame.
    return transition.fromState >= 0 || transition.toState != playing.state || hasTrigger;
}

void AnimatorLayer::TakeTransition(const Moment& moment, std::vector<int>& usedTriggers) {
    for (const AnimatorController::Transition& transition : plan->transitions) {
        if (!Applies(transition, moment)) continue;
        // The parameters are read-only here, so used triggers are only noted. At most one
        // transition is taken in a call.
        for (const AnimatorController::Condition& condition : transition.conditions)
            if (condition.isTrigger) usedTriggers.push_back(condition.parameter);
        return FadeTo(transition.toState, transition.seconds, 0);
    }
}

void AnimatorLayer::Share(Playing& playing, const Moment& moment) const {
    const AnimatorController::State& state = plan->states[static_cast<std::size_t>(playing.state)];
    playing.shares.assign(state.blend.size(), 1);
    if (state.blend.size() < 2) return;
    auto value = [&](int parameter) {
        return parameter < 0 ? 0 : moment.parameters[static_cast<std::size_t>(parameter)];
    };
    ShareByPlace(state.blend, {value(state.xParameter), value(state.yParameter)}, playing.shares);
}

void AnimatorLayer::Advance(Playing& playing, const Moment& moment, std::vector<std::string>& events) const {
    if (playing.state < 0) return;
    // A state that is left keeps its mixture: the parameters are meant for the next one by now.
    bool isLeft = isFading && &playing == &current;
    // Empty shares belong to a state that was left before its first Advance; it needs a mixture
    // once.
    if (!isLeft || playing.shares.empty()) Share(playing, moment);
    const AnimatorController::State& state = plan->states[static_cast<std::size_t>(playing.state)];
    const auto& stateClips = clips[static_cast<std::size_t>(playing.state)];
    const AnimationClip* main = nullptr;
    float length = 0, groundSpeed = 0, mainShare = 0;
    for (std::size_t i = 0; i < stateClips.size(); ++i) {
        if (!stateClips[i]) continue;
        const AnimationClip& clip = *stateClips[i]->clip;
        // Clips of different lengths share one passed part and so keep in step: 1 s and 0.8 s,
        // half each, make a pass of 0.9 s.
        length += clip.Length() * playing.shares[i];
        groundSpeed += clip.GroundSpeed() * playing.shares[i];
        if (playing.shares[i] > mainShare) {
            main = &clip;
            mainShare = playing.shares[i];
        }
    }
    if (!main || length <= 0) {
        // With nothing to wait for, transitions with atEnd may go ahead.
        playing.hasEnded = true;
        return;
    }

    float speed = state.speed;
    if (state.speedParameter >= 0) speed *= moment.parameters[static_cast<std::size_t>(state.speedParameter)];
    // Ground passing at 3 under a clip made for 2 plays it 1.5 times as fast. The limits keep the
    // legs from freezing or racing.
    if (state.followsGround && groundSpeed > 0) speed *= Clamp(moment.groundSpeed / groundSpeed, 0.5f, 1.6f);
    // A negative speed stands still; the passes below count on time not running backwards.
    float from = playing.passed, to = from + std::max(speed, 0.0f) * moment.seconds / length;

    // Each event once a pass. They belong to the clip that is seen most.
    auto pass = [&](float start, float end) {
        for (const Model::ClipEvent& event : main->Events())
            if (float time = event.time / main->Length(); time >= start && time < end) events.push_back(event.name);
    };
    // From 0.9 to 2.3 the passes are 0.9 to the end, one whole, and 0 to 0.3. The end of 2
    // includes an event at exactly 1, which the half-open range would miss.
    for (; main->IsLoop() && to >= 1; to -= 1) {
        pass(from, 2);
        from = 0;
        playing.hasEnded = true;
    }
    pass(from, to);
    playing.passed = to;
    // Strictly more than 1, so that an event on the last frame has been raised before the state
    // counts as ended.
    playing.hasEnded |= to > 1;
}

void AnimatorLayer::Advance(const Moment& moment, std::vector<std::string>& events) {
    if (!isFading) return Advance(current, moment, events);
    fade += moment.seconds / fadeSeconds;
    // A frozen pose has no time to move on.
    if (left.empty()) Advance(current, moment, events);
    Advance(next, moment, events);
    if (fade < 1) return;
    current = std::move(next);
    isFading = false;
}

void AnimatorLayer::Blend(std::size_t part, const PartPose& pose, float share) {
    CoveredPose& covered = blended[part];
    // A running average: 0.25 of one pose and then 0.75 of another give t = 1 and t = 0.75,
    // whatever the number of poses. The share must be above 0, or the first division is 0 by 0.
    covered.cover += share;
    float t = share / covered.cover;
    covered.pose = t >= 1 ? pose : Mix(covered.pose, pose, t);
}

void AnimatorLayer::Blend(const Playing& playing, float share) {
    if (playing.state < 0) return;
    const auto& stateClips = clips[static_cast<std::size_t>(playing.state)];
    for (std::size_t i = 0; i < stateClips.size(); ++i) {
        if (!stateClips[i] || playing.shares[i] * share < 0.001f) continue;
        const AnimatedParts::BoundClip& bound = *stateClips[i];
        sampled.resize(bound.places.size());
        // A clip that has ended holds its last pose while passed grows on.
        parts->Sample(bound, std::min(playing.passed, 1.0f) * bound.clip->Length(), sampled);
        for (std::size_t part = 0; part < sampled.size(); ++part)
            Blend(static_cast<std::size_t>(bound.places[part]),
                  plan->isAdditive ? Difference(bound.start[part], sampled[part]) : sampled[part],
                  playing.shares[i] * share);
    }
}

void AnimatorLayer::AddTo(std::span<PartPose> pose) {
    blended.assign(parts->Count(), {});
    float arrived = isFading ? std::min(fade, 1.0f) : 0;
    if (isFading && !left.empty()) {
        // Cover fades along with the pose. Where only the old state moves a part, 0.3 into the
        // fade leaves a cover of 0.7, and the layers below show through by the rest.
        for (std::size_t part = 0; part < left.size(); ++part)
            if (left[part].cover > 0 && arrived < 1) Blend(part, left[part].pose, left[part].cover * (1 - arrived));
    } else Blend(current, 1 - arrived);
    if (isFading) Blend(next, arrived);

    // Not before blending: a layer without weight still needs its blended pose in case a fade is
    // interrupted.
    if (weight <= 0) return;
    for (std::size_t part = 0; part < blended.size(); ++part) {
        const CoveredPose& covered = blended[part];
        float share = covered.cover * weight;
        if (share <= 0) continue;
        if (plan->isAdditive) pose[part] = Sum(pose[part], covered.pose, share);
        else pose[part] = share >= 0.999f ? covered.pose : Mix(pose[part], covered.pose, share);
    }
}

}
