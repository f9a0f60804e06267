#include "engine/ui/Interface.h"

namespace Engine {

void Interface::DeliverPointerEvents() {}
void Interface::UpdateLayout() {}

}
