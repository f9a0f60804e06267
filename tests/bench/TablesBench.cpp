#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"
#include "tests/game/AllTables.h"

namespace Tolvane {

namespace {

void AllTables(benchmark::State& state) {
    Engine::EmptyEngine engine;
    Engine::LogCapture missingTables;
    for (auto _ : state) {
        state.PauseTiming();
        Engine::Resources::SetFolder("elsewhere");
        ReadAllTables();
        Engine::Resources::SetFolder("content");
        state.ResumeTiming();
        ReadAllTables();
    }
    SetLimit(state, 30);
}
BENCHMARK(AllTables)->Name("tables/read_all")->Unit(benchmark::kMillisecond);

}

}
