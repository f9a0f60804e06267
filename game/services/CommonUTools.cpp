/*
 * Looks up a clip on a player and then plays it or holds it in its first or last pose; a request
 * that finds no usable clip leaves the object as it was.
 */
#include "game/services/CommonUTools.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Empty, with a warning, when there is no such clip or nothing moves in it.
const AnimationClip* Find(const ClipPlayer* animation, std::string_view clipName, const char* operation) {
    const AnimationClip* clip = animation ? animation->FindClip(clipName) : nullptr;
    if (clip && clip->Length() > 0) return clip;
    // Without a player, or without a name to report, the request fails silently.
    if (!animation || clipName.empty()) return nullptr;
    std::string names;
    for (const Ref<AnimationClip>& known : animation->Clips())
        if (known) names += fmt::format("{}'{}'", names.empty() ? "" : ", ", known->Name());
    Log::Warning("[CommonUTools] {}: 找不到状态 \"{}\"。当前 Animation 上的状态: {}", operation, clipName, names);
    return nullptr;
}

}

void CommonUTools::PlayAnimation(ClipPlayer* animation, std::string_view clipName, bool reverse, float speed) {
    constexpr float Slowest = 0.0001f;
    if (!Find(animation, clipName, "PlayAnimation")) return;
    // The sign of speed is dropped, so reverse alone sets the direction: -2 plays forwards at 2. A
    // speed of 0 becomes 0.0001, so that the sign still has something to act on.
    speed = std::max(std::abs(speed), Slowest);
    animation->Play(clipName, reverse ? -speed : speed);
}

void CommonUTools::ResetAnimation(ClipPlayer* animation, std::string_view clipName, bool toLastFrame) {
    if (const AnimationClip* clip = Find(animation, clipName, "ResetAnimation"))
        animation->Pose(clipName, toLastFrame ? clip->Length() : 0);
}

void CommonUTools::ResetAnimationSample(SceneObject* root, const AnimationClip* clip, bool toLastFrame) {
    if (root && clip) clip->PutOn(*root, toLastFrame ? clip->Length() : 0);
}

}
