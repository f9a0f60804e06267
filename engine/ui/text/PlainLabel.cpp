/*
 * Presets a label with a fixed font and tags left as text.
 */
#include "engine/ui/text/PlainLabel.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"

namespace Engine {

ENGINE_COMPONENT(PlainLabel)

PlainLabel::PlainLabel() {
    font = Resources::Load<Font>("Arial.ttf");
    readsTags = false;
}

}
