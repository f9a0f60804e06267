#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Vector.h"

namespace Engine {

// Display values (sRGB), 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static const Color White, Black, Clear;
    // "#RRGGBB" or "#RRGGBBAA", the mark is optional. False when the text is no colour.
    static bool TryParse(std::string_view text, Color& color);
    static Color Hex(std::string_view text);

    // Amounts of light, for sums: twice the value is twice as bright.
    Vector3 ToLinear() const;
    static Color FromLinear(Vector3 light);

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    bool operator==(const Color&) const = default;
};

Color Lerp(Color from, Color to, float t);

// A colour that changes over a time from 0 to 1; keys in order.
struct Gradient {
    struct Key {
        float time = 0;
        Color color;
        BOOST_DESCRIBE_CLASS(Key, (), (time, color), (), ())
    };
    std::vector<Key> keys;

    Color At(float time) const;
    BOOST_DESCRIBE_CLASS(Gradient, (), (keys), (), ())
};

// A curve through keys with tangents; flat before the first and after the last.
struct Curve {
    struct Key {
        float time = 0, value = 0, in = 0, out = 0;
        BOOST_DESCRIBE_CLASS(Key, (), (time, value, in, out), (), ())
    };
    std::vector<Key> keys;

    static Curve Line(float startTime, float startValue, float endTime, float endValue);
    float At(float time) const;
    BOOST_DESCRIBE_CLASS(Curve, (), (keys), (), ())
};

}
