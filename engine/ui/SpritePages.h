#pragma once

#include "engine/ui/Sprite.h"

namespace Engine {

// The textures that hold the sprites; small ones share pages, so that many are drawn in one go. A sprite gets its place
// when it is first shown, which needs only its size. Its file is read before the picture that shows it is drawn, or
// ahead of that in the background, so that a page opens without a hitch.
class SpritePages {
public:
    struct Place {
        Texture* page;
        TextureArea area;
    };
    static Place Add(Sprite& sprite);

    // Will probably be shown: its file is read when there is nothing more urgent to do.
    static void Expect(Sprite& sprite);

    // Before drawing: everything that is shown has its pixels afterwards.
    static void Prepare();
};

}
