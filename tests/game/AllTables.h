/*
 * Gives tests one call that brings the game's tables up to date, by asking each listed table class
 * to make sure it is loaded and the language table for one text.
 */
#pragma once

#include "game/rules/progression/BossMoneyTable.h"
#include "game/rules/progression/MainTaskTable.h"
#include "game/rules/shop/MonthlyCardTable.h"
#include "game/rules/shop/PaySkuTable.h"
#include "game/rules/shop/PrivilegeTable.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/DropPoolTable.h"
#include "game/rules/tables/EquipRandomTermTables.h"
#include "game/rules/tables/FunctionUnlockTable.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/tables/SkillBuffTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/rules/tables/WeaponBaseTable.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/tables/WeaponLevelUpTable.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"
#include "game/rules/tables/WeaponRandomTermTable.h"
#include "game/rules/tables/WeaponStatsTable.h"
#include "game/rules/tables/WorkShopFunctionTables.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "game/world/enemies/EnemyConfigTable.h"

namespace Tolvane {

// The fold expression calls the tables from left to right, in the order of the list. A class
// without a static EnsureLoaded that can be called without arguments doesn't compile here.
template <class... Tables>
void ReadTables() {
    (Tables::EnsureLoaded(), ...);
}

// Reads whatever has changed since the last time.
inline void ReadAllTables() {
    ReadTables<AttributeTable, BossMoneyTable, ChestInfoTable, DropPoolTable, EnemyConfigTable,
               EquipRandomTalentTermTable, EquipRandomValueTermTable, FunctionUnlockTable, GlobeTable, ItemTable,
               LevelStatsTable, MainTaskTable, MonthlyCardTable, PaySkuTable, PrivilegeTable, ShopItemConfigTable,
               SkillBuffTable, TrialLevelTable, WeaponBaseTable, WeaponFragmentTypeTable, WeaponLevelUpTable,
               WeaponQualityOfStarTable, WeaponRandomTermTable, WeaponStatsTable, WorkShopChangeFunctionTable,
               WorkShopLevelUpTable, WorkShopMakeFunctionTable>();
    // The language table isn't in the list above; it is reached by asking for a text, and the text
    // itself is dropped.
    LanguageTable::Get("ui_Button_OK");
}

}
