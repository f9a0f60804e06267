/*
 * Takes a snapshot of an animator's parameters and layer weights and writes it to another one.
 * Layers are matched by index and parameters by hash, so both animators should share the same
 * layout.
 */
#include "game/world/character/AnimatorParameters.h"

namespace Tolvane {

using namespace Engine;

AnimatorParameters::AnimatorParameters(const Animator& animator) : parameters(animator.Parameters()) {
    for (AnimatorController::Parameter& parameter : parameters) parameter.start = animator.Float(parameter.hash);
    for (int layer = 0; layer < animator.LayerCount(); ++layer) layerWeights.push_back(animator.LayerWeight(layer));
}

void AnimatorParameters::ApplyTo(Animator& animator) const {
    for (const AnimatorController::Parameter& parameter : parameters) {
        // Triggers can't be written as plain values, so only one that was still pending is set
        // again.
        if (parameter.kind != AnimatorController::ParameterKind::Trigger)
            animator.SetFloat(parameter.hash, parameter.start);
        else if (parameter.start != 0) animator.SetTrigger(parameter.hash);
    }
    for (std::size_t layer = 0; layer < layerWeights.size(); ++layer)
        animator.SetLayerWeight(static_cast<int>(layer), layerWeights[layer]);
}

}
