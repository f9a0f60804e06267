#pragma once

#include <algorithm>
#include <atomic>
#include <cstddef>
#include <thread>
#include <vector>

namespace Engine {

// Set on a thread that works while the game goes on. It leaves the other processors alone until somebody waits for it,
// who then sets this to true.
inline thread_local const std::atomic<bool>* isAwaited = nullptr;

// Runs operation(0) to operation(count - 1) on all processors and comes back when they are done. They must not touch
// each other's data, nor objects and references, which belong to the main thread.
template <class Operation>
void ParallelFor(std::size_t count, const Operation& operation) {
    constexpr std::size_t Together = 16;
    std::atomic<std::size_t> next = 0;
    auto workOnSome = [&] {
        std::size_t start = next.fetch_add(Together);
        for (std::size_t i = start; i < std::min(start + Together, count); ++i) operation(i);
        return start < count;
    };
    std::vector<std::jthread> helpers;
    std::size_t wanted = std::min<std::size_t>(std::thread::hardware_concurrency(), count / Together + 1);
    do {
        if (helpers.empty() && (!isAwaited || *isAwaited))
            for (std::size_t i = 1; i < wanted; ++i)
                helpers.emplace_back([&] {
                    while (workOnSome()) {
                    }
                });
    } while (workOnSome());
}

}
