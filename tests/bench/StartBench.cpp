#include "tests/bench/StartBench.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>

#include "engine/scene/Scenes.h"
#include "game/flow/Startup.h"
#include "tests/bench/Garden.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr std::string_view FirstFrame = "first-frame", RoomMemory = "room-memory";

// The whole game, for a player who is new: until he sees its first page.
void DrawFirstFrame() {
    ApplicationSettings settings = GameApplication();
    settings.dataFolder = "build/bench-data/new-player";
    std::filesystem::remove_all(settings.dataFolder);
    settings.display = Display::Pictures;
    Log::SetLowestShown(LogLevel::Error);
    Application::Start(std::move(settings));
    do Application::RunFrame(0.016);
    while (Scenes::ActiveIndex() == 0);
    Application::RunFrame(0.016);
    glFinish();
}

double ResidentMegabytes() {
    long pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return static_cast<double>(pages * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

void ShowGarden() {
    Garden garden(540, 960);
    for (int frame = 0; frame < 10; ++frame) Application::RunFrame(0.016);
    fmt::print("{}\n", ResidentMegabytes());
}

// What a fresh process prints. It ends without tidying up, which nobody waits for.
std::string InOwnProcess(std::string_view task) {
    std::string command = fmt::format("{} {}", std::filesystem::read_symlink("/proc/self/exe").string(), task);
    std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), &pclose);
    std::array<char, 100> line{};
    return output && fgets(line.data(), line.size(), output.get()) ? line.data() : "";
}

void Start(benchmark::State& state) {
    for (auto _ : state)
        if (InOwnProcess(FirstFrame).empty()) return state.SkipWithError("the game does not start");
    SetLimit(state, 700);
}
BENCHMARK(Start)->Name("start/first_frame")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

void Memory(benchmark::State& state) {
    for (auto _ : state) {
        double megabytes = std::atof(InOwnProcess(RoomMemory).c_str());
        if (megabytes == 0) return state.SkipWithError("no room was shown");
        SetMegabytes(state, megabytes, 200);
    }
}
BENCHMARK(Memory)->Name("memory/room")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

}

bool DoTask(std::string_view task) {
    if (task == FirstFrame) {
        DrawFirstFrame();
        fmt::print("drawn\n");
    } else if (task == RoomMemory) ShowGarden();
    else return false;
    std::fflush(stdout);
    _exit(0);
}

}
