/*
 * Builds a pool from a level item's template object once its world has loaded. The lookups of
 * worlds, levels and items answer null, false or an empty FoundItem whatever index they get, so
 * their callers have to cope with finding nothing.
 */
#include "game/level/data/LevelsDatabase.h"

namespace Tolvane {

void LevelItem::OnWorldLoaded() { pool = std::make_shared<Tolvane::Pool>(templateObject.Get()); }
void LevelItem::OnWorldUnloaded() {}

std::string WorldData::MapNameTextId() const { return mapNameTextId; }
void WorldData::Init() {}
void WorldData::LoadWorld() {}
void WorldData::UnloadWorld() {}
LevelItem* WorldData::GetLevelItem(int) { return nullptr; }

void LevelsDatabase::Init() {}
WorldData* LevelsDatabase::GetWorld(int) const { return nullptr; }
WorldData* LevelsDatabase::GetWorldStrict(int) const { return nullptr; }
std::shared_ptr<LevelData> LevelsDatabase::GetLevel(int, int) const { return nullptr; }
std::shared_ptr<LevelData> LevelsDatabase::GetRandomLevel() const { return nullptr; }
bool LevelsDatabase::DoesNextLevelExist(int, int) const { return false; }
LevelsDatabase::FoundItem LevelsDatabase::TryFindLevelItemInAnyWorld(int) const { return {}; }

}
