/*
 * Holds only the listener's component entry; it has no behaviour of its own.
 */
#include "engine/audio/AudioListener.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(AudioListener)

}
