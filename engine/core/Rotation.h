#pragma once

#include "engine/core/Vector.h"

namespace Engine {

// A turn in space. Euler angles are degrees about x, y and z; the turn about z is applied first, then x, then y.
// Positive yaw (y) turns forward towards the right.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    static const Quaternion Identity;
    static Quaternion Euler(Vector3 degrees);
    static Quaternion Euler(float x, float y, float z) { return Euler(Vector3{x, y, z}); }
    static Quaternion AngleAxis(float degrees, Vector3 axis);
    // Forward along the direction; identity when it is zero.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up);
    static Quaternion FromTo(Vector3 from, Vector3 to);

    Vector3 EulerAngles() const;
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;
    Vector3 Forward() const { return *this * Vector3::Forward; }

    Quaternion operator*(Quaternion b) const;
    Vector3 operator*(Vector3 v) const;
    bool operator==(const Quaternion&) const = default;
};

inline float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
// In degrees, 0 to 180.
float Angle(Quaternion a, Quaternion b);
Quaternion Slerp(Quaternion from, Quaternion to, float t);
// The shorter way as well, a little uneven in speed and much cheaper.
Quaternion Lerp(Quaternion from, Quaternion to, float t);
Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees);

}
