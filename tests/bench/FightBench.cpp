#include <malloc.h>

#include <filesystem>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/input/InputDevices.h"
#include "game/flow/GameFlowService.h"
#include "game/flow/Startup.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/start/MainMenuFlowService.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The whole game but its drawing, with a hero who stands in the middle of the fight and never falls.
class Fight {
public:
    explicit Fight(const std::function<void()>& start) {
        std::filesystem::remove_all("build/bench-fight");
        ApplicationSettings settings = GameApplication();
        settings.dataFolder = "build/bench-fight";
        settings.display = Display::Pictures;
        settings.width = 540;
        settings.height = 960;
        Application::SetDrawing(false);
        Application::Start(std::move(settings));
        Random::Seed(1);
        RunUntil([] { return UIController::IsDisplayed<UIMainMenu>(); });
        UIController::HidePage<UIMainMenu>();
        start();
        RunUntil([] { return LevelController::IsGameplayActive(); });
        CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
        // A boss drops in when somebody comes near.
        if (const Ref<BaseEnemyBehavior>& first = ActiveRoom::Enemies().front(); first->Tier() == EnemyTier::Boss)
            hero.SetPosition(first->Position() - Vector3::Forward * 6);
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) enemy->StartChasing();
        InputDevices::Press(Key::W);  // he shoots once somebody has steered him
        for (int i = 0; i < 60; ++i) Frame();
        InputDevices::Release(Key::W);
        for (int i = 0; i < 300; ++i) Frame();  // until they are there
    }
    ~Fight() {
        Application::Stop();
        Application::SetDrawing(true);
    }
    static void Frame() {
        CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
        if (hero->CurrentHealth() < hero->MaxHealth() / 2) hero->Heal(static_cast<int>(hero->MaxHealth()));
        Application::RunFrame(1 / 60.0);
    }

private:
    static void RunUntil(const std::function<bool()>& condition) {
        for (int i = 0; i < 1200 && !condition(); ++i) Application::RunFrame(1 / 60.0);
    }
    LogCapture quiet;
};

void Play(benchmark::State& state, const std::function<void()>& start) {
    Fight fight(start);
    for (auto _ : state) Fight::Frame();
    if (!LevelController::IsGameplayActive()) state.SkipWithError("the fight is over");
    SetLimit(state, 4);
}

// The captain with all his bombs in the air.
void CaptainsStage(benchmark::State& state) {
    Play(state, [] {
        LevelSave& save = LevelSave::Get();
        save.LevelIndex = 5;
        save.TestRoomIndex = 99;  // the last one
        GameFlowService::StartGameFromMainMenu();
    });
}
BENCHMARK(CaptainsStage)->Name("fight/captain")->Unit(benchmark::kMillisecond)->Iterations(600);

// Six bats and two fizzers.
void StartTower() { MainMenuFlowService::StartTrialChallengeFromMainMenu({.beforeStart = {}, .rowId = 10005}); }

void TowerFloor(benchmark::State& state) { Play(state, StartTower); }
BENCHMARK(TowerFloor)->Name("fight/tower")->Unit(benchmark::kMillisecond)->Iterations(600);

// How much more the game holds after half an hour of hits, shots and effects than after a minute.
void HalfAnHour(benchmark::State& state) {
    Fight fight(StartTower);
    CharacterBehaviour::GetBehaviour()->ExtendAttackingSuppression(1e6f);  // else nobody would be left
    auto play = [](int minutes) {
        for (int i = 0; i < minutes * 3600; ++i) Fight::Frame();
        return static_cast<double>(mallinfo2().uordblks) / 1e6;
    };
    for (auto _ : state) {
        double before = play(1);
        SetMegabytes(state, play(30) - before, 0.5);
    }
}
BENCHMARK(HalfAnHour)->Name("fight/growth")->Iterations(1);

}

}
