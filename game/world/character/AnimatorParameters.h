#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"

namespace Tolvane {

// What an animator is doing at this moment, to go on with another body.
class AnimatorParameters {
public:
    explicit AnimatorParameters(const Engine::Animator& animator);
    void ApplyTo(Engine::Animator& animator) const;

private:
    std::vector<Engine::AnimatorController::Parameter> parameters;  // with their values in place of the starts
    std::vector<float> layerWeights;
};

}
