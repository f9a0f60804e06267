#include "game/tables/AttributeTable.h"
#include "game/tables/DropPoolTable.h"
#include "game/tables/EquipRandomTermTables.h"
#include "game/tables/GlobeTable.h"
#include "game/tables/ItemTable.h"
#include "game/tables/LanguageTable.h"
#include "game/tables/LevelStatsTable.h"
#include "game/tables/SkillBuffTable.h"
#include "game/tables/TrialLevelTable.h"
#include "game/tables/WeaponBaseTable.h"
#include "game/tables/WeaponFragmentTypeTable.h"
#include "game/tables/WeaponLevelUpTable.h"
#include "game/tables/WeaponQualityOfStarTable.h"
#include "game/tables/WeaponRandomTermTable.h"
#include "game/tables/WeaponStatsTable.h"
#include "game/tables/WorkShopFunctionTables.h"
#include "game/tables/WorkShopLevelUpTable.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Tolvane {

namespace {

template <class... Tables>
void Read() {
    (Tables::EnsureLoaded(), ...);
    benchmark::DoNotOptimize(LanguageTable::Get("ui_Button_OK"));
}

void ReadEverything() {
    Read<AttributeTable, DropPoolTable, EquipRandomValueTermTable, EquipRandomTalentTermTable, GlobeTable, ItemTable,
         LevelStatsTable, SkillBuffTable, TrialLevelTable, WeaponBaseTable, WeaponFragmentTypeTable, WeaponLevelUpTable,
         WeaponQualityOfStarTable, WeaponRandomTermTable, WeaponStatsTable, WorkShopMakeFunctionTable,
         WorkShopChangeFunctionTable, WorkShopLevelUpTable>();
}

void ReadAllTables(benchmark::State& state) {
    Engine::EmptyEngine engine;
    Engine::LogCapture missingTables;
    for (auto _ : state) {
        state.PauseTiming();
        Engine::Resources::SetFolder("elsewhere");
        ReadEverything();
        Engine::Resources::SetFolder("content");
        state.ResumeTiming();
        ReadEverything();
    }
    SetLimit(state, 30);
}
BENCHMARK(ReadAllTables)->Name("tables/read_all")->Unit(benchmark::kMillisecond);

}

}
