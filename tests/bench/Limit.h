#pragma once

#include <benchmark/benchmark.h>

#include <ctime>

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

// What this thread has worked, whatever else the machine does.
inline double WorkedSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}
