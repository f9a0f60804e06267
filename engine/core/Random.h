#pragma once

#include <cstdint>
#include <functional>

#include "engine/core/Rotation.h"

namespace Engine {

// The one source of chance. Every call draws in a fixed order, so a seed or a script fixes everything that follows.
class Random {
public:
    static int Range(int low, int high);          // low up to but without high; low when the range is empty
    static int Between(int lowest, int highest);  // both ends included; lowest when they are the wrong way round
    static float Range(float low, float high);    // both ends included
    static float Value();                         // 0 to 1, both ends included
    static Vector3 OnUnitSphere();
    static Vector3 InsideUnitSphere();
    static Vector2 InsideUnitCircle();

    static void Seed(std::uint64_t seed);
    // Answers every draw with a number from 0 to 1 instead of the generator; nothing ends that. For tests.
    static void SetSource(std::function<double()> source);
};

}
