/*
 * Holds pairs of values as small plain types that can be drawn from, blended, clamped and
 * calculated with. Arithmetic works on each member by itself, not on the range as a whole.
 * Whole-number pairs go through DuoFloat where a fraction comes in and are then made whole again.
 * The described members and the ParseText overloads connect the pairs with authored data.
 */
#pragma once

#include <fmt/format.h>

#include <boost/describe/class.hpp>
#include <string>

#include "engine/core/Fields.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"

namespace Tolvane {

using namespace Engine;

// Authored ranges: a lower and an upper value with a random pick between them, both ends included.

struct DuoFloat {
    float firstValue = 0, secondValue = 0;

    float Random() const { return Random::Range(firstValue, secondValue); }
    // Engine:: is needed because the plain name would find the members called Lerp; the same goes
    // for Clamp below.
    float Lerp(float t) const { return Engine::Lerp(firstValue, secondValue, t); }
    float Clamp(float value) const { return Engine::Clamp(value, firstValue, secondValue); }
    float Max() const { return firstValue > secondValue ? firstValue : secondValue; }
    // The value that lies in one range where the given one lies in another; beyond the ends it goes on.
    static float Remap(float value, DuoFloat from, DuoFloat to) {
        // The ends of from must differ, as their distance is the divisor. From (10, 20) to (0,
        // 100), 15 gives a part of 0.5 and so 50, while 25 gives 150.
        float part = (value - from.firstValue) / (from.secondValue - from.firstValue);
        return to.firstValue + part * (to.secondValue - to.firstValue);
    }
    // Here t is held between 0 and 1, so 1.5 gives b.
    static DuoFloat Lerp(DuoFloat a, DuoFloat b, float t) { return a + (b - a) * Clamp01(t); }
    static DuoFloat XZ(const Vector3& vector) { return {vector.x, vector.z}; }

    // The ends are not swapped: (1, 3) becomes (-1, -3), whose first value is the greater one.
    DuoFloat operator-() const { return {-firstValue, -secondValue}; }
    DuoFloat operator+(DuoFloat b) const { return {firstValue + b.firstValue, secondValue + b.secondValue}; }
    DuoFloat operator-(DuoFloat b) const { return {firstValue - b.firstValue, secondValue - b.secondValue}; }
    DuoFloat operator*(DuoFloat b) const { return {firstValue * b.firstValue, secondValue * b.secondValue}; }
    DuoFloat operator/(DuoFloat b) const { return {firstValue / b.firstValue, secondValue / b.secondValue}; }
    DuoFloat operator*(float factor) const { return {firstValue * factor, secondValue * factor}; }
    DuoFloat operator/(float divisor) const { return {firstValue / divisor, secondValue / divisor}; }
    bool operator==(const DuoFloat&) const = default;
    BOOST_DESCRIBE_CLASS(DuoFloat, (), (firstValue, secondValue), (), ())
};

struct DuoInt {
    int firstValue = 0, secondValue = 0;

    int Random() const { return Random::Between(firstValue, secondValue); }
    int Lerp(float t) const { return Numbers::ToInteger(ToDuoFloat().Lerp(t)); }
    // Expects the lower value first. With (10, 0) a 5 would become 10 and a 12 would become 0.
    int Clamp(int value) const { return value < firstValue ? firstValue : value > secondValue ? secondValue : value; }
    // What is no whole number is cut off towards zero.
    DuoInt operator*(DuoInt b) const { return {firstValue * b.firstValue, secondValue * b.secondValue}; }
    // Whole-number division: (7, -7) by (2, 2) gives (3, -3). Neither value of b may be zero.
    DuoInt operator/(DuoInt b) const { return {firstValue / b.firstValue, secondValue / b.secondValue}; }
    // (3, 5) times 1.5 is (4.5, 7.5) and is cut to (4, 7).
    DuoInt operator*(float factor) const { return Cut(ToDuoFloat() * factor); }
    DuoInt operator/(float divisor) const { return Cut(ToDuoFloat() / divisor); }
    static DuoInt Cut(DuoFloat pair) { return {static_cast<int>(pair.firstValue), static_cast<int>(pair.secondValue)}; }
    DuoFloat ToDuoFloat() const { return {static_cast<float>(firstValue), static_cast<float>(secondValue)}; }
    std::string ToString() const { return fmt::format("({}, {})", firstValue, secondValue); }
    bool operator==(const DuoInt&) const = default;
    BOOST_DESCRIBE_CLASS(DuoInt, (), (firstValue, secondValue), (), ())
};

struct DuoDouble {
    double firstValue = 0, secondValue = 0;

    // As exact as a float.
    double Random() const { return Random::Range(static_cast<float>(firstValue), static_cast<float>(secondValue)); }
    BOOST_DESCRIBE_CLASS(DuoDouble, (), (firstValue, secondValue), (), ())
};

// One random number serves the three axes, so picks lie on the line between the ends and not
// anywhere in the box they span.
struct DuoVector3 {
    Vector3 firstValue, secondValue;

    // A point on the way from one to the other.
    Vector3 Random() const { return Engine::Lerp(firstValue, secondValue, Random::Value()); }
    BOOST_DESCRIBE_CLASS(DuoVector3, (), (firstValue, secondValue), (), ())
};

struct DuoColor {
    Color firstValue, secondValue;

    // A colour on the way from one to the other.
    Color RandomBetween() const { return Engine::Lerp(firstValue, secondValue, Random::Value()); }
    BOOST_DESCRIBE_CLASS(DuoColor, (), (firstValue, secondValue), (), ())
};

// In templates: recoil="0.1 0.3".
inline bool ParseText(std::string_view text, DuoFloat& value) {
    Vector2 pair;
    // Read through the Vector2 overload; on failure value stays as it was.
    if (!ParseText(text, pair)) return false;
    value = {pair.x, pair.y};
    return true;
}
inline bool ParseText(std::string_view text, DuoInt& value) {
    Vector2 pair;
    if (!ParseText(text, pair)) return false;
    // Fractions are cut off, so "1.9 3.2" is read as (1, 3).
    value = {static_cast<int>(pair.x), static_cast<int>(pair.y)};
    return true;
}

}
