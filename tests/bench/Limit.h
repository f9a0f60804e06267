#pragma once

#include <benchmark/benchmark.h>

// A benchmark says what it may cost, and ./bench prints the limit beside the median:
//
//     void LoadLobby(benchmark::State& state) {
//         for (auto _ : state) ...
//         SetLimit(state, 250);
//     }
//     BENCHMARK(LoadLobby)->Unit(benchmark::kMillisecond);
inline void SetLimit(benchmark::State& state, double milliseconds) { state.counters["limit_ms"] = milliseconds; }
