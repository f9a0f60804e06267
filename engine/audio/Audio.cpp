#include "engine/audio/Audio.h"

namespace Engine {

void Audio::Start() {}
void Audio::Stop() {}

}
