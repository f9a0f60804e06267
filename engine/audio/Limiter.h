#pragma once

#include <array>
#include <cstddef>

namespace Engine {

// Keeps the sum of many sounds within full scale: turns it down just before it would be too loud and slowly up again.
// What is quiet enough passes unchanged. All of it comes 3 ms later.
class Limiter {
public:
    // Stereo, left and right in turn.
    void Apply(float* samples, std::size_t count);

private:
    static constexpr std::size_t BlockLength = 128;

    void BeginBlock();

    std::array<float, 2 * BlockLength> waiting{};
    std::size_t place = 0;
    float peak = 0, lastPeak = 0;  // of the block that is coming in and the one before it
    float gain = 1, nextGain = 1;  // at the ends of the block that is going out
};

}
