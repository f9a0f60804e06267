/*
 * Measures the waits around a level: loading it, baking a room, and the longest frame of a room
 * change. BeforeALevel brings the game to the point where Begin() can load and activate a level;
 * the benchmarks for loading and changing rooms make a new one each pass and time a part of it by
 * hand. BakeRoom() needs no such game, just an EmptyEngine and the room's triangles.
 */
#include <chrono>
#include <thread>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/core/Parallel.h"
#include "engine/render/Camera.h"
#include "engine/render/StillRoom.h"
#include "engine/render/bake/RoomBaker.h"
#include "engine/scene/Resources.h"
#include "game/rules/characters/CharactersController.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The game as it is when the player presses start, with pictures but without a window.
class BeforeALevel {
public:
    BeforeALevel() {
        ApplicationSettings settings;
        settings.packageIdentifier = "bench";
        settings.dataFolder = "build/bench-data";
        settings.display = Display::Pictures;
        settings.width = 540;
        settings.height = 960;
        Application::Start(std::move(settings));
        SaveCrypto::Init();
        SaveController::Init(0, true);
        CharactersController::Init(GameSettings::GetSettings()->CharactersDatabase());
        LevelController::Init();
        LevelController::CreateLevelObject();
        LevelController::SpawnPlayer();
        Clone(*Resources::LoadTemplate("Cameras"));
        Application::RunFrame(0.016);
    }
    ~BeforeALevel() {
        // The level is unloaded while the engine still runs; Stop() comes after it.
        LevelController::UnloadLevel();
        LevelController::Unload();
        Application::Stop();
        // The next one reads everything from the disk again.
        Resources::SetFolder("build");
        Resources::SetFolder("content");
    }
    // The tea terraces have the most pieces.
    static void Begin() {
        LevelSave& save = LevelSave::Get();
        save.TestRoomIndex = -1;
        save.WorldIndex = 1;
        save.LevelIndex = 2;
        LevelController::LoadCurrentLevel();
        LevelController::ActivateLevel();
    }

private:
    LogCapture quiet;
};

double SecondsOf(const std::function<void()>& work) {
    // Counts real time, so waiting for other threads or the disk is included, as a player would
    // feel it.
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// From the press of the button to the first picture.
void LoadLevel(benchmark::State& state) {
    for (auto _ : state) {
        BeforeALevel game;
        // Constructing the game stays outside the measured time, while the first frame is inside.
        state.SetIterationTime(SecondsOf([] {
            BeforeALevel::Begin();
            Application::RunFrame(0.016);
        }));
    }
    SetLimit(state, 800);
}
BENCHMARK(LoadLevel)->Name("level/load")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// A room that nobody has prepared, on one processor: what the game does beside the player.
void BakeRoom(benchmark::State& state) {
    LogCapture quiet;
    EmptyEngine engine;
    const SceneObject& room = *Resources::LoadTemplate("scenery:W2_L3_R2");
    // Gathered once before the loop, so both passes bake the same triangles and gathering them is
    // not timed.
    std::vector<RoomPieces::Triangle> pieces = RoomPieces::Of(room);
    std::atomic<bool> never = false;
    isAwaited = &never;
    for (auto _ : state) RoomBaker::Bake(pieces, *room.GetComponent<StillRoom>()->Light());
    // The flag is a local of this function, so the pointer must not outlast it.
    isAwaited = nullptr;
    SetLimit(state, 700);
}
BENCHMARK(BakeRoom)->Name("level/bake_room")->Unit(benchmark::kMillisecond)->Iterations(2);

// The longest frame while the screen is black.
void ChangeRoom(benchmark::State& state) {
    for (auto _ : state) {
        BeforeALevel game;
        BeforeALevel::Begin();
        Application::RunFrame(0.016);
        std::this_thread::sleep_for(std::chrono::seconds(2));  // nobody clears a room in less
        ActiveRoom::ExitPoints().front()->OnPlayerEnteredExit();
        double longest = 0;
        // 40 frames of 0.016 s cover 0.64 s of game time, and the longest one becomes the result.
        // The sleep before them is not timed.
        for (int i = 0; i < 40; ++i) longest = std::max(longest, SecondsOf([] { Application::RunFrame(0.016); }));
        state.SetIterationTime(longest);
        // An index of 1 shows that the change took place within the 40 frames; otherwise they
        // measured something else.
        if (LevelController::CurrentRoomIndex() != 1) state.SkipWithError("the hero has not arrived");
    }
    SetLimit(state, 100);
}
BENCHMARK(ChangeRoom)->Name("level/room_change")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}

}
