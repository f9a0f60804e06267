#include "engine/physics/Physics.h"

namespace Engine {

void Physics::Simulate() {}

}
