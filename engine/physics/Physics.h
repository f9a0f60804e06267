#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

namespace Engine {

struct RayHit {
    Collider* collider = nullptr;
    Vector3 point, normal;
    float distance = 0;

    SceneObject& Object() const { return collider->Object(); }
};

enum class Triggers { Hit, Ignore };

// The physical world. Colliders and bodies put themselves into it; the frame drives it.
//
// Rays and overlaps see every move, switch and destruction of the same frame. A ray that starts inside a collider does
// not report it.
class Physics {
public:
    static std::optional<RayHit> Raycast(Vector3 origin, Vector3 direction, float length,
                                         std::uint32_t layers = Layers::All, Triggers triggers = Triggers::Hit);
    // From the nearest to the farthest.
    static std::vector<RayHit> RaycastAll(Vector3 origin, Vector3 direction, float length,
                                          std::uint32_t layers = Layers::All, Triggers triggers = Triggers::Hit);
    // Fills the list as far as it goes and returns how many were found. Pass the layers you will keep, or the list may
    // be full before they come.
    static int OverlapSphere(Vector3 center, float radius, std::span<Collider*> found,
                             std::uint32_t layers = Layers::All, Triggers triggers = Triggers::Hit);

    // One step of Time::Step: moves of bodies, then the contacts: first those that end, then new ones, then all that
    // stay.
    static void Simulate();
};

}
