/*
 * Measures what the backpack pages cost the processor: opening the page, raising a weapon's level,
 * and the slowest frame of a drag. Each pass starts the game anew in a FullBackpack, prepares it
 * untimed, and reports only what lies between two WorkedSeconds() readings as manual time. That
 * clock counts this thread's work alone, so waiting and the work of other threads stay out.
 * Drawing is off, and FullBackpack::Frame() updates the canvas pictures itself.
 */
#include <algorithm>
#include <filesystem>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/input/InputDevices.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Interface.h"
#include "game/flow/Startup.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int Items = 200;

// The whole game in the lobby, but its drawing, with a backpack that could not be fuller.
class FullBackpack {
public:
    FullBackpack() {
        // Whatever an earlier run left in this folder would otherwise still be there at the start.
        std::filesystem::remove_all("build/bench-gear");
        ApplicationSettings settings = GameApplication();
        settings.dataFolder = "build/bench-gear";
        settings.display = Display::Pictures;
        settings.width = 1080;
        settings.height = 1920;
        InputDevices::Connect(InputDevice::Touch);
        // Set before the application starts and not undone by its end here, so the destructor
        // turns it on again for whatever runs next in this process.
        Application::SetDrawing(false);
        Application::Start(std::move(settings));
        // Gives up after 1200 frames, 20 s of game time, so a menu that does not come up cannot
        // hang the run.
        for (int i = 0; i < 1200 && !UIController::IsDisplayed<UIMainMenu>(); ++i) Frame();
        InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
        inventory.SetSlotCapacities(Items, Items, Items);
        constexpr std::array Weapons = {20010101, 20010301, 20020501, 20030201, 20040301, 20050401};
        // The ids take turns: 200 items over six weapons give the first two 34 each and the others
        // 33.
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
    // As a member it is made before the constructor's body runs and goes after the destructor's,
    // so it spans both start and stop.
    LogCapture quiet;
};

// The first time, when every card is made.
void Open(benchmark::State& state) {
    for (auto _ : state) {
        FullBackpack backpack;
        double start = WorkedSeconds();
        UIController::ShowPage<UIInventoryMain>();
        FullBackpack::Frame();
        state.SetIterationTime(WorkedSeconds() - start);
    }
    SetLimit(state, 100);
}
BENCHMARK(Open)->Name("gear/open")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// The page of a weapon pays, and everything that shows the backpack follows.
void LevelUp(benchmark::State& state) {
    for (auto _ : state) {
        FullBackpack backpack;
        UIController::ShowPage<UIInventoryMain>();
        for (int i = 0; i < 120; ++i) FullBackpack::Frame();
        InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
        ItemData& weapon = *inventory.GetItemDatas(InventoryTab::Weapons).front();
        weapon.Level = 5;
        // Hands out what this level-up asks for, so that the click can pay for it.
        for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(weapon))
            inventory.UpdateItem(need.ItemId, need.Count);
        ItemDetailsInfoWindow::Show(weapon, ItemDetailsWeaponListMode::Unknown);
        FullBackpack::Frame();
        double start = WorkedSeconds();
        UIController::GetPage<ItemDetailsInfoWindow>()->GetLevelUpButton()->Click();
        state.SetIterationTime(WorkedSeconds() - start);
        // A click that was refused could be quick and pass for a good result.
        if (weapon.Level != 6) state.SkipWithError("the weapon has not risen");
    }
    SetLimit(state, 16);
}
BENCHMARK(LevelUp)->Name("gear/level_up")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// The slowest frame while a finger goes from one place to another.
void MeasureDrag(benchmark::State& state, Vector2 from, Vector2 to) {
    for (auto _ : state) {
        FullBackpack backpack;
        UIController::ShowPage<UIInventoryMain>();
        // Maple's picture is the graphics card's work.
        UIController::GetPage<UIInventoryMain>()->Object().FindDeep("Hero")->SetActive(false);
        for (int i = 0; i < 120; ++i) FullBackpack::Frame();
        double slowest = 0;
        constexpr int Steps = 60;
        for (int step = 0; step <= Steps; ++step) {
            Vector2 place = from + (to - from) * (static_cast<float>(step) / Steps);
            // Step 0 puts the finger down and the 60 others move it. Halfway through Scroll(), at
            // step 30, it is at (540, 1000).
            step == 0 ? InputDevices::Touch(1, place) : InputDevices::MoveTouch(1, place);
            double start = WorkedSeconds();
            FullBackpack::Frame();
            slowest = std::max(slowest, WorkedSeconds() - start);
        }
        InputDevices::Lift(1);
        state.SetIterationTime(slowest);
    }
    SetLimit(state, 16);
}
void Scroll(benchmark::State& state) { MeasureDrag(state, {540, 500}, {540, 1500}); }
void DragWeapon(benchmark::State& state) { MeasureDrag(state, {158, 1110}, {920, 1110}); }
BENCHMARK(Scroll)->Name("gear/scroll_slowest")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
BENCHMARK(DragWeapon)->Name("gear/drag_slowest")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}

}
