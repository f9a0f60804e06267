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

    // A view on the way from one to the other.
    static CameraLocalData Lerp(const CameraLocalData& start, const CameraLocalData& target, float part) {
        auto between = [part](auto a, auto b) { return a + (b - a) * part; };
        return {
            between(start.fieldOfView, target.fieldOfView),       between(start.nearClipPlane, target.nearClipPlane),
            between(start.farClipPlane, target.farClipPlane),     between(start.followOffset, target.followOffset),
            between(start.simpleRotation, target.simpleRotation), between(start.Position, target.Position),
            Slerp(start.Rotation, target.Rotation, part)};
    }

    BOOST_DESCRIBE_CLASS(CameraLocalData, (), (fieldOfView, nearClipPlane, farClipPlane, followOffset, simpleRotation),
                         (), ())
};

}
