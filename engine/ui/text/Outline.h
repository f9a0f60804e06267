#pragma once

#include <vector>

#include "engine/core/Rect.h"

namespace Engine {

// The shape of a letter: rings of straight lines, in parts of the font size, y up. What they run around is inside, and
// rings that run the other way cut holes.
class Outline {
public:
    void MoveTo(Vector2 point);
    void LineTo(Vector2 point);
    void CurveTo(Vector2 control, Vector2 point);
    void CurveTo(Vector2 firstControl, Vector2 secondControl, Vector2 point);
    void Close();
    // Strokes that overlap become one ring, without the lines inside.
    void Unite();

    // The corners of each ring, none twice in a row.
    const std::vector<std::vector<Vector2>>& Rings() const { return rings; }
    bool IsEmpty() const { return rings.empty(); }
    Rect Bounds() const;
    float Length() const;  // of all rings

private:
    template <class Curve>
    void Follow(float bend, Curve curve);

    std::vector<std::vector<Vector2>> rings;
};

}
