#pragma once

#include <deque>
#include <span>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// The objects below an animator that its clips move: each once, however many clips there are.
class AnimatedParts {
public:
    struct BoundClip {
        const AnimationClip* clip;
        std::vector<int> places;      // where each part of the clip stands in the list of objects
        std::vector<PartPose> start;  // of each part, at time 0
    };

    explicit AnimatedParts(SceneObject& root) : root(&root) {}

    const BoundClip& Bind(const AnimationClip& clip);
    // The clip's pose at a time. Whatever a hand-written clip has no keys for keeps the object's own place.
    void Sample(const BoundClip& bound, float time, std::span<PartPose> poses) const;

    std::size_t Count() const { return rest.size(); }
    const std::vector<PartPose>& Rest() const { return rest; }
    void Write(std::span<const PartPose> poses) const;

private:
    int PlaceOf(const AnimationClip::Part& part);

    Ref<SceneObject> root;
    std::vector<Ref<SceneObject>> objects;
    std::vector<AnimationClip::Part> written;  // what any of the clips decides
    std::vector<PartPose> rest;
    std::deque<BoundClip> clips;
};

}
