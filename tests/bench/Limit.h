#pragma once

#include <benchmark/benchmark.h>

// A benchmark says what it may cost, and ./bench prints the limit beside the best run:
//
//     void LoadLobby(benchmark::State& state) {
//         for (auto _ : state) ...
//         SetLimit(state, 250);
//     }
//     BENCHMARK(LoadLobby)->Unit(benchmark::kMillisecond);
inline void SetLimit(benchmark::State& state, double milliseconds) { state.counters["limit"] = milliseconds; }

// For those that count memory instead of time.
inline void SetMegabytes(benchmark::State& state, double used, double limit) {
    state.counters["megabytes"] = used;
    state.counters["limit"] = limit;
}
