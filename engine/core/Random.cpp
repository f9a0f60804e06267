#include "engine/core/Random.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace Engine {

namespace {

std::mt19937_64 generator{std::random_device{}()};
std::function<double()> scripted;

// 0 up to but without 1.
double Draw() {
    if (scripted) return scripted();
    return static_cast<double>(generator() >> 11) * 0x1.0p-53;
}

}

int Random::Range(int low, int high) { return high > low ? Between(low, high - 1) : low; }

int Random::Between(int lowest, int highest) {
    if (highest < lowest) return lowest;
    auto width = static_cast<std::int64_t>(highest) - lowest + 1;
    auto step = std::min(static_cast<std::int64_t>(Draw() * static_cast<double>(width)), width - 1);
    return static_cast<int>(lowest + step);
}

float Random::Value() { return static_cast<float>(Draw()); }
float Random::Range(float low, float high) { return low + (high - low) * Value(); }

Vector3 Random::OnUnitSphere() {
    float height = Range(-1.0f, 1.0f), angle = Value() * 2 * Pi;
    float radius = std::sqrt(std::max(0.0f, 1 - height * height));
    return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

Vector3 Random::InsideUnitSphere() {
    Vector3 direction = OnUnitSphere();
    return direction * std::cbrt(Value());
}

Vector2 Random::InsideUnitCircle() {
    float angle = Value() * 2 * Pi, radius = std::sqrt(Value());
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

void Random::Seed(std::uint64_t seed) { generator.seed(seed); }
void Random::SetSource(std::function<double()> source) { scripted = std::move(source); }

}
