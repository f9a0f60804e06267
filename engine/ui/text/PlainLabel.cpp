#include "engine/ui/text/PlainLabel.h"

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(PlainLabel)

PlainLabel::PlainLabel() {
    readsTags = false;
}

}
