/*
 * Prepares a world in two steps, an index of its items by number in Init and their pools in
 * LoadWorld.
 */
#include "game/rules/campaign/WorldData.h"

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "game/rules/characters/CharacterData.h"
#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(WorldData)

void LevelItem::OnWorldLoaded() { pool = std::make_shared<Tolvane::Pool>(templateObject.Get()); }

std::string WorldData::MapNameTextId() const { return std::string(Utf8::Trim(mapNameTextId)); }

void WorldData::Init() {
    for (const auto& level : levels) level->Init(this);
    // The index points into the list of items, which must not grow or shrink afterwards. The first
    // item with a number keeps it, and comparing the pointers lets Init run again without
    // reporting an item as its own double.
    for (LevelItem& item : items)
        if (!itemsDisctionary.emplace(item.Hash(), &item).second && itemsDisctionary[item.Hash()] != &item)
            Log::Error("[Content] {}: two level items have the number {}", Path(), item.Hash());
}

void WorldData::LoadWorld() {
    for (LevelItem& item : items) item.OnWorldLoaded();
}

LevelItem* WorldData::GetLevelItem(int hash) {
    auto item = itemsDisctionary.find(hash);
    return item == itemsDisctionary.end() ? nullptr : item->second;
}

}
