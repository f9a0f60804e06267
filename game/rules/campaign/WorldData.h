#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/ui/Sprite.h"
#include "game/rules/campaign/LevelData.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// A thing that rooms of a world place by its number, used again from room to room.
class LevelItem {
public:
    int Hash() const { return hash; }
    LevelItemType Type() const { return type; }
    SceneObject* Template() const { return templateObject.Get(); }
    Tolvane::Pool* Pool() const { return pool.get(); }

    void OnWorldLoaded();

private:
    Ref<SceneObject> templateObject;
    int hash = 0;
    LevelItemType type = LevelItemType::Obstacle;
    std::shared_ptr<Tolvane::Pool> pool;
    BOOST_DESCRIBE_CLASS(LevelItem, (), (), (), (templateObject, hash, type))
};

// One of the worlds of the campaign: six levels, played as many rounds as it says.
class WorldData : public SettingsAsset {
public:
    Sprite* PreviewSprite() const { return previewSprite.Get(); }
    std::string MapNameTextId() const;
    AudioClip* UniqueWorldMusicClip() const { return uniqueWorldMusicClip.Get(); }
    Tolvane::WorldType WorldType() const { return worldType; }
    int LoopCount() const { return loopCount; }
    const std::vector<std::shared_ptr<LevelData>>& Levels() const { return levels; }
    std::vector<LevelItem>& Items() { return items; }
    const std::vector<CustomObjectData>& WorldCustomObjects() const { return worldCustomObjects; }

    void Init();
    // Makes the pools of its items, which then stay for good.
    void LoadWorld();
    LevelItem* GetLevelItem(int hash);

private:
    Ref<Sprite> previewSprite;
    std::string mapNameTextId;
    Ref<AudioClip> uniqueWorldMusicClip;
    Tolvane::WorldType worldType = Tolvane::WorldType::World_01;
    int loopCount = 1;
    std::vector<std::shared_ptr<LevelData>> levels;
    std::vector<LevelItem> items;
    std::vector<CustomObjectData> worldCustomObjects;
    std::map<int, LevelItem*> itemsDisctionary;
    BOOST_DESCRIBE_CLASS(WorldData, (SettingsAsset), (), (),
                         (previewSprite, mapNameTextId, uniqueWorldMusicClip, worldType, loopCount, levels, items,
                          worldCustomObjects))
};

}
