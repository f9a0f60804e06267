#include "tests/bench/StartBench.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <malloc.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <thread>

#include "engine/animation/Animator.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "game/flow/GameFlowService.h"
#include "game/flow/Startup.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/parcels/ChestRevealPopup.h"
#include "game/pages/start/MainMenuFlowService.h"
#include "game/rules/campaign/ChestRewardGenerator.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/world/level/LevelController.h"
#include "tests/bench/Garden.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr std::string_view FirstFrame = "first-frame", RoomMemory = "room-memory", ToLobby = "to-lobby",
                           LobbyAtRest = "lobby-at-rest", IntoLevel = "into-level", LevelMemory = "level-memory",
                           ThirtyFigures = "thirty-figures", OpenedParcel = "opened-parcel",
                           CampaignMemory = "campaign-memory";

using SteadyClock = std::chrono::steady_clock;

double Milliseconds(SteadyClock::time_point start) {
    return std::chrono::duration<double, std::milli>(SteadyClock::now() - start).count();
}

// Of all threads, whatever else the machine does.
double WorkedMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// The whole game, for a player who is new.
void StartGame() {
    ApplicationSettings settings = GameApplication();
    settings.dataFolder = "build/bench-data/new-player";
    std::filesystem::remove_all(settings.dataFolder);
    settings.display = Display::Pictures;
    settings.width = 540;
    settings.height = 960;
    Application::Start(std::move(settings));
}

// Until he sees its first page.
void DrawFirstFrame() {
    StartGame();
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

// What the game and the driver hold on to, without what is free. With the software driver the process keeps that for
// later (see Rendering::Start): more and more, the more rooms were baked.
double HeldMegabytes() {
    struct mallinfo2 memory = mallinfo2();
    return static_cast<double>(memory.uordblks + memory.hblkhd) / (1 << 20);
}

void ShowGarden() {
    Garden garden(540, 960);
    for (int frame = 0; frame < 10; ++frame) Application::RunFrame(0.016);
    fmt::print("{}\n", ResidentMegabytes());
}

// As a device shows its frames, with what is left of each for the threads in the background. How long the game took;
// the graphics card ends its work before the next frame, which would have to wait for it.
double ShowFrame() {
    auto start = SteadyClock::now();
    Application::RunFrame(1 / 60.0);
    double taken = Milliseconds(start);
    glFinish();
    std::this_thread::sleep_until(start + std::chrono::microseconds(16667));
    return taken;
}

void ShowFrames(int count) {
    for (int i = 0; i < count; ++i) ShowFrame();
}

void EnterLobby() {
    StartGame();
    while (!UIController::IsDisplayed<UIMainMenu>()) ShowFrame();
}

// A frame of what is shown, when nobody touches it.
double FrameAtRest() {
    ShowFrames(240);
    constexpr int Frames = 120;
    double start = WorkedMilliseconds();
    for (int i = 0; i < Frames; ++i) {
        Application::RunFrame(1 / 60.0);
        glFinish();
    }
    return (WorkedMilliseconds() - start) / Frames;
}

double LobbyFrame() {
    EnterLobby();
    return FrameAtRest();
}

double ParcelFrame() {
    EnterLobby();
    constexpr int Chest = 70000102;
    auto& popup = *UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>();
    popup.BeginDirectChestOpen(Chest, ChestRewardGenerator::Generate(Chest));
    return FrameAtRest();
}

// Somebody in a hurry: the longest frame until the fight has begun.
double LongestFrameIntoLevel() {
    EnterLobby();
    ShowFrames(12);
    MainMenuFlowService::StartGameFromMainMenu();
    double longest = 0;
    for (int i = 0; i < 180; ++i) longest = std::max(longest, ShowFrame());
    return longest;
}

double MemoryInLevel() {
    LongestFrameIntoLevel();
    malloc_trim(0);  // the software driver keeps free memory for later, now more, now less
    return ResidentMegabytes();
}

// How much more memory the game holds in any later level of the campaign than in its first. Every room is shown.
double MemoryThatACampaignAdds() {
    EnterLobby();
    double first = 0, most = 0;
    auto showNext = [] {
        Application::SetDrawing(false);
        for (int i = 0; i < 60; ++i) Application::RunFrame(1 / 60.0);
        Application::SetDrawing(true);
        Application::RunFrame(1 / 60.0);
    };
    const LevelsDatabase& campaign = *LevelController::LevelsDatabase();
    for (int world = 0; world < campaign.GetWorldsAmount(); ++world)
        for (std::size_t level = 0; level < campaign.GetWorld(world)->Levels().size(); ++level) {
            LevelSave::Get().WorldIndex = world;
            LevelSave::Get().LevelIndex = static_cast<int>(level);
            MainMenuFlowService::StartGameFromMainMenu();
            showNext();
            while (LevelController::DoesNextRoomExist()) {
                LevelController::OnPlayerExitLevel();
                showNext();
            }
            most = std::max(most, HeldMegabytes());
            if (first == 0) first = most;
            GameFlowService::ExitToMenu();
            showNext();
        }
    return most - first;
}

// What the main thread does for a frame in which thirty enemies run. The driver draws nothing, or its own work would be
// nearly all of it here, which a phone leaves to its graphics chip.
double ThirtyFiguresFrame() {
    setenv("GALLIUM_NOOP", "1", 1);
    Garden garden(540, 960);
    std::vector<Animator*> animators;
    for (int i = 0; i < 30; ++i) {
        SceneObject& figure = Clone(*Resources::LoadTemplate("model:figures/pistol"));
        figure.SetPosition({static_cast<float>(i % 5) * 1.3f - 2.6f, 0, static_cast<float>(i / 5) * 1.5f - 3});
        Animator& animator = figure.AddComponent<Animator>();
        animator.SetModel("figures/pistol");
        animator.SetController(Resources::Load<AnimatorController>("Animators/Enemy"));
        animators.push_back(&animator);
    }
    auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            for (Animator* animator : animators) animator->SetFloat("Movement Speed", 0.75f);
            Application::RunFrame(1 / 60.0);
        }
    };
    run(30);
    constexpr int Frames = 300;
    double start = WorkedSeconds();
    run(Frames);
    return (WorkedSeconds() - start) * 1000 / Frames;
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

