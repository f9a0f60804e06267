/*
 * Converts colours between hex text, display values and amounts of light, and reads gradients and
 * curves at a given time. Both look for the first key that isn't before the time, so keys must be
 * in rising order.
 */
#include "engine/core/Color.h"

#include <charconv>

namespace Engine {

const Color Color::White{1, 1, 1, 1};
const Color Color::Black{0, 0, 0, 1};
const Color Color::Clear{0, 0, 0, 0};

bool Color::TryParse(std::string_view text, Color& color) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return false;
    unsigned value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    // Parsing stops at the first character that is no hex digit, so the end has to be checked:
    // "12345G" fails here.
    if (error != std::errc() || end != text.data() + text.size()) return false;
    // Six digits get a full alpha, so both lengths are taken apart alike: FF8000 becomes FF8000FF,
    // which is 1, 0.502, 0, 1.
    if (text.size() == 6) value = value << 8 | 0xFF;
    color = {static_cast<float>(value >> 24) / 255, static_cast<float>(value >> 16 & 0xFF) / 255,
             static_cast<float>(value >> 8 & 0xFF) / 255, static_cast<float>(value & 0xFF) / 255};
    return true;
}

// A text that is no colour gives opaque white, since TryParse leaves the default untouched.
Color Color::Hex(std::string_view text) {
    Color color;
    TryParse(text, color);
    return color;
}

// The sRGB curve, straight near black: a shown 0.5 is about 0.214 of the light. Alpha is left out,
// and FromLinear sets it to 1.
Vector3 Color::ToLinear() const {
    auto linear = [](float shown) {
        return shown <= 0.04045f ? shown / 12.92f : std::pow((shown + 0.055f) / 1.055f, 2.4f);
    };
    return {linear(r), linear(g), linear(b)};
}

Color Color::FromLinear(Vector3 light) {
    auto shown = [](float value) {
        value = Clamp01(value);
        return value <= 0.0031308f ? value * 12.92f : 1.055f * std::pow(value, 1 / 2.4f) - 0.055f;
    };
    return {shown(light.x), shown(light.y), shown(light.z)};
}

Color Lerp(Color from, Color to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

Color Gradient::At(float time) const {
    if (keys.empty()) return Color::White;
    for (std::size_t i = 0; i < keys.size(); ++i)
        if (time <= keys[i].time)
            return i == 0 ? keys[0].color
                          : Lerp(keys[i - 1].color, keys[i].color, InverseLerp(keys[i - 1].time, keys[i].time, time));
    return keys.back().color;
}

Curve Curve::Line(float startTime, float startValue, float endTime, float endValue) {
    // Two keys at one time would divide by zero.
    float slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
    return {{{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}}};
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    for (std::size_t i = 1; i < keys.size(); ++i) {
        const Key &a = keys[i - 1], &b = keys[i];
        if (time > b.time) continue;
        // The time is after a and not after b, so length is above zero even when keys share a
        // time. The tangents are values per unit of time, hence the factor length. Line(0, 0, 2,
        // 1) has slope 0.5; at 0.5, t is 0.25 and the terms 0.140625 + 0.15625 - 0.046875 give
        // 0.25, right on the line.
        float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
               (t3 - t2) * length * b.in;
    }
    return keys.back().value;
}

}
