/*
 * Moves objects below the component along one clip at a time. Choose ties the clip's parts to
 * objects, Advance moves the time, and Write samples the clip and hands each part its pose.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(ClipPlayer)

namespace {

std::vector<ClipPlayer*> running;

}

AnimationClip* ClipPlayer::FindClip(std::string_view name) const {
    for (const Ref<AnimationClip>& clip : clips)
        if (clip && (name.empty() || clip->Name() == name)) return clip.Get();
    return nullptr;
}

void ClipPlayer::Choose(AnimationClip* clip) {
    if (playing == clip) return;
    playing = clip;
    // Parts, objects and poses share one index, so all are renewed together. The clip already
    // playing keeps its objects.
    moved.clear();
    for (const AnimationClip::Part& part : clip->Parts())
        moved.emplace_back(AnimationClip::FindPart(Object(), part.name));
    poses.resize(moved.size());
}

void ClipPlayer::Play(std::string_view name, float newSpeed) {
    AnimationClip* clip = FindClip(name);
    if (!clip) return;
    Choose(clip);
    speed = newSpeed;
    time = speed < 0 ? clip->Length() : 0;
}

void ClipPlayer::Pose(std::string_view name, float newTime) {
    AnimationClip* clip = FindClip(name);
    if (!clip) return;
    Choose(clip);
    speed = 0;
    time = newTime;
    Write();
}

void ClipPlayer::OnEnabled() {
    running.push_back(this);
    if (!playsAtOnce) return;
    Play();
    // Shows the first pose now instead of at the next PoseAll.
    Advance(0);
}

void ClipPlayer::OnDisabled() {
    std::erase(running, this);
    // Switching off only the component keeps clip and time, so it can go on later.
    if (!Object().IsActive()) Stop();
}

void ClipPlayer::Advance(float seconds) {
    if (!IsPlaying()) return;
    float length = playing->Length();
    time += seconds * speed;
    bool hasEnded = speed > 0 ? time >= length : time <= 0;
    if (hasEnded && playing->IsLoop() && length > 0) {
        time = std::fmod(time, length);
        // fmod keeps the sign: in a clip of 2 s, -0.5 becomes 1.5 when playing backwards.
        if (time < 0) time += length;
        hasEnded = false;
    }
    Write();
    // The last pose stays, and from now on the parts belong to everybody again.
    if (hasEnded) Stop();
}

void ClipPlayer::Write() {
    playing->Sample(time, poses);
    for (std::size_t i = 0; i < moved.size(); ++i)
        if (SceneObject* object = moved[i].Get()) AnimationClip::Write(*object, playing->Parts()[i], poses[i]);
}

void ClipPlayer::PoseAll() {
    for (std::size_t i = 0; i < running.size(); ++i) running[i]->Advance(Time::Delta());
}

}
