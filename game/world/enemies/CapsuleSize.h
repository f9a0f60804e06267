#pragma once

#include <boost/describe/class.hpp>

#include "engine/physics/Collider.h"

namespace Tolvane {

// The shape of a body, written down once for all colliders that need it.
struct CapsuleSize {
    Engine::Vector3 center;
    float radius = 0.5f, height = 2;

    void Apply(Engine::CapsuleCollider* capsuleCollider) const {
        if (capsuleCollider) capsuleCollider->SetCapsule(center, radius, height);
    }
    BOOST_DESCRIBE_CLASS(CapsuleSize, (), (center, radius, height), (), ())
};

}
