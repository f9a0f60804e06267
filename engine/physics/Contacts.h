#pragma once

namespace Engine {

// Finds which colliders touch and tells their components.
class Contacts {
public:
    static void Deliver();
};

}
