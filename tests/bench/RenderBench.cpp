/*
 * Times a frame of a dressed room at two picture sizes, from the call of DrawFrame until the
 * graphics card has finished. The quickest frame becomes the iteration's manual time, and the
 * counters add processor time per frame and draw calls.
 */
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/render/Rendering.h"
#include "tests/bench/Garden.h"
#include "tests/bench/Limit.h"

namespace Engine {

namespace {

// Everybody runs. The quickest of twenty frames.
void DrawRoom(benchmark::State& state, int width, int height, double limit) {
    Garden garden(width, height);
    if (Window::Mode() == Display::None) return state.SkipWithError("this machine draws nothing");
    for (int i = 0; i < 3; ++i) Rendering::DrawFrame();  // sends everything to the graphics card
    glFinish();
    std::clock_t startOfWork = std::clock();
    float time = 0;
    int frames = 0;
    for (auto _ : state) {
        double least = 1e9;
        for (int i = 0; i < 20; ++i, ++frames) {
            time += 0.016f;
            DressedRoom::Run(garden.Fight(), time);
            // The clock starts after the room has moved on, so Run is not in the time; work_ms
            // does include it.
            auto start = std::chrono::steady_clock::now();
            Rendering::DrawFrame();
            // Drawing commands may still be waiting when DrawFrame returns. Without this the clock
            // would stop before the picture is done.
            glFinish();
            least = std::min(least, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        state.SetIterationTime(least);
    }
    // Of all processors together. On a busy machine it says more than the time.
    state.counters["work_ms"] = 1000.0 * static_cast<double>(std::clock() - startOfWork) / CLOCKS_PER_SEC / frames;
    state.counters["draw_calls"] = Rendering::DrawCalls();
    SetLimit(state, limit);
}
BENCHMARK_CAPTURE(DrawRoom, small, 540, 960, 20)
    ->Name("draw/room_540x960")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawRoom, large, 1080, 1920, 40)
    ->Name("draw/room_1080x1920")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}

}
