#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <string>
#include <vector>

#include "game/rules/campaign/DropData.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/inventory/Rarity.h"

namespace Tolvane {

enum class ChestRewardType { Coins = 0, HeroCards = 1, WeaponCards = 2, Weapon = 3, Diamonds = 4 };
BOOST_DESCRIBE_ENUM(ChestRewardType, Coins, HeroCards, WeaponCards, Weapon, Diamonds)

// One thing out of a parcel: an item of the item table when it names one, else what its type says.
struct ChestRewardResult {
    ChestRewardType Type = ChestRewardType::Coins;
    int Amount = 0;
    int WeaponLevel = 0;
    int DropItemId = 0;
    std::string WeaponId = {};  // of a whole gun or its cards
    Rarity WeaponRarity = Rarity::White;
    std::string CharacterId = {};  // whose cards; empty: anybody's
    BOOST_DESCRIBE_CLASS(ChestRewardResult, (),
                         (Type, Amount, WeaponLevel, DropItemId, WeaponId, WeaponRarity, CharacterId), (), ())
};

// Rolls what a parcel holds, and which parcel a cleared level gives. Its contents follow the round of the campaign in
// which it was earned, not the one in which it is opened.
class ChestRewardGenerator {
public:
    // From the parcel's own drop pools; when they give nothing, from those of the level.
    static std::vector<ChestRewardResult> Generate(int chestItemId,
                                                   const std::vector<std::string>& levelPassStringParams = {},
                                                   CampaignRound round = CampaignRound::Saved());
    static bool IsParcel(int itemId);
    // The item id of a parcel, 0 for none.
    static int RollLootChestFunctionSourceItemIdFromPassSnapshot(const std::vector<std::string>& passStrings,
                                                                 CampaignRound round = CampaignRound::Saved());
};

}
