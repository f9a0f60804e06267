#pragma once

#include "game/enemies/EnemyConfigTable.h"
#include "game/progression/MainTaskTable.h"
#include "game/tables/AttributeTable.h"
#include "game/tables/ChestInfoTable.h"
#include "game/tables/DropPoolTable.h"
#include "game/tables/EquipRandomTermTables.h"
#include "game/tables/FunctionUnlockTable.h"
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

namespace Tolvane {

template <class... Tables>
void ReadTables() {
    (Tables::EnsureLoaded(), ...);
}

// Reads whatever has changed since the last time.
inline void ReadAllTables() {
    ReadTables<AttributeTable, ChestInfoTable, DropPoolTable, EnemyConfigTable, EquipRandomTalentTermTable,
               EquipRandomValueTermTable, FunctionUnlockTable, GlobeTable, ItemTable, LevelStatsTable, MainTaskTable,
               SkillBuffTable, TrialLevelTable, WeaponBaseTable, WeaponFragmentTypeTable, WeaponLevelUpTable,
               WeaponQualityOfStarTable, WeaponRandomTermTable, WeaponStatsTable, WorkShopChangeFunctionTable,
               WorkShopLevelUpTable, WorkShopMakeFunctionTable>();
    LanguageTable::Get("ui_Button_OK");
}

}
