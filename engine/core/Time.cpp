/*
 * Keeps the game's clocks and the calendar. BeginFrame moves real and scaled time on; DueSteps
 * then tells how many physics steps fit into the scaled time that physics lags behind. Between
 * BeginStep and EndSteps the scaled getters show the step instead of the frame. The calendar is
 * separate and reads the system clock or a source put in its place.
 */
#include "engine/core/Time.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/core/Standstill.h"

namespace Engine {

namespace {

constexpr double LongestScaledFrame = 0.1;
constexpr int MostStepsPerFrame = 5;

struct Clocks {
    double now = 0, unscaledNow = 0, delta = 0, unscaledDelta = 0;
    double stepped = 0;  // how far physics has come
    double sceneLoaded = 0;
    std::int64_t frame = 0;
    float scale = 1;
    bool inStep = false;
};
Clocks clocks;
// Counted, so that overlapping standstills end with the last one; a scale set meanwhile takes
// effect then.
int standstills = 0;
std::function<std::int64_t()> tickSource;

// std::tm counts years from 1900 and months from 0: 126, 11 and 22 give 20261222.
int DayNumber(const std::tm& date) { return (date.tm_year + 1900) * 10000 + (date.tm_mon + 1) * 100 + date.tm_mday; }

}

double Time::PreciseNow() { return clocks.inStep ? clocks.stepped : clocks.now; }
double Time::PreciseUnscaledNow() { return clocks.unscaledNow; }
float Time::Now() { return static_cast<float>(PreciseNow()); }
float Time::UnscaledNow() { return static_cast<float>(clocks.unscaledNow); }
float Time::Delta() { return clocks.inStep ? Step : static_cast<float>(clocks.delta); }
float Time::UnscaledDelta() { return static_cast<float>(clocks.unscaledDelta); }
float Time::SinceSceneLoaded() { return static_cast<float>(PreciseNow() - clocks.sceneLoaded); }
std::int64_t Time::Frame() { return clocks.frame; }
float Time::Scale() { return standstills > 0 ? 0 : clocks.scale; }
void Time::SetScale(float scale) { clocks.scale = std::max(scale, 0.0f); }

void Time::BeginFrame(double realSeconds, double backgroundSeconds) {
    ++clocks.frame;
    clocks.unscaledDelta = realSeconds;
    clocks.unscaledNow += realSeconds + backgroundSeconds;
    // The cap comes before the scale: a frame of 0.5 seconds at half speed counts 0.05.
    clocks.delta = std::min(realSeconds, LongestScaledFrame) * Time::Scale();
    clocks.now += clocks.delta;
}

int Time::DueSteps() {
    // A lag of 0.05 seconds gives 2 steps, and 0.01 stays for later frames. The small addend saves
    // a step that rounding puts just under a whole number.
    int steps = static_cast<int>((clocks.now - clocks.stepped) / Step + 1e-6);
    if (steps > MostStepsPerFrame) {
        // What goes beyond five steps is dropped for good: a lag of 0.2 seconds becomes 0.1.
        clocks.stepped = clocks.now - MostStepsPerFrame * static_cast<double>(Step);
        steps = MostStepsPerFrame;
    }
    return steps;
}

void Time::BeginStep() {
    clocks.inStep = true;
    clocks.stepped += Step;
}

void Time::EndSteps() { clocks.inStep = false; }
void Time::MarkSceneLoaded() { clocks.sceneLoaded = PreciseNow(); }
// Standstills that are held and the calendar's source stay, as they live outside the clocks.
void Time::Reset() { clocks = {}; }

Standstill::Standstill() { ++standstills; }
Standstill::~Standstill() { --standstills; }

std::int64_t Clock::UtcTicks() {
    if (tickSource) return tickSource();
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100 + TicksAtUnixEpoch;
}

std::int64_t Clock::UnixSeconds() { return (UtcTicks() - TicksAtUnixEpoch) / TicksPerSecond; }
int Clock::UtcDay() { return DayOf(UnixSeconds()); }

int Clock::LocalDay() {
    std::time_t seconds = UnixSeconds();
    std::tm date{};
    localtime_r(&seconds, &date);
    return DayNumber(date);
}

int Clock::DayOf(std::int64_t unixSeconds) {
    std::time_t seconds = unixSeconds;
    std::tm date{};
    gmtime_r(&seconds, &date);
    return DayNumber(date);
}

void Clock::SetSource(std::function<std::int64_t()> utcTicks) { tickSource = std::move(utcTicks); }

}
