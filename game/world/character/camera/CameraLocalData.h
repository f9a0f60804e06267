#pragma once

#include <boost/describe/class.hpp>

#include "engine/core/Rotation.h"

namespace Tolvane {

using namespace Engine;

// A view: the lens, the place and the direction. Authored by the distance to what it follows and a fixed turn.
struct CameraLocalData {
    float fieldOfView = 60;
    float nearClipPlane = 0.1f, farClipPlane = 100;
    Vector3 followOffset;
    Vector3 simpleRotation;

    // Worked out in every frame.
    Vector3 Position;
    Quaternion Rotation;

    BOOST_DESCRIBE_CLASS(CameraLocalData, (), (fieldOfView, nearClipPlane, farClipPlane, followOffset, simpleRotation),
                         (), ())
};

}
