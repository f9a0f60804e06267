#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"

namespace Tolvane {

using namespace Engine;

// What an animator is doing at this moment, to go on with another body.
class AnimatorParameters {
public:
    explicit AnimatorParameters(const Animator& animator);
    void ApplyTo(Animator& animator) const;

private:
    std::vector<AnimatorController::Parameter> parameters;  // with their values in place of the starts
    std::vector<float> layerWeights;
};

}
