/*
 * Puts the sprite with a given number on the image of the same object.
 */
#include "game/interface/cards/ImageSwitcher.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ImageSwitcher)

void ImageSwitcher::SetIndex(int index) {
    // With an empty list the upper bound of clamp would be -1, below the lower one, which is
    // undefined.
    if (sprites.empty()) return;
    currentIndex = std::clamp(index, 0, Count() - 1);
    if (auto* image = GetComponent<Image>()) image->SetSprite(sprites[static_cast<std::size_t>(currentIndex)].Get());
}

void ImageSwitcher::SetSprites(std::vector<Ref<Sprite>> newSprites) {
    sprites = std::move(newSprites);
    currentIndex = -1;
}

}
