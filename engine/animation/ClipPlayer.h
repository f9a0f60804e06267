#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace Engine {

// Plays single clips on the objects below it, without states or blending: windmills, pickups, panels that unfold.
//
//     <ClipPlayer clips="pieces/meadows/windmill/Idle" playsAtOnce="true"/>
//
// Clips go by the last part of their name. An empty name means the first one.
class ClipPlayer : public Component {
public:
    const std::vector<Ref<AnimationClip>>& Clips() const { return clips; }
    AnimationClip* FindClip(std::string_view name = {}) const;

    // From the start, or with a negative speed from the end backwards. Nothing happens when there is no such clip.
    void Play(std::string_view name = {}, float speed = 1);
    // Shows the clip's pose of that time at once and stands still there.
    void Pose(std::string_view name, float time);
    void Stop() { playing = nullptr; }

    bool IsPlaying() const { return playing && speed != 0; }

    void OnEnabled() override;
    void OnDisabled() override;

    static void PoseAll();

private:
    void Choose(AnimationClip* clip);
    void Advance(float seconds);
    void Write();

    std::vector<Ref<AnimationClip>> clips;
    bool playsAtOnce = false;

    Ref<AnimationClip> playing;
    float time = 0;
    float speed = 1;
    std::vector<Ref<SceneObject>> moved;  // one for each part of the clip
    std::vector<PartPose> poses;
    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (), (), (clips, playsAtOnce))
};

}
