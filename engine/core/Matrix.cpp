#include "engine/core/Matrix.h"

namespace Engine {

Matrix4 Matrix4::Compose(Vector3 position, Quaternion r, Vector3 s) {
    float xx = r.x * r.x * 2, yy = r.y * r.y * 2, zz = r.z * r.z * 2;
    float xy = r.x * r.y * 2, xz = r.x * r.z * 2, yz = r.y * r.z * 2;
    float wx = r.w * r.x * 2, wy = r.w * r.y * 2, wz = r.w * r.z * 2;
    return {{(1 - yy - zz) * s.x, (xy + wz) * s.x, (xz - wy) * s.x, 0,  //
             (xy - wz) * s.y, (1 - xx - zz) * s.y, (yz + wx) * s.y, 0,  //
             (xz + wy) * s.z, (yz - wx) * s.z, (1 - xx - yy) * s.z, 0,  //
             position.x, position.y, position.z, 1}};
}

Vector3 Matrix4::TransformPoint(Vector3 p) const { return TransformDirection(p) + Position(); }

Vector3 Matrix4::TransformDirection(Vector3 d) const { return Axis(0) * d.x + Axis(1) * d.y + Axis(2) * d.z; }

Matrix4 Matrix4::operator*(const Matrix4& b) const {
    Matrix4 result;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int i = 0; i < 4; ++i) sum += m[i * 4 + row] * b.m[column * 4 + i];
            result.m[column * 4 + row] = sum;
        }
    return result;
}

Matrix4 Matrix4::AffineInverse() const {
    Vector3 x = Axis(0), y = Axis(1), z = Axis(2);
    float determinant = Dot(x, Cross(y, z));
    float factor = std::fabs(determinant) < 1e-20f ? 0.0f : 1.0f / determinant;
    Vector3 a = Cross(y, z) * factor, b = Cross(z, x) * factor, c = Cross(x, y) * factor;
    Vector3 p = Position();
    return {{a.x, b.x, c.x, 0, a.y, b.y, c.y, 0, a.z, b.z, c.z, 0, -Dot(a, p), -Dot(b, p), -Dot(c, p), 1}};
}

Matrix4 Matrix4::Inverse() const {
    // Gauss and Jordan with row exchange, on columns stored as rows: the inverse of the transpose transposed.
    double a[4][8];
    for (int i = 0; i < 4; ++i)
        for (int j = 0; j < 4; ++j) {
            a[i][j] = m[i * 4 + j];
            a[i][j + 4] = i == j;
        }
    for (int i = 0; i < 4; ++i) {
        int pivot = i;
        for (int row = i + 1; row < 4; ++row)
            if (std::fabs(a[row][i]) > std::fabs(a[pivot][i])) pivot = row;
        if (std::fabs(a[pivot][i]) < 1e-30) return {};
        std::swap(a[i], a[pivot]);
        double factor = 1 / a[i][i];
        for (double& cell : a[i]) cell *= factor;
        for (int row = 0; row < 4; ++row) {
            double f = a[row][i];
            if (row == i || f == 0) continue;
            for (int column = 0; column < 8; ++column) a[row][column] -= f * a[i][column];
        }
    }
    Matrix4 result;
    for (int i = 0; i < 4; ++i)
        for (int j = 0; j < 4; ++j) result.m[i * 4 + j] = static_cast<float>(a[i][j + 4]);
    return result;
}

void Bounds::Include(Vector3 point) { *this = FromCorners(Min(Low(), point), Max(High(), point)); }

void Bounds::Include(const Bounds& other) { *this = FromCorners(Min(Low(), other.Low()), Max(High(), other.High())); }

bool Bounds::Contains(Vector3 point) const {
    Vector3 d = point - center;
    return std::fabs(d.x) <= extents.x && std::fabs(d.y) <= extents.y && std::fabs(d.z) <= extents.z;
}

Bounds Bounds::Transformed(const Matrix4& matrix) const {
    auto positive = [](Vector3 v) { return Vector3{std::fabs(v.x), std::fabs(v.y), std::fabs(v.z)}; };
    return {matrix.TransformPoint(center), positive(matrix.Axis(0)) * extents.x + positive(matrix.Axis(1)) * extents.y +
                                               positive(matrix.Axis(2)) * extents.z};
}

}
