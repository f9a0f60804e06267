#pragma once

#include <cstdint>
#include <vector>

#include "engine/ui/text/Outline.h"

namespace Engine {

// A small picture of a letter that can be drawn sharp at any size, with outlines of any width: every pixel says how far
// it is from the letter's edge.
struct DistanceField {
    static constexpr float PixelsPerSize = 64;
    static constexpr int Reach = 10;  // pixels: half on the edge, nothing this far outside, the highest value inside

    // Corners keep their edge in outlines, but acute ones are cut off at this many times the outline's width.
    static constexpr float LongestCorner = 1.5f;
    static constexpr int Margin = 12;  // pixels around the letter

    static DistanceField Around(const Outline& outline);

    int left = 0, bottom = 0;  // pixels from the letter's origin
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;  // the first row is the upper one; empty until it is drawn

    // May run on any thread.
    void Draw(Outline outline);
};

}
