/*
 * Answers questions about a level from its authored data. Experience and enemy level are texts
 * with a value for each round, from which the present round picks one when asked, so the answer
 * can change as the campaign moves on. Chests are counted across all rooms through CountChests,
 * rewards are read from the level's own drops, and Tell passes the moments of a run on to the
 * special behaviours.
 */
#include "game/rules/campaign/LevelData.h"

#include <algorithm>
#include <charconv>

#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/campaign/WorldData.h"

namespace Tolvane {

using namespace Engine;

std::shared_ptr<RoomData> RoomData::CreateWithTemplates(RoomSceneTemplate* sceneTemplate,
                                                        RoomEncounterTemplate* encounterTemplate) {
    auto room = std::make_shared<RoomData>();
    room->sceneTemplate = sceneTemplate;
    room->encounterTemplate = encounterTemplate;
    return room;
}

void LevelData::Init(WorldData* itsWorld) { world = itsWorld; }

int LevelData::XPAmount() const {
    return ParseSemicolonSegmentedInt(xpAmount, LevelDropPoolStringParser::GetDropPoolChallengeSegmentIndex(), 0);
}
int LevelData::EnemiesLevel() const {
    int segment = LevelDropPoolStringParser::GetDropPoolChallengeSegmentIndex();
    // The default covers a missing or unreadable value, the outer maximum an authored 0 or
    // negative one.
    return std::max(ParseSemicolonSegmentedInt(enemiesLevel, segment, 1), 1);
}

// From "10;20;30" index 1 gives 20, index 5 gives 30 and a negative index 10. When the chosen part
// is no number the default is returned, not the value of a neighbour.
int LevelData::ParseSemicolonSegmentedInt(std::string_view raw, int segmentIndex, int defaultValue) {
    std::vector<std::string_view> segments = SplitList(raw);
    if (segments.empty()) return defaultValue;
    int last = static_cast<int>(segments.size()) - 1;
    int value = 0;
    return Engine::ParseText(segments[static_cast<std::size_t>(std::clamp(segmentIndex, 0, last))], value)
               ? value
               : defaultValue;
}

std::shared_ptr<LevelData> LevelData::CreateRuntimeSingleRoomTrial(RoomSceneTemplate* sceneTemplate,
                                                                   RoomEncounterTemplate* encounterTemplate,
                                                                   int xpAmount, int enemiesLevel, int requiredUpg) {
    auto level = std::make_shared<LevelData>();
    level->rooms = {RoomData::CreateWithTemplates(sceneTemplate, encounterTemplate)};
    // A single number without semicolons is its own last part, so a trial has the same value in
    // every round.
    level->xpAmount = std::to_string(xpAmount);
    level->enemiesLevel = std::to_string(enemiesLevel);
    level->requiredUpg = requiredUpg;
    return level;
}

// Calls one method on each behaviour in the order of the list; empty references in it are skipped.
void LevelData::Tell(void (LevelSpecialBehaviour::*moment)()) const {
    for (const Ref<LevelSpecialBehaviour>& behaviour : specialBehaviours)
        if (behaviour) ((*behaviour).*moment)();
}

int LevelData::GetChestsAmount(bool includeRewarded) const {
    return CountChests([&](const ChestEntityData& chest) {
        bool isRewarded = chest.ChestType == LevelChestType::Rewarded || chest.ChestType == LevelChestType::RewardedL3;
        return includeRewarded || !isRewarded;
    });
}

int LevelData::CountStandartChestsForCoinSplit() const {
    return CountChests([](const ChestEntityData& chest) {
        // A chest with drops of its own takes no share of the coins.
        return chest.ChestType == LevelChestType::Standart && chest.ChestDrops.empty();
    });
}

int LevelData::CountChests(const std::function<bool(const ChestEntityData&)>& counts) const {
    int count = 0;
    for (const auto& room : rooms)
        for (const ChestEntityData& chest : room->ChestEntities()) count += chest.IsInited && counts(chest);
    // Chests that are not inited never count, whatever the caller asks for.
    return count;
}

int LevelData::GetCoinsReward() const {
    auto isCoins = [](const Tolvane::DropData& drop) {
        return drop.DropType == DropableItemType::Currency && drop.CurrencyType == CurrencyType::Coins;
    };
    // Only the first entry of coins counts; further ones are not added to it.
    auto coins = std::ranges::find_if(dropData, isCoins);
    return coins == dropData.end() ? 0 : coins->Amount;
}

std::vector<WeaponData*> LevelData::GetCardsReward() const {
    std::vector<WeaponData*> cards;
    for (const Tolvane::DropData& drop : dropData)
        if (drop.DropType == DropableItemType::WeaponCard && drop.Weapon)
            cards.insert(cards.end(), static_cast<std::size_t>(std::max(drop.Amount, 0)), drop.Weapon.Get());
    return cards;
}

}
