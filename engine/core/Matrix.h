#pragma once

#include "engine/core/Rotation.h"

namespace Engine {

// Four columns of four, as the graphics card reads them.
struct Matrix4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static Matrix4 Compose(Vector3 position, Quaternion rotation, Vector3 scale);

    Vector3 Axis(int column) const { return {m[column * 4], m[column * 4 + 1], m[column * 4 + 2]}; }
    Vector3 Position() const { return Axis(3); }
    Vector3 TransformPoint(Vector3 p) const;
    Vector3 TransformDirection(Vector3 d) const;  // no translation
    Matrix4 operator*(const Matrix4& b) const;
    // Of a matrix made of moves, turns and scales. A scale of zero on an axis inverts to zero there.
    Matrix4 AffineInverse() const;
    Matrix4 Inverse() const;
    bool operator==(const Matrix4&) const = default;
};

// An axis-aligned box.
struct Bounds {
    Vector3 center, extents;

    static Bounds FromCorners(Vector3 low, Vector3 high) { return {(low + high) * 0.5f, (high - low) * 0.5f}; }
    Vector3 Low() const { return center - extents; }
    Vector3 High() const { return center + extents; }
    Vector3 Size() const { return extents * 2.0f; }
    void Include(Vector3 point);
    void Include(const Bounds& other);
    bool Contains(Vector3 point) const;
    // The box around this one after moving it.
    Bounds Transformed(const Matrix4& matrix) const;
};

}
