#include "engine/navigation/Navigation.h"

namespace Engine {

void Navigation::MoveAgents() {}

}
