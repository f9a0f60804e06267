#pragma once

#include <vector>

#include "engine/ui/UiMesh.h"

namespace Engine {

class Sprite;

// The pieces an image consists of, and the parts that its fill leaves of them.
class ImageShape {
public:
    explicit ImageShape(const Rect& place) : place(place) {}

    void AddWhole(const TextureArea& source);
    void AddSlices(Sprite& sprite);  // corners keep their size, edges and middle stretch
    // In the sprite's own size, from the upper left corner or as far from it as the shift says.
    void AddTiles(Sprite& sprite, Vector2 shift);

    // Leaves what lies inside the window.
    void CutByRect(const Rect& window);

    void Write(UiMesh& mesh, const Color& color) const;
    // Leaves a part of a turn, 0 to 1, about the middle of the rect from the top on.
    void WriteTurn(UiMesh& mesh, const Color& color, const Rect& rect, float turn, bool isClockwise) const;

private:
    struct Piece {
        Rect place;
        TextureArea source;
    };
    Rect place;
    std::vector<Piece> pieces;
};

}
