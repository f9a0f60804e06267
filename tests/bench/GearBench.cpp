#include <filesystem>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/input/InputDevices.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Interface.h"
#include "game/flow/Startup.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int Items = 200;

// The whole game in the lobby, but its drawing, with a backpack that could not be fuller.
class FullBackpack {
public:
    FullBackpack() {
        std::filesystem::remove_all("build/bench-gear");
        ApplicationSettings settings = GameApplication();
        settings.dataFolder = "build/bench-gear";
        settings.display = Display::Pictures;
        settings.width = 1080;
        settings.height = 1920;
        InputDevices::Connect(InputDevice::Touch);
        Application::SetDrawing(false);
        Application::Start(std::move(settings));
        for (int i = 0; i < 1200 && !UIController::IsDisplayed<UIMainMenu>(); ++i) Frame();
        InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
        inventory.SetSlotCapacities(Items, Items, Items);
        constexpr std::array Weapons = {20010101, 20010301, 20020501, 20030201, 20040301, 20050401};
        for (std::size_t i = 0; i < Items; ++i) inventory.AddItem(Weapons[i % Weapons.size()], 1, 1);
        for (int i = 0; i < 60; ++i) Frame();
    }
    ~FullBackpack() {
        Application::Stop();
        Application::SetDrawing(true);
    }
    // Up to where the graphics card takes over.
    static void Frame() {
        Application::RunFrame(1 / 60.0);
        for (Canvas* canvas : Interface::ScreenCanvases()) canvas->Picture().Update();
    }

private:
    LogCapture quiet;
};

void Open(benchmark::State& state) {
    FullBackpack backpack;
    for (auto _ : state) {
        UIController::ShowPage<UIInventoryMain>();
        FullBackpack::Frame();
    }
    SetLimit(state, 100);
}
// The first time, when every card is made.
BENCHMARK(Open)->Name("gear/open")->Unit(benchmark::kMillisecond)->Iterations(1);

void Scroll(benchmark::State& state) {
    FullBackpack backpack;
    UIController::ShowPage<UIInventoryMain>();
    for (int i = 0; i < 120; ++i) FullBackpack::Frame();
    constexpr int Steps = 20;
    int step = 0;
    for (auto _ : state) {
        float way = static_cast<float>(step % Steps) * 40;
        if (step++ % Steps == 0) {
            InputDevices::Lift(1);
            InputDevices::Touch(1, {540, 600});
        } else {
            InputDevices::MoveTouch(1, {540, 600 + way});
        }
        FullBackpack::Frame();
    }
    InputDevices::Lift(1);
    SetLimit(state, 16);
}
BENCHMARK(Scroll)->Name("gear/scroll")->Unit(benchmark::kMillisecond);

void DragWeapon(benchmark::State& state) {
    FullBackpack backpack;
    UIController::ShowPage<UIInventoryMain>();
    for (int i = 0; i < 120; ++i) FullBackpack::Frame();
    InputDevices::Touch(1, {158, 1110});
    float x = 158;
    for (auto _ : state) {
        x = x > 900 ? 158 : x + 10;
        InputDevices::MoveTouch(1, {x, 1110});
        FullBackpack::Frame();
    }
    InputDevices::Lift(1);
    SetLimit(state, 16);
}
BENCHMARK(DragWeapon)->Name("gear/drag")->Unit(benchmark::kMillisecond);

}

}
