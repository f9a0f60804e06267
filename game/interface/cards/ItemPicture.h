#pragma once

#include <string_view>

#include "engine/scene/Resources.h"
#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// Pictures that tables name by their path. Without one the image is hidden.
class ItemPicture {
public:
    static void Show(Image& image, std::string_view path) {
        auto* sprite = path.empty() ? nullptr : Resources::Load<Sprite>(path);
        image.SetSprite(sprite);
        image.SetEnabled(sprite);
    }
};

}
