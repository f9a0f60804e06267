/*
 * Times a fresh reading of the game's tables. Before each timed pass an untimed one reads from
 * another folder, so that the timed one has to change back.
 */
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"
#include "tests/game/AllTables.h"

namespace Tolvane {

using namespace Engine;

namespace {

void AllTables(benchmark::State& state) {
    EmptyEngine engine;
    LogCapture missingTables;
    for (auto _ : state) {
        state.PauseTiming();
        Resources::SetFolder("elsewhere");
        ReadAllTables();
        Resources::SetFolder("content");
        state.ResumeTiming();
        ReadAllTables();
    }
    SetLimit(state, 30);
}
BENCHMARK(AllTables)->Name("tables/read_all")->Unit(benchmark::kMillisecond);

}

}
