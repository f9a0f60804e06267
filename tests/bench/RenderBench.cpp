#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/render/Rendering.h"
#include "engine/render/bake/RoomTemplate.h"
#include "tests/bench/Limit.h"
#include "tests/engine/DressedRoom.h"

namespace Engine {

namespace {

// The fullest garden in the middle of a fight, everybody running, without smoothed edges. The quickest of ten frames.
void DrawRoom(benchmark::State& state, int width, int height, double limit) {
    ApplicationSettings settings;
    settings.packageIdentifier = "bench";
    settings.dataFolder = "build/bench-data";
    settings.display = Display::Pictures;
    settings.width = width;
    settings.height = height;
    {
        LogCapture complaintsAboutTheMissingScene;
        Application::Start(std::move(settings));
    }
    if (Window::Mode() == Display::None) return state.SkipWithError("this machine draws nothing");
    Rendering::SetQuality(Rendering::Quality::JaggedEdges);
    const DressedRoom::World& garden = DressedRoom::Worlds().front();
    Clone(*RoomTemplate::Merge(*DressedRoom::Pieces(garden), garden.name));
    SceneObject& fight = DressedRoom::AddFight(garden);
    DressedRoom::AddCamera();
    for (int i = 0; i < 3; ++i) Rendering::DrawFrame();  // sends everything to the graphics card
    glFinish();
    std::clock_t startOfWork = std::clock();
    float time = 0;
    int frames = 0;
    for (auto _ : state) {
        double least = 1e9;
        for (int i = 0; i < 10; ++i, ++frames) {
            time += 0.016f;
            DressedRoom::Run(fight, time);
            auto start = std::chrono::steady_clock::now();
            Rendering::DrawFrame();
            glFinish();
            least = std::min(least, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        state.SetIterationTime(least);
    }
    // Of all processors together. On a busy machine it says more than the time.
    state.counters["work_ms"] = 1000.0 * static_cast<double>(std::clock() - startOfWork) / CLOCKS_PER_SEC / frames;
    state.counters["draw_calls"] = Rendering::DrawCalls();
    SetLimit(state, limit);
    Application::Stop();
}
BENCHMARK_CAPTURE(DrawRoom, small, 540, 960, 20)
    ->Name("draw/room_540x960")
    ->UseManualTime()
    ->Iterations(2)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawRoom, large, 1080, 1920, 40)
    ->Name("draw/room_1080x1920")
    ->UseManualTime()
    ->Iterations(2)
    ->Unit(benchmark::kMillisecond);

}

}
