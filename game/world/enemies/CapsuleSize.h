#pragma once

#include <boost/describe/class.hpp>

#include "engine/physics/Collider.h"

namespace Tolvane {

using namespace Engine;

// The shape of a body, written down once for all colliders that need it.
struct CapsuleSize {
    Vector3 center;
    float radius = 0.5f, height = 2;

    void Apply(CapsuleCollider* capsuleCollider) const {
        if (capsuleCollider) capsuleCollider->SetCapsule(center, radius, height);
    }
    BOOST_DESCRIBE_CLASS(CapsuleSize, (), (center, radius, height), (), ())
};

}
