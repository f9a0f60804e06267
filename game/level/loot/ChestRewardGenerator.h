#pragma once

#include <boost/describe/enum.hpp>

#include <string>
#include <vector>

#include "game/level/loot/DropData.h"

namespace Tolvane {

enum class ChestRewardType { Coins = 0, HeroCards = 1, WeaponCards = 2, Weapon = 3, Diamonds = 4 };
BOOST_DESCRIBE_ENUM(ChestRewardType, Coins, HeroCards, WeaponCards, Weapon, Diamonds)

// One thing out of a parcel: an item of the item table when it names one, else what its type says.
struct ChestRewardResult {
    ChestRewardType Type = ChestRewardType::Coins;
    int Amount = 0;
    Engine::Ref<WeaponData> WeaponRef;
    Rarity WeaponRarity = Rarity::White;
    int WeaponLevel = 0;
    Engine::Ref<CharacterData> CharacterRef;
    int DropItemId = 0;
};

// Where in the campaign a parcel was earned. Its contents follow that place, not the one where it is opened.
struct PassChallengeSnapshot {
    bool isKnown = false;
    int challengeSegmentIndex = 0;
    int mainCampaignLoopCount = 0;
};

// Rolls what a parcel holds, and which parcel a cleared level gives.
class ChestRewardGenerator {
public:
    static std::vector<ChestRewardResult> Generate(int chestItemId);
    static std::vector<ChestRewardResult> Generate(int chestItemId, const std::vector<std::string>& levelPassStringParams,
                                                   PassChallengeSnapshot snapshot);
    // The id of a parcel, 0 for none.
    static int RollLootChestFunctionSourceItemIdFromPassSnapshot(const std::vector<std::string>& passStrings,
                                                                 PassChallengeSnapshot snapshot);
};

}
