#include "engine/audio/Limiter.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float Ceiling = 0.97f;
constexpr float RisePerBlock = 0.005f;  // from silence to full in 0.3 s

float GainFor(float peak) { return peak > Ceiling ? Ceiling / peak : 1; }

}

void Limiter::Apply(float* samples, std::size_t count) {
    for (std::size_t i = 0; i < count; ++i) {
        float part = static_cast<float>(place % BlockLength) / BlockLength;
        float outgoing = waiting[place] * std::lerp(gain, nextGain, part);
        waiting[place] = samples[i];
        peak = std::max(peak, std::abs(samples[i]));
        samples[i] = outgoing;
        place = (place + 1) % waiting.size();
        if (place % BlockLength == 0) BeginBlock();
    }
}

// The block that goes out next is the one before the last. The gain it ends with suits its successor already.
void Limiter::BeginBlock() {
    gain = nextGain;
    nextGain = std::min({GainFor(lastPeak), GainFor(peak), gain + RisePerBlock});
    lastPeak = peak;
    peak = 0;
}

}
