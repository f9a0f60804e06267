#include "game/interface/cards/ImageSwitcher.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ImageSwitcher)

void ImageSwitcher::SetIndex(int index) {
    auto* image = GetComponent<Image>();
    if (image && !sprites.empty()) image->SetSprite(sprites[std::clamp(index, 0, Count() - 1)].Get());
}

}
