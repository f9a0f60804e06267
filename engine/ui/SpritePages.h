#pragma once

#include "engine/ui/Sprite.h"

namespace Engine {

// The textures that hold the sprites. A sprite gets its place when it is first shown, which needs only its size; its
// file is read before the picture that shows it is drawn, on several threads at once.
class SpritePages {
public:
    struct Place {
        Texture* page;
        TextureArea area;
    };
    static Place Add(const Sprite& sprite);

    // Brings the pixels of every sprite that was added since onto its page.
    static void ReadFiles();
};

}
