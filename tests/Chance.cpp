// Part of every test program that plays with the engine's chance. Each test has its own, whichever tests ran before it
// and however many run side by side: what passes here passes on the next machine. CHANCE=2 ./test tries another one.

#include <gtest/gtest.h>

#include <cstdlib>
#include <functional>
#include <string>

#include "engine/core/Random.h"

namespace {

class Chance : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        const char* wanted = std::getenv("CHANCE");
        Engine::Random::Seed(
            std::hash<std::string>()(std::string(test.test_suite_name()) + test.name() + (wanted ? wanted : "")));
    }
};

const bool isAppended = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new Chance);
    return true;
}();

}
