/*
 * Declares the conversions with Bullet's classes only named, so callers include Bullet's own
 * headers themselves.
 */
#pragma once

#include "engine/physics/PhysicsShape.h"

class btQuaternion;
class btTransform;
class btVector3;

namespace Engine {

btVector3 ToBullet(Vector3 v);
btTransform ToBullet(Vector3 position, Quaternion rotation);
btTransform PlaceOf(const PhysicsShape& shape);
Vector3 FromBullet(const btVector3& v);
Quaternion FromBullet(const btQuaternion& q);

}
