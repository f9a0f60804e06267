/*
 * Translates places, vectors and rotations between the engine's types and Bullet's, in both
 * directions and without changing units or axes.
 */
#include "engine/physics/BulletMath.h"

#include <LinearMath/btTransform.h>

namespace Engine {

btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }

btTransform ToBullet(Vector3 position, Quaternion r) {
    return btTransform(btQuaternion(r.x, r.y, r.z, r.w), ToBullet(position));
}

btTransform PlaceOf(const PhysicsShape& shape) {
    const Vector3* a = shape.axes;
    // The shape's axes are the columns of the rotation, but Bullet's matrix is filled row by row.
    return btTransform({a[0].x, a[1].x, a[2].x, a[0].y, a[1].y, a[2].y, a[0].z, a[1].z, a[2].z},
                       ToBullet(shape.center));
}

Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

}
