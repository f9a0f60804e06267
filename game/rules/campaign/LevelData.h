#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/rules/campaign/LevelSpecialBehaviour.h"
#include "game/rules/campaign/RoomData.h"

namespace Tolvane {

using namespace Engine;

// One level: its rooms in order, what it pays and how hard it is.
class LevelData {
public:
    LevelType Type() const { return type; }
    const std::vector<std::shared_ptr<RoomData>>& Rooms() const { return rooms; }
    int XPAmount() const;  // for the present round of the world
    int RequiredUpg() const { return requiredUpg; }
    int EnemiesLevel() const;  // for the present round of the world, at least 1
    bool HasCharacterSuggestion() const { return hasCharacterSuggestion; }
    float HealSpawnPercent() const { return healSpawnPercent; }
    const std::vector<Tolvane::DropData>& DropData() const { return dropData; }
    WorldData* World() const { return world.Get(); }

    void Init(WorldData* itsWorld);
    // A value for each round of a world, as in "10;20;30", and on for those who play the campaign once more. Rounds
    // beyond the last take the last.
    static int ParseSemicolonSegmentedInt(std::string_view raw, int segmentIndex, int defaultValue);
    static std::shared_ptr<LevelData> CreateRuntimeSingleRoomTrial(RoomSceneTemplate* sceneTemplate,
                                                                   RoomEncounterTemplate* encounterTemplate,
                                                                   int xpAmount, int enemiesLevel, int requiredUpg);

    // What is special about the level hears of each moment of a run.
    void OnLevelInitialised() const { Tell(&LevelSpecialBehaviour::OnLevelInitialised); }
    void OnLevelLoaded() const { Tell(&LevelSpecialBehaviour::OnLevelLoaded); }
    void OnLevelUnloaded() const { Tell(&LevelSpecialBehaviour::OnLevelUnloaded); }
    void OnLevelStarted() const { Tell(&LevelSpecialBehaviour::OnLevelStarted); }
    void OnLevelFailed() const { Tell(&LevelSpecialBehaviour::OnLevelFailed); }
    void OnLevelCompleted() const { Tell(&LevelSpecialBehaviour::OnLevelCompleted); }
    void OnRoomEntered() const { Tell(&LevelSpecialBehaviour::OnRoomEntered); }
    void OnRoomLeaved() const { Tell(&LevelSpecialBehaviour::OnRoomLeaved); }
    const std::vector<Ref<LevelSpecialBehaviour>>& SpecialBehaviours() const { return specialBehaviours; }

    int GetChestsAmount(bool includeRewarded) const;
    int CountStandartChestsForCoinSplit() const;  // those that share the level's coins
    int GetCoinsReward() const;
    std::vector<WeaponData*> GetCardsReward() const;  // a weapon as often as the level gives cards of it

private:
    void Tell(void (LevelSpecialBehaviour::*moment)()) const;
    int CountChests(const std::function<bool(const ChestEntityData&)>& counts) const;

    LevelType type = LevelType::Default;
    std::vector<std::shared_ptr<RoomData>> rooms;
    std::string xpAmount = "0";
    int requiredUpg = 0;
    std::string enemiesLevel = "1";
    bool hasCharacterSuggestion = false;
    float healSpawnPercent = 0.5f;
    std::vector<Tolvane::DropData> dropData;
    std::vector<Ref<LevelSpecialBehaviour>> specialBehaviours;
    Ref<WorldData> world;
    BOOST_DESCRIBE_CLASS(LevelData, (), (), (),
                         (type, rooms, xpAmount, requiredUpg, enemiesLevel, hasCharacterSuggestion, healSpawnPercent,
                          dropData, specialBehaviours))
};

}
