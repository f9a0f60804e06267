/*
 * Measures saving at three points: building the protected save, running the frame in which a save
 * begins, and granting one coin. Each benchmark makes its own FullBackpack first, which starts an
 * engine, fills the inventory and saves it.
 */
#include "engine/Application.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Files.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/InventoryItemsSave.h"
#include "game/services/GameServices.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A player with three full tabs.
class FullBackpack {
public:
    FullBackpack() {
        PlatformStandIn::Install();
        SaveCrypto::Init();
        SaveController::Init(0, true);
        constexpr int Pistol = 20010101, Coat = 50010101;
        for (int item : {Pistol, Coat}) InventoryFlowRuntime::Model().AddItem(item, 150, 3);
        SaveController::Save(true, false);
    }
    // As it lies on the disk, with all things read.
    static GlobalSave Save() {
        // Needs a FullBackpack made before, because its constructor does the saving that this
        // reads back.
        auto file = GameServices::GetSaveStorage()->FileFor("save");
        GlobalSave save(SaveCrypto::Unprotect(*Files::Read(file)), 0);
        save.GetSaveObject<InventoryItemsSave>("inventory_items");
        return save;
    }

private:
    // Members are built before the constructor's body runs, so the engine is there when Install,
    // Init and Save are called.
    EmptyEngine engine;
};

// What the writing thread does, and what the game waits for when it is closed.
void BuildSave(benchmark::State& state) {
    FullBackpack backpack;
    GlobalSave save = FullBackpack::Save();
    // Snapshot gives back something to call. Taking it, calling it and protecting the result are
    // all in the time.
    for (auto _ : state) benchmark::DoNotOptimize(SaveCrypto::Protect(save.Snapshot(0)()));
    SetLimit(state, 8);
}
BENCHMARK(BuildSave)->Name("save/build")->Unit(benchmark::kMillisecond);

// What it costs the frame in which it begins.
void BeginSave(benchmark::State& state) {
    FullBackpack backpack;
    for (auto _ : state) {
        // The new coin and the wait for the writer stay out of the time, so that only the frame
        // itself counts.
        state.PauseTiming();
        CurrencyController::Add(CurrencyType::Coins, 1);
        BackgroundWriter::Finish();
        state.ResumeTiming();
        Application::RunFrame(0.016);
    }
    SetLimit(state, 1);
}
BENCHMARK(BeginSave)->Name("save/main_thread")->Unit(benchmark::kMillisecond)->Iterations(50);

void GrantItem(benchmark::State& state) {
    FullBackpack backpack;
    for (auto _ : state) CurrencyController::Add(CurrencyType::Coins, 1);
    SetLimit(state, 0.2);
}
BENCHMARK(GrantItem)->Name("save/grant_item")->Unit(benchmark::kMillisecond);

}

}
