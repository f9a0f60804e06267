/*
 * Defines the vector constants and those angle, blending, normalizing and reflection functions
 * that the header only declares.
 */
#include "engine/core/Vector.h"

#include <algorithm>

namespace Engine {

const Vector2 Vector2::Zero{0, 0};
const Vector2 Vector2::One{1, 1};
const Vector3 Vector3::Zero{0, 0, 0};
const Vector3 Vector3::One{1, 1, 1};
const Vector3 Vector3::Up{0, 1, 0};
const Vector3 Vector3::Down{0, -1, 0};
const Vector3 Vector3::Left{-1, 0, 0};
const Vector3 Vector3::Right{1, 0, 0};
const Vector3 Vector3::Forward{0, 0, 1};
const Vector3 Vector3::Back{0, 0, -1};

float DeltaAngle(float from, float to) {
    // From 10 to 350 the remainder is 340, which becomes -20; from 350 to 10 it is -340, then 20.
    // A half turn comes out as 180, not -180.
    float turn = std::fmod(to - from, 360.0f);
    if (turn < 0) turn += 360.0f;
    return turn > 180.0f ? turn - 360.0f : turn;
}

float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }

Vector2 Vector2::Normalized() const {
    float length = Length();
    return length > 0.00001f ? *this / length : Zero;
}

Vector3 Vector3::Normalized() const {
    float length = Length();
    return length > 0.00001f ? *this / length : Zero;
}

Vector2 Lerp(Vector2 from, Vector2 to, float t) { return from + (to - from) * Clamp01(t); }
Vector3 Lerp(Vector3 from, Vector3 to, float t) { return from + (to - from) * Clamp01(t); }

float Angle(Vector3 a, Vector3 b) {
    float lengths = std::sqrt(a.SquaredLength() * b.SquaredLength());
    if (lengths < 1e-15f) return 0;
    // Rounding can push the cosine just past 1, for which acos gives NaN.
    return std::acos(Clamp(Dot(a, b) / lengths, -1.0f, 1.0f)) * RadiansToDegrees;
}

// The normal must have length 1: (1, -1, 0) off (0, 1, 0) gives (1, 1, 0).
Vector3 Reflect(Vector3 direction, Vector3 normal) { return direction - normal * (2.0f * Dot(direction, normal)); }

}
