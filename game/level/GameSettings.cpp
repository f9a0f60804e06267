/*
 * Hands out the settings it holds; the lookups by level type and chest type return null, so
 * callers must check.
 */
#include "game/level/GameSettings.h"

namespace Tolvane {

GameSettings* GameSettings::GetSettings() { return settings.Get(); }
void GameSettings::TryLoadFromResources() {}
void GameSettings::Init() {}
void GameSettings::Unload() {}
const LevelTypeSettings* GameSettings::GetLevelSettings(LevelType) const { return nullptr; }
const ChestData* GameSettings::GetChestData(LevelChestType) const { return nullptr; }

}
