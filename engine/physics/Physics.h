#pragma once

namespace Engine {

// The physical world. Colliders and bodies put themselves into it; the frame drives it.
class Physics {
public:
    // One step of Time::Step: kinematic moves, simulation, then the contacts.
    static void Simulate();
};

}
