/*
 * Gives the game its small float vectors and the scalar helpers for clamping, blending and angles.
 * The vectors are plain values: operators return new ones, and the compound forms are built on the
 * simple ones, so both round alike. The constants and the functions that are only declared here
 * are defined in Vector.cpp.
 */
#pragma once

#include <algorithm>
#include <boost/describe/class.hpp>
#include <cmath>

namespace Engine {

// Left-handed space: x right, y up, z forward, in metres. All arithmetic is single precision, in the order written.

constexpr float Pi = 3.14159265358979f;
constexpr float DegreesToRadians = Pi / 180.0f;
constexpr float RadiansToDegrees = 180.0f / Pi;

// A NaN fails both comparisons and comes through unchanged.
constexpr float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
// Holds t to 0 to 1, so 1.5 gives the same as 1.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }
constexpr float InverseLerp(float from, float to, float value) {
    // Equal ends would divide by zero. Falling ranges work too: from 10 to 0, the value 2.5 gives
    // 0.75.
    return from == to ? 0.0f : Clamp01((value - from) / (to - from));
}
// Moves a value towards a target by at most the given step.
constexpr float MoveTowards(float from, float to, float step) {
    // In steps of 3 towards 10, 0 becomes 3, and 9 becomes exactly 10 instead of passing it.
    return to - from > step ? from + step : from - to > step ? from - step : to;
}
// The way from one angle to another in degrees, -180 to 180.
float DeltaAngle(float from, float to);
// Takes the shorter way round and doesn't wrap the result: half way from 350 to 10 is 360.
float LerpAngle(float from, float to, float t);

struct Vector2 {
    float x = 0, y = 0;

    // Only declared here, as the struct isn't complete within itself.
    static const Vector2 Zero, One;

    // Enough for comparing lengths, and saves the root.
    float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vector2 Normalized() const;

    Vector2 operator+(Vector2 b) const { return {x + b.x, y + b.y}; }
    Vector2 operator-(Vector2 b) const { return {x - b.x, y - b.y}; }
    // Component by component; Dot gives the scalar product.
    Vector2 operator*(Vector2 b) const { return {x * b.x, y * b.y}; }
    Vector2 operator*(float f) const { return {x * f, y * f}; }
    // Zero isn't checked and gives infinities or NaN, which is why Normalized looks at the length
    // first.
    Vector2 operator/(float f) const { return {x / f, y / f}; }
    Vector2 operator-() const { return {-x, -y}; }
    Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    // Compares exactly, so values that differ by mere rounding are unequal.
    bool operator==(const Vector2&) const = default;
    // Boost.Describe sees just the fields listed here; a new one has to be added by hand.
    BOOST_DESCRIBE_CLASS(Vector2, (), (x, y), (), ())
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    static const Vector3 Zero, One, Up, Down, Left, Right, Forward, Back;

    float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    // Zero for vectors shorter than 0.00001.
    Vector3 Normalized() const;
    Vector3 WithY(float newY) const { return {x, newY, z}; }

    Vector3 operator+(Vector3 b) const { return {x + b.x, y + b.y, z + b.z}; }
    Vector3 operator-(Vector3 b) const { return {x - b.x, y - b.y, z - b.z}; }
    Vector3 operator*(Vector3 b) const { return {x * b.x, y * b.y, z * b.z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    Vector3 operator-() const { return {-x, -y, -z}; }
    Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    Vector3& operator*=(float f) { return *this = *this * f; }
    bool operator==(const Vector3&) const = default;
    BOOST_DESCRIBE_CLASS(Vector3, (), (x, y, z), (), ())
};

inline Vector2 operator*(float f, Vector2 v) { return v * f; }
inline Vector3 operator*(float f, Vector3 v) { return v * f; }
inline float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Cross(Vector3 a, Vector3 b) {
    // Cross(Right, Up) is Forward, and swapping the two flips the sign.
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector2 a, Vector2 b) { return (b - a).Length(); }
inline float Distance(Vector3 a, Vector3 b) { return (b - a).Length(); }
Vector2 Lerp(Vector2 from, Vector2 to, float t);
Vector3 Lerp(Vector3 from, Vector3 to, float t);
// In degrees, 0 to 180; 0 when either vector is practically zero.
float Angle(Vector3 a, Vector3 b);
// As a ball leaves a wall with that normal.
Vector3 Reflect(Vector3 direction, Vector3 normal);
// Per component, so the result may be neither input: (1, 5, 0) and (3, 2, 0) give (1, 2, 0).
inline Vector3 Min(Vector3 a, Vector3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
inline Vector3 Max(Vector3 a, Vector3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

}
