/*
 * Turns a blend's even progress from 0 to 1 into a soft start and end, with 0.5 halfway.
 */
#include "game/world/character/camera/CameraBlendData.h"

#include <cmath>
#include <numbers>

namespace Tolvane {

float CameraBlendData::Eased(float part) const {
    if (BlendEaseType == CameraEase::SineInOut) return (1 - std::cos(std::numbers::pi_v<float> * part)) / 2;
    float rest = 1 - part;
    return part < 0.5f ? 4 * part * part * part : 1 - 4 * rest * rest * rest;
}

}
