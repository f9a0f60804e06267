#pragma once

#include <cstdint>
#include <functional>

namespace Engine {

// The clocks of the game. They stand still within a frame; inside a physics step the scaled ones show that step.
class Time {
public:
    static float Now();                   // scaled seconds since start-up: stands still in a pause
    static float UnscaledNow();           // real seconds since start-up, time in the background included
    static float Delta();                 // scaled length of this frame (or step), at most 0.1
    static float UnscaledDelta();         // real length of this frame, without time in the background
    static float SinceSceneLoaded();      // scaled
    static std::int64_t Frame();          // number of this frame
    static constexpr float Step = 0.02f;  // length of a physics step
    // What was tried out at the usual pace of a screen is as strong or as fast at every other one.
    static constexpr float UsualFrame = 1 / 60.0f;

    static float Scale();
    static void SetScale(float scale);  // 1 normal, 0 pause

    // The same clocks in full precision, for waits.
    static double PreciseNow();
    static double PreciseUnscaledNow();

private:
    friend class Application;
    friend class Scenes;
    static void BeginFrame(double realSeconds, double backgroundSeconds);
    static int DueSteps();  // physics steps of this frame, 0 to 5
    static void BeginStep();
    static void EndSteps();
    static void MarkSceneLoaded();
    static void Reset();
};

// Calendar time. Tests replace its source.
class Clock {
public:
    static std::int64_t UtcTicks();  // 100 ns since the start of year 1
    static std::int64_t UnixSeconds();
    static int UtcDay();  // as 20261222
    static int LocalDay();
    static int DayOf(std::int64_t unixSeconds);  // UTC day as 20261222

    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksAtUnixEpoch = 621'355'968'000'000'000;

    // Gives the ticks of the present moment; nothing returns to the device's clock.
    static void SetSource(std::function<std::int64_t()> utcTicks);
};

}
