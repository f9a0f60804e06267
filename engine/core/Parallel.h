#pragma once

#include <algorithm>
#include <atomic>
#include <cstddef>
#include <thread>
#include <vector>

namespace Engine {

// Set on a thread that works while the game goes on: it then does all by itself and leaves the other processors alone.
inline thread_local bool worksAlone = false;

// Runs operation(0) to operation(count - 1) on all processors and comes back when they are done. They must not touch
// each other's data, nor objects and references, which belong to the main thread.
template <class Operation>
void ParallelFor(std::size_t count, const Operation& operation) {
    constexpr std::size_t Together = 16;
    std::atomic<std::size_t> next = 0;
    auto work = [&] {
        for (std::size_t start; (start = next.fetch_add(Together)) < count;)
            for (std::size_t i = start; i < std::min(start + Together, count); ++i) operation(i);
    };
    std::vector<std::jthread> helpers;
    std::size_t wanted =
        worksAlone ? 1 : std::min<std::size_t>(std::thread::hardware_concurrency(), count / Together + 1);
    for (std::size_t i = 1; i < wanted; ++i) helpers.emplace_back(work);
    work();
}

}
