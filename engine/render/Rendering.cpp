#include "engine/render/Rendering.h"

namespace Engine {

void Rendering::Start() {}
void Rendering::UpdateParticles() {}
void Rendering::DrawFrame() {}
void Rendering::Stop() {}

}
