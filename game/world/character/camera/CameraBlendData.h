#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "game/world/character/camera/VirtualCamera.h"

namespace Tolvane {

enum class CameraEase { CubicInOut = 6, SineInOut = 15 };
BOOST_DESCRIBE_ENUM(CameraEase, CubicInOut, SineInOut)

// How the view gets from one camera to another.
struct CameraBlendData {
    float BlendTime = 0.5f;  // seconds; 0: at once
    CameraEase BlendEaseType = CameraEase::SineInOut;

    void OverrideBlendTime(float newValue) { BlendTime = newValue; }
    float Eased(float part) const;
    BOOST_DESCRIBE_CLASS(CameraBlendData, (), (BlendTime, BlendEaseType), (), ())
};

// The same for two cameras in this order.
struct CameraBlendSettings {
    CameraType firstCameraType = CameraType::Gameplay, secondCameraType = CameraType::Preview;
    CameraBlendData blendData;
    BOOST_DESCRIBE_CLASS(CameraBlendSettings, (), (firstCameraType, secondCameraType, blendData), (), ())
};

}
