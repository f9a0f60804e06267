#pragma once

#include <string>
#include <vector>

#include "engine/core/Rect.h"
#include "engine/scene/Asset.h"
#include "engine/ui/UiMesh.h"

namespace Engine {

// A picture for the interface: content/sprites/<name>.png, with its entry in content/sprites/sprites.json:
//
//     {"file": "panel.png", "size": [256, 272], "ppu": 2, "slice": [56, 56, 56, 68], "over": [0, 0, 0, 12]}
//
// "size" in pixels, "ppu" pixels a unit; the rest in units: "slice" the borders that keep their size when it is
// stretched, "over" how far it reaches beyond the rect that shows it; both left, top, right, bottom. "tile" repeats it
// along "x", "y" or "xy". "advance" is the way to the next sign in a text. Nothing is seen through a "solid" one.
class Sprite final : public Asset {
public:
    struct Entry {
        std::string file;
        std::vector<float> size{0, 0};
        float ppu = 1;
        std::vector<float> slice{0, 0, 0, 0}, over{0, 0, 0, 0};
        std::string tile;
        float advance = 0;
        bool solid = false;
        BOOST_DESCRIBE_CLASS(Entry, (), (file, size, ppu, slice, over, tile, advance, solid), (), ())
    };
    explicit Sprite(const Entry& entry);

    Vector2 PixelSize() const { return pixelSize; }
    // In units, without what reaches beyond the rect.
    Vector2 Size() const {
        return overhang.Inside({0, 0, pixelSize.x / pixelsPerUnit, pixelSize.y / pixelsPerUnit}).Size();
    }
    float PixelsPerUnit() const { return pixelsPerUnit; }
    const Insets& Borders() const { return borders; }
    bool IsSliced() const { return borders != Insets{}; }
    const Insets& Overhang() const { return overhang; }
    bool TilesAcross() const { return tilesAcross; }
    bool TilesUp() const { return tilesUp; }
    float Advance() const { return advance; }
    bool IsSolid() const { return isSolid; }

    // Where its pixels are when it is drawn. Ask only to show it.
    Texture* Page();
    const TextureArea& Area();
    bool WasShown() const { return wasShown; }

    // For SpritePages: a place without being shown yet.
    void TakePlace();
    void LosePlace();

private:
    Vector2 pixelSize;
    float pixelsPerUnit;
    Insets borders, overhang;
    bool tilesAcross, tilesUp;
    float advance;
    bool isSolid;
    bool wasShown = false;
    Texture* page = nullptr;
    TextureArea area;
};

}
