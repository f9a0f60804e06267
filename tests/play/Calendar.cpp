#include <gtest/gtest.h>

#include "engine/core/Time.h"

namespace {

using namespace Engine;

// The calendar goes on with the game. On a busy machine, where a minute of play takes two, no parcel is ready early.
class Calendar : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Clock::SetSource(nullptr);
        now = Clock::UtcTicks();
        Clock::SetSource([this] {
            double played = Time::PreciseUnscaledNow();
            if (played < counted) counted = 0;  // the game was started again
            now += static_cast<std::int64_t>((played - counted) * Clock::TicksPerSecond);
            counted = played;
            return now;
        });
    }

    std::int64_t now = 0;
    double counted = 0;
};

const bool isAppended = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new Calendar);
    return true;
}();

}
