#pragma once

#include <boost/describe/class.hpp>

#include "engine/core/Rotation.h"

namespace Tolvane {

// A view: the lens, the place and the direction. Authored by the distance to what it follows and a fixed turn.
struct CameraLocalData {
    float fieldOfView = 60;
    float nearClipPlane = 0.1f, farClipPlane = 100;
    Engine::Vector3 followOffset;
    Engine::Vector3 simpleRotation;

    // Worked out in every frame.
    Engine::Vector3 Position;
    Engine::Quaternion Rotation;

    BOOST_DESCRIBE_CLASS(CameraLocalData, (), (fieldOfView, nearClipPlane, farClipPlane, followOffset, simpleRotation),
                         (), ())
};

}
