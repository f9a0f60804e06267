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
    static Place FindPlace(Sprite& sprite);

    // Will probably be shown: its file is read when there is nothing more urgent to do. At first that holds for all.
    static void Expect(Sprite& sprite);
    static void ExpectAll();
    static void Add(Sprite& sprite);  // a new one

    // Takes back all places and what was expected. Whatever is shown afterwards gets a new place, best behind a black
    // screen, and what isn't shown any more takes no memory.
    static void Clear();
    static int Edition();  // another one since the last time

    // Before drawing: everything that is shown has its pixels afterwards.
    static void Prepare();
};

}
