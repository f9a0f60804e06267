#pragma once

#include "engine/animation/ClipPlayer.h"

namespace Tolvane {

using namespace Engine;

// Plays and holds the single clips of an object. A clip that is not there is told in the log; without a player nothing
// happens. An empty name means the first clip.
class CommonUTools {
public:
    // From its start, or backwards from its end.
    static void PlayAnimation(ClipPlayer* animation, std::string_view clipName = {}, bool reverse = false,
                              float speed = 1);
    // Stands still in the first or the last pose.
    static void ResetAnimation(ClipPlayer* animation, std::string_view clipName = {}, bool toLastFrame = false);
    // The same for objects without a player.
    static void ResetAnimationSample(SceneObject* root, const AnimationClip* clip, bool toLastFrame = false);
};

}
