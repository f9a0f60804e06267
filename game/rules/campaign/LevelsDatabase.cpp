/*
 * Looks up worlds, levels and level items by index or hash. GetWorld wraps any index into the list
 * and hands it to the strict look-up, and GetLevel builds on that, falling back to a random level
 * when the index doesn't fit. Callers that must notice a wrong world index need GetWorldStrict,
 * which returns null.
 */
#include "game/rules/campaign/LevelsDatabase.h"

#include "engine/core/Log.h"
#include "game/rules/characters/CharacterData.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/services/CoreExtensions.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(LevelsDatabase)
ENGINE_SETTINGS(RuntimeLevelPack)

void LevelsDatabase::Init() {
    for (const Ref<WorldData>& world : worlds)
        if (world) world->Init();
}

WorldData* LevelsDatabase::GetWorldStrict(int worldIndex) const {
    bool isValid = worldIndex >= 0 && worldIndex < GetWorldsAmount();
    return isValid ? worlds[static_cast<std::size_t>(worldIndex)].Get() : nullptr;
}

WorldData* LevelsDatabase::GetWorld(int worldIndex) const {
    int count = GetWorldsAmount();
    if (count == 0) return nullptr;
    // The remainder of a negative number is negative in C++, so count is added before the second
    // one: with 3 worlds, -1 gives 2 and 4 gives 1.
    int wrapped = (worldIndex % count + count) % count;
    if (worldIndex < 0)  // beyond the last one somebody plays the campaign once more
        Log::Warning(
            "[LevelsDatabase] GetWorld: worldIndex={} 超出 [0,{}]，已取模回退到 {}。试炼/表驱动关卡请改用 "
            "GetWorldStrict，避免 WorldIndex 与场景 World_NN 不一致仍静默用错世界。",
            worldIndex, count - 1, wrapped);
    return GetWorldStrict(wrapped);
}

std::shared_ptr<LevelData> LevelsDatabase::GetLevel(int worldIndex, int levelIndex) const {
    WorldData* world = GetWorld(worldIndex);
    if (world && levelIndex >= 0 && levelIndex < static_cast<int>(world->Levels().size()))
        return world->Levels()[static_cast<std::size_t>(levelIndex)];
    return GetRandomLevel();
}

std::shared_ptr<LevelData> LevelsDatabase::GetRandomLevel() const {
    // Worlds without levels are left out first, so the second pick never meets an empty list.
    std::vector<WorldData*> withLevels;
    for (const Ref<WorldData>& world : worlds)
        if (world && !world->Levels().empty()) withLevels.push_back(world.Get());
    return withLevels.empty() ? nullptr
                              : CoreExtensions::GetRandomItem(CoreExtensions::GetRandomItem(withLevels)->Levels());
}

// Looks only within the one world: its last level has no next, even if another world follows.
bool LevelsDatabase::DoesNextLevelExist(int worldIndex, int levelIndex) const {
    WorldData* world = GetWorld(worldIndex);
    return world && levelIndex + 1 >= 0 && levelIndex + 1 < static_cast<int>(world->Levels().size());
}

LevelsDatabase::FoundItem LevelsDatabase::TryFindLevelItemInAnyWorld(int hash) const {
    // Zero stands for no item. If several worlds share a hash, the first in campaign order wins.
    if (hash == 0) return {};
    for (const Ref<WorldData>& world : worlds)
        if (LevelItem* item = world ? world->GetLevelItem(hash) : nullptr) return {item, world.Get()};
    return {};
}

}
