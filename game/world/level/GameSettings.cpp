/*
 * Loads the central settings asset on demand and hands its parts to the systems that need them at
 * the start. GetSettings goes through TryLoadFromResources, and the loaded asset registers itself
 * in Init, so later calls return the same one. The two lookups search the lists of level types and
 * chests, and log an error and return null when an entry is missing.
 */
#include "game/world/level/GameSettings.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "game/rules/campaign/LevelsDatabase.h"
#include "game/rules/characters/CharacterCardController.h"
#include "game/rules/progression/ExperienceDatabase.h"
#include "game/rules/weapons/WeaponRoster.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/level/BalanceController.h"
#include "game/world/level/loot/Drop.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(GameSettings)

GameSettings* GameSettings::GetSettings() {
    TryLoadFromResources();
    return settings.Get();
}

void GameSettings::TryLoadFromResources() {
    // After a failed load this stays empty, so the next call tries and warns again.
    if (settings) return;
    if (auto* loaded = Resources::Load<GameSettings>("Game Settings")) loaded->Init();
    else
        Log::Warning(
            "[GameSettings] 未找到配置。请将 Game Settings.asset 放在任意 Resources 文件夹下并命名为 \"Game "
            "Settings\"。");
}

void GameSettings::Init() {
    // Set first, so that a call of GetSettings from the steps below finds this asset and doesn't
    // load again.
    settings = this;
    // Each entry is compared with those before it, so three of one type log two errors. Duplicates
    // stay in the list, but GetLevelSettings finds the first.
    for (auto type = levelTypes.begin(); type != levelTypes.end(); ++type)
        if (std::any_of(levelTypes.begin(), type,
                        [&](const auto& other) { return other.levelType == type->levelType; }))
            Log::Error("[Levels]: Duplicate is found - {}", static_cast<int>(type->levelType));
    if (dropSettings) Drop::Init(dropSettings.Get());
    // Called even when no weapon is set, unlike the two calls around it.
    WeaponRoster::SetInitialWeapon(initialEquippedWeapon.Get());
    if (charactersDatabase) CharacterCardController::Init(charactersDatabase.Get());
}

// The static reference stays, so GetSettings doesn't run Init again while the asset lives.
void GameSettings::Unload() { Drop::Unload(); }

const LevelTypeSettings* GameSettings::GetLevelSettings(LevelType levelType) const {
    auto found = std::ranges::find(levelTypes, levelType, &LevelTypeSettings::levelType);
    // Points into the asset's own list, so it is valid only as long as that list isn't changed.
    if (found != levelTypes.end()) return &*found;
    Log::Error("[Levels]: Level with type '{}' is missing", static_cast<int>(levelType));
    return nullptr;
}

const ChestData* GameSettings::GetChestData(LevelChestType chestType) const {
    auto found = std::ranges::find(chestData, chestType, &Tolvane::ChestData::type);
    if (found != chestData.end()) return &*found;
    Log::Error("[Level]: Chest preset with type {} is missing!", static_cast<int>(chestType));
    return nullptr;
}

}
