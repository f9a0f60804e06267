#include "engine/core/Rotation.h"

namespace Engine {

const Quaternion Quaternion::Identity{0, 0, 0, 1};

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    float half = degrees * DegreesToRadians * 0.5f;
    Vector3 v = axis.Normalized() * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    return AngleAxis(degrees.y, Vector3::Up) * AngleAxis(degrees.x, Vector3::Right) *
           AngleAxis(degrees.z, Vector3::Forward);
}

Vector3 Quaternion::EulerAngles() const {
    // Rows of the matrix that Euler builds: the third axis gives x and y, the second row gives z.
    Vector3 forward = *this * Vector3::Forward;
    float x = std::asin(Clamp(-forward.y, -1.0f, 1.0f));
    float y, z;
    if (std::fabs(forward.y) < 0.99999f) {
        y = std::atan2(forward.x, forward.z);
        z = std::atan2((*this * Vector3::Right).y, (*this * Vector3::Up).y);
    } else {
        Vector3 right = *this * Vector3::Right;
        y = std::atan2(-right.z, right.x);
        z = 0;
    }
    auto positive = [](float radians) {
        float degrees = radians * RadiansToDegrees;
        return degrees < 0 ? degrees + 360.0f : degrees;
    };
    return {positive(x), positive(y), positive(z)};
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    Vector3 z = forward.Normalized();
    if (z == Vector3::Zero) return Identity;
    Vector3 x = Cross(up, z).Normalized();
    if (x == Vector3::Zero) return FromTo(Vector3::Forward, z);
    Vector3 y = Cross(z, x);
    float trace = x.x + y.y + z.z;
    Quaternion q;
    if (trace > 0) {
        float s = std::sqrt(trace + 1.0f) * 2.0f;
        q = {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s * 0.25f};
    } else if (x.x > y.y && x.x > z.z) {
        float s = std::sqrt(1.0f + x.x - y.y - z.z) * 2.0f;
        q = {s * 0.25f, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    } else if (y.y > z.z) {
        float s = std::sqrt(1.0f + y.y - x.x - z.z) * 2.0f;
        q = {(y.x + x.y) / s, s * 0.25f, (z.y + y.z) / s, (z.x - x.z) / s};
    } else {
        float s = std::sqrt(1.0f + z.z - x.x - y.y) * 2.0f;
        q = {(z.x + x.z) / s, (z.y + y.z) / s, s * 0.25f, (x.y - y.x) / s};
    }
    return q.Normalized();
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
    Vector3 a = from.Normalized(), b = to.Normalized();
    float cosine = Dot(a, b);
    if (cosine < -0.99999f) {
        Vector3 axis = Cross(Vector3::Right, a);
        return AngleAxis(180, axis.SquaredLength() > 0.0001f ? axis : Cross(Vector3::Up, a));
    }
    Vector3 axis = Cross(a, b);
    return Quaternion{axis.x, axis.y, axis.z, 1.0f + cosine}.Normalized();
}

Quaternion Quaternion::Normalized() const {
    float length = std::sqrt(Dot(*this, *this));
    return length < 1e-6f ? Identity : Quaternion{x / length, y / length, z / length, w / length};
}

Quaternion Quaternion::operator*(Quaternion b) const {
    return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y - x * b.z + y * b.w + z * b.x,
            w * b.z + x * b.y - y * b.x + z * b.w, w * b.w - x * b.x - y * b.y - z * b.z};
}

Vector3 Quaternion::operator*(Vector3 v) const {
    Vector3 q{x, y, z};
    Vector3 t = Cross(q, v) * 2.0f;
    return v + t * w + Cross(q, t);
}

float Angle(Quaternion a, Quaternion b) {
    float cosine = std::fabs(Dot(a, b));
    return cosine > 0.999999f ? 0.0f : std::acos(cosine) * 2.0f * RadiansToDegrees;
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
    t = Clamp01(t);
    float cosine = Dot(from, to);
    if (cosine < 0) {
        to = {-to.x, -to.y, -to.z, -to.w};
        cosine = -cosine;
    }
    float a = 1 - t, b = t;
    if (cosine < 0.9995f) {
        float angle = std::acos(cosine), sine = std::sin(angle);
        a = std::sin(a * angle) / sine;
        b = std::sin(b * angle) / sine;
    }
    return Quaternion{from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b}
        .Normalized();
}

Quaternion Lerp(Quaternion from, Quaternion to, float t) {
    t = Clamp01(t);
    float a = 1 - t, b = Dot(from, to) < 0 ? -t : t;
    return Quaternion{from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b}
        .Normalized();
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees) {
    float angle = Angle(from, to);
    return angle <= maxDegrees ? to : Slerp(from, to, maxDegrees / angle);
}

}
