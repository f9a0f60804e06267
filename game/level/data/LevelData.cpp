/*
 * Builds room data from templates and reads level numbers out of segmented text. XPAmount and
 * EnemiesLevel parse the first segment on each call, so a changed text takes effect at once. The
 * level and room events do nothing here, and the chest and reward queries report none.
 */
#include "game/level/data/LevelData.h"

#include "game/level/data/WorldData.h"

namespace Tolvane {

bool RoomSceneData::HasAnySceneContent() const {
    // A spawn point exactly at the origin counts as not set; such a room needs at least one item,
    // chest or custom object to have content.
    return spawnPoint != Engine::Vector3() || !itemEntities.empty() || !chestEntities.empty() || !roomCustomObjects.empty();
}

// The templates are stored unchecked, so either may be null and readers of the room must allow for
// that.
std::shared_ptr<RoomData> RoomData::CreateWithTemplates(RoomSceneTemplate* sceneTemplate,
                                                        RoomEncounterTemplate* encounterTemplate) {
    auto room = std::make_shared<RoomData>();
    room->sceneTemplate = sceneTemplate;
    room->encounterTemplate = encounterTemplate;
    return room;
}

void LevelData::Init(WorldData* itsWorld) { world = itsWorld; }

int LevelData::XPAmount() const { return ParseSemicolonSegmentedInt(xpAmount, 0, 0); }
// Never below 1: a first segment of 0 is raised to 1, and an empty or unreadable text gives 1 as
// well.
int LevelData::EnemiesLevel() const { return std::max(ParseSemicolonSegmentedInt(enemiesLevel, 0, 1), 1); }

// An index out of range takes the nearest segment: with three segments, 7 reads the third and -1
// the first. The default is for text that has no segments or whose chosen segment is no number.
int LevelData::ParseSemicolonSegmentedInt(std::string_view raw, int segmentIndex, int defaultValue) {
    std::vector<std::string_view> segments = Engine::SplitList(raw);
    // Must come before the clamp, whose upper bound would otherwise be -1, below its lower one.
    if (segments.empty()) return defaultValue;
    int last = static_cast<int>(segments.size()) - 1;
    int value = 0;
    return Engine::ParseText(segments[static_cast<std::size_t>(std::clamp(segmentIndex, 0, last))], value) ? value
                                                                                                           : defaultValue;
}

std::shared_ptr<LevelData> LevelData::CreateRuntimeSingleRoomTrial(RoomSceneTemplate*, RoomEncounterTemplate*, int, int,
                                                                   int) {
    // Null for all arguments, so callers must check before they use the level.
    return nullptr;
}

void LevelData::OnLevelInitialised() const {}
void LevelData::OnLevelLoaded() const {}
void LevelData::OnLevelUnloaded() const {}
void LevelData::OnLevelStarted() const {}
void LevelData::OnLevelFailed() const {}
void LevelData::OnLevelCompleted() const {}
void LevelData::OnRoomEntered() const {}
void LevelData::OnRoomLeaved() const {}

// Zero for either value of the flag.
int LevelData::GetChestsAmount(bool) const { return 0; }
int LevelData::CountStandartChestsForCoinSplit() const { return 0; }
int LevelData::GetCoinsReward() const { return 0; }
std::vector<WeaponData*> LevelData::GetCardsReward() const { return {}; }

}
