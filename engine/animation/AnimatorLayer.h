#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/animation/AnimatedParts.h"
#include "engine/animation/AnimatorController.h"

namespace Engine {

// One layer of an animator at work: the state it plays, the one it fades to, and the pose that comes of both.
class AnimatorLayer {
public:
    AnimatorLayer(const AnimatorController::Layer& plan, const AnimatedParts& parts);

    const AnimatorController::Layer& Plan() const { return *plan; }
    float Weight() const { return weight; }
    void SetWeight(float newWeight) { weight = newWeight; }

    // What the clips of a state are on this figure; empty ones are missing.
    void SetClips(int state, std::vector<const AnimatedParts::BoundClip*> clips);

    // False when the figure has none of the clips that the state needs. Transitions pass over such states.
    bool CanPlay(int state) const;
    void Play(int state, float passed);
    void FadeTo(int state, float seconds, float passed);
    int CurrentState() const { return current.state; }
    int NextState() const { return isFading ? next.state : -1; }
    bool IsFading() const { return isFading; }

    struct Moment {
        float seconds;      // since the last one
        float groundSpeed;  // metres a second, for a figure of the size it was modelled in
        std::span<const float> parameters;
    };
    // Follows the first transition that applies and notes the triggers it has used up.
    void TakeTransition(const Moment& moment, std::vector<int>& usedTriggers);
    // Moves on and adds the names of the events that were passed.
    void Advance(const Moment& moment, std::vector<std::string>& events);
    void AddTo(std::span<PartPose> pose);

private:
    struct Playing {
        int state = -1;
        float passed = 0;  // part of the clip that lies behind, 0 to 1; more when it has ended and doesn't loop
        bool hasEnded = false;
        std::vector<float> shares;  // of the state's clips
    };
    struct CoveredPose {
        PartPose pose;
        float cover = 0;  // how much this layer says about the part
    };

    bool Applies(const AnimatorController::Transition& transition, const Moment& moment) const;
    void Share(Playing& playing, const Moment& moment) const;
    void Advance(Playing& playing, const Moment& moment, std::vector<std::string>& events) const;
    void Blend(const Playing& playing, float share);
    void Blend(std::size_t part, const PartPose& pose, float share);

    const AnimatorController::Layer* plan;
    const AnimatedParts* parts;
    std::vector<std::vector<const AnimatedParts::BoundClip*>> clips;  // by state
    float weight;

    Playing current, next;
    bool isFading = false;
    float fade = 0, fadeSeconds = 0;
    std::vector<CoveredPose> blended;
    std::vector<CoveredPose> left;  // a fade that was interrupted goes on from the pose it had reached
    std::vector<PartPose> sampled;
};

}
