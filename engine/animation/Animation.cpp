#include "engine/animation/Animation.h"

namespace Engine {

void Animation::WritePoses() {}
void Animation::BendHands() {}

}
