#pragma once

#include <algorithm>
#include <string_view>

#include "engine/core/Vector.h"

namespace Engine {

// An upright rectangle: its lower left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static Rect Between(Vector2 low, Vector2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Low() const { return {x, y}; }
    Vector2 High() const { return {x + width, y + height}; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Center() const { return {x + width * 0.5f, y + height * 0.5f}; }
    // 0, 0 is the lower left corner, 1, 1 the upper right one.
    Vector2 At(Vector2 fraction) const { return {x + width * fraction.x, y + height * fraction.y}; }

    bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x <= Right() && p.y <= Top(); }
    bool Overlaps(const Rect& o) const { return x < o.Right() && o.x < Right() && y < o.Top() && o.y < Top(); }
    // Width and height are 0 or less where the two don't meet.
    Rect CutBy(const Rect& o) const {
        return Between({std::max(x, o.x), std::max(y, o.y)}, {std::min(Right(), o.Right()), std::min(Top(), o.Top())});
    }
    bool operator==(const Rect&) const = default;
    BOOST_DESCRIBE_CLASS(Rect, (), (x, y, width, height), (), ())
};

// Distances inwards from the four edges; negative ones reach beyond them. As text: "left top right bottom", or one
// number for all four.
struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;

    static Insets All(float distance) { return {distance, distance, distance, distance}; }
    Rect Inside(const Rect& r) const {
        return {r.x + left, r.y + bottom, r.width - left - right, r.height - top - bottom};
    }
    Rect Around(const Rect& r) const {
        return {r.x - left, r.y - bottom, r.width + left + right, r.height + top + bottom};
    }
    bool operator==(const Insets&) const = default;
};
bool ParseText(std::string_view text, Insets& value);

}
