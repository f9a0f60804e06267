#include "engine/animation/AnimatedParts.h"

#include <algorithm>

namespace Engine {

const AnimatedParts::BoundClip& AnimatedParts::Bind(const AnimationClip& clip) {
    auto known = std::ranges::find(clips, &clip, &BoundClip::clip);
    if (known != clips.end()) return *known;
    BoundClip& bound = clips.emplace_back(BoundClip{&clip, {}, {}});
    for (const AnimationClip::Part& part : clip.Parts()) bound.places.push_back(PlaceOf(part));
    bound.start.resize(clip.Parts().size());
    Sample(bound, 0, bound.start);
    return bound;
}

int AnimatedParts::PlaceOf(const AnimationClip::Part& part) {
    auto known = std::ranges::find(written, part.name, &AnimationClip::Part::name);
    auto place = static_cast<std::size_t>(known - written.begin());
    if (known == written.end()) {
        SceneObject* object = AnimationClip::FindPart(*root, part.name);
        objects.emplace_back(object);
        written.push_back({part.name, {}});
        rest.push_back(part.isRestKnown || !object
                           ? part.rest
                           : PartPose{object->LocalPosition(), object->LocalRotation(), object->LocalScale()});
    }
    written[place].moves |= part.moves;
    written[place].turns |= part.turns;
    written[place].grows |= part.grows;
    return static_cast<int>(place);
}

void AnimatedParts::Sample(const BoundClip& bound, float time, std::span<PartPose> poses) const {
    bound.clip->Sample(time, poses);
    for (std::size_t i = 0; i < bound.places.size(); ++i) {
        const AnimationClip::Part& part = bound.clip->Parts()[i];
        if (part.isRestKnown) continue;
        const PartPose& own = rest[static_cast<std::size_t>(bound.places[i])];
        if (!part.moves) poses[i].position = own.position;
        if (!part.turns) poses[i].rotation = own.rotation;
        if (!part.grows) poses[i].scale = own.scale;
    }
}

void AnimatedParts::Write(std::span<const PartPose> poses) const {
    for (std::size_t i = 0; i < objects.size(); ++i)
        if (SceneObject* object = objects[i].Get()) AnimationClip::Write(*object, written[i], poses[i]);
}

}