double NumberOf(std::string_view task) { return std::atof(InOwnProcess(task).c_str()); }

void Measure(benchmark::State& state, std::string_view task, double limit) {
    for (auto _ : state) state.SetIterationTime(NumberOf(task) / 1000);
    SetLimit(state, limit);
}
void MeasuredInside(benchmark::internal::Benchmark* row) {
    row->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
}
BENCHMARK_CAPTURE(Measure, lobby, ToLobby, 1000)->Name("start/to_lobby")->Apply(&MeasuredInside);
BENCHMARK_CAPTURE(Measure, rest, LobbyAtRest, 15)->Name("lobby/at_rest")->Apply(&MeasuredInside);
BENCHMARK_CAPTURE(Measure, parcel, OpenedParcel, 60)->Name("lobby/opened_parcel")->Apply(&MeasuredInside);
BENCHMARK_CAPTURE(Measure, figures, ThirtyFigures, 2)->Name("fight/thirty_figures")->Apply(&MeasuredInside);
BENCHMARK_CAPTURE(Measure, level, IntoLevel, 50)->Name("lobby/into_level")->Apply(&MeasuredInside);

void WholeMemory(benchmark::State& state) {
    for (auto _ : state) SetMegabytes(state, NumberOf(LevelMemory), 245);  // some of it is the software driver's
}
BENCHMARK(WholeMemory)->Name("memory/level")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

void MemoryOfCampaign(benchmark::State& state) {
    for (auto _ : state) SetMegabytes(state, NumberOf(CampaignMemory), 20);
}
BENCHMARK(MemoryOfCampaign)
    ->Name("memory/whole_campaign")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(1)
    ->Repetitions(1);  // a minute each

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
    else if (task == ToLobby) {
        auto start = SteadyClock::now();
        EnterLobby();
        fmt::print("{}\n", Milliseconds(start));
    } else if (task == LobbyAtRest) fmt::print("{}\n", LobbyFrame());
    else if (task == IntoLevel) fmt::print("{}\n", LongestFrameIntoLevel());
    else if (task == OpenedParcel) fmt::print("{}\n", ParcelFrame());
    else if (task == ThirtyFigures) fmt::print("{}\n", ThirtyFiguresFrame());
    else if (task == LevelMemory) fmt::print("{}\n", MemoryInLevel());
    else if (task == CampaignMemory) fmt::print("{}\n", MemoryThatACampaignAdds());
    else return false;
    std::fflush(stdout);
    _exit(0);
}

}
