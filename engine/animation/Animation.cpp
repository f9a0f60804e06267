#include "engine/animation/Animation.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/HandConstraint.h"

namespace Engine {

void Animation::WritePoses() {
    ClipPlayer::PoseAll();
    Animator::PoseAll();
}

void Animation::BendHands() { HandConstraint::BendAll(); }

}
