#pragma once

#include "game/rules/campaign/WorldData.h"

namespace Tolvane {

using namespace Engine;

// The worlds in the order of the campaign.
class LevelsDatabase : public SettingsAsset {
public:
    void Init();
    const std::vector<Ref<WorldData>>& Worlds() const { return worlds; }
    int GetWorldsAmount() const { return static_cast<int>(worlds.size()); }

    // After the last world the first one comes again; the strict look-up gives none instead.
    WorldData* GetWorld(int worldIndex) const;
    WorldData* GetWorldStrict(int worldIndex) const;
    // A random level when the world has no such level. Empty only when there are no levels at all.
    std::shared_ptr<LevelData> GetLevel(int worldIndex, int levelIndex) const;
    std::shared_ptr<LevelData> GetRandomLevel() const;
    bool DoesNextLevelExist(int worldIndex, int levelIndex) const;

    struct FoundItem {
        LevelItem* item = nullptr;
        WorldData* sourceWorld = nullptr;
    };
    FoundItem TryFindLevelItemInAnyWorld(int hash) const;

private:
    std::vector<Ref<WorldData>> worlds;
    BOOST_DESCRIBE_CLASS(LevelsDatabase, (SettingsAsset), (), (), (worlds))
};

// A level that lies outside the campaign: content/settings/Levels/Harvest.xml, say.
//
//     <RuntimeLevelPack worldForLevelItems="Worlds/World_02">
//         <levelData rooms="W2_L4_R2; W2_L4_R3" enemiesLevel="12"/>
//     </RuntimeLevelPack>
class RuntimeLevelPack : public SettingsAsset {
public:
    std::shared_ptr<Tolvane::LevelData> LevelData() const { return levelData; }
    WorldData* WorldForLevelItems() const { return worldForLevelItems.Get(); }

private:
    std::shared_ptr<Tolvane::LevelData> levelData;
    Ref<WorldData> worldForLevelItems;
    BOOST_DESCRIBE_CLASS(RuntimeLevelPack, (SettingsAsset), (), (), (levelData, worldForLevelItems))
};

}
