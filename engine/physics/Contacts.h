#pragma once

namespace Engine {

class Collider;
class Component;

// Finds which colliders touch and tells the components beside them.
class Contacts {
public:
    static void Deliver();

private:
    struct Pair;
    static void Tell(const Pair& pair, const char* name, void (Component::*reaction)(Collider&));
};

}
