#pragma once

#include <functional>
#include <map>
#include <vector>

#include "game/rules/campaign/DropData.h"

namespace Tolvane {

using namespace Engine;

struct UnpickedItem {
    int itemId = 0, level = 1;
    auto operator<=>(const UnpickedItem&) const = default;
};

struct UnpickedRewards {
    int coins = 0, diamonds = 0;
    std::map<UnpickedItem, int> items = {};  // how many of each

    bool IsEmpty() const { return coins <= 0 && diamonds <= 0 && items.empty(); }
};

// What the player has picked up in this run. Coins and diamonds are paid when it ends, and a revive may be paid from
// them. They lie in the save from the moment they are picked up: whoever closes the game has left the run.
class LevelRewardSessionService {
public:
    using ItemCounts = std::map<int, int>;
    using UnpickedSummary = UnpickedRewards;

    static void ResetSession();
    static void RegisterCollectedCoins(int amount);
    static void RegisterCollectedDiamonds(int amount);
    static void RegisterCollectedWeapon(WeaponData* weapon, bool isFragment);
    static void RegisterCollectedItem(int itemId, int count);
    static void RegisterParcel(int itemId) { parcelAtStake = itemId; }
    // He owns them already, and sees them with the others at the end.
    static void RegisterPaid(CurrencyType type, int amount);
    static void SubtractCollectedCoins(int amount);
    static void SubtractCollectedDiamonds(int amount);

    static int CollectedCoins() { return collectedCoins; }
    static int CollectedDiamonds() { return collectedDiamonds; }
    static const std::vector<Ref<WeaponData>>& CollectedWeapons() { return collectedWeapons; }
    static const std::vector<bool>& CollectedWeaponIsFragment() { return collectedWeaponIsFragment; }
    static const ItemCounts& CollectedItems() { return collectedItems; }
    static int ParcelAtStake() { return parcelAtStake; }  // picked up, and given only to who wins; 0 for none

    // Wallet and run together. Prices take from the wallet first.
    static int GetEffectiveBalance(CurrencyType type);
    static bool Spend(CurrencyType type, int amount);

    // What he takes home, with what was paid on the way.
    static int GetTotal(CurrencyType type);

    // The run is won or lost, and this is the player's. It is paid once.
    static void ClaimCollectedRewards();
    // The run was left, perhaps by closing the game: only the coins are his, or a boss's room would pay diamonds
    // without end.
    static void ClaimCoinsOfLeftRun();
    // The run begins again without any of it.
    static void ForgoCollectedRewards();
    // What was left behind in the rooms before, and what lies in this one.
    static UnpickedSummary GetUnpickedSummary();
    static void ClaimUnpickedRewards();

    static void SyncModel();

    // The level counts what lies in its room, and puts it down as left behind when the hero goes on.
    static inline std::function<void(UnpickedSummary&)> AddWhatLiesInTheRoom;
    static void PutDownAsLeftBehind();

private:
    static void Change(CurrencyType type, int change);
    static int& Collected(CurrencyType type) {
        return type == CurrencyType::Diamonds ? collectedDiamonds : collectedCoins;
    }

    static inline int collectedCoins = 0;
    static inline int collectedDiamonds = 0;
    static inline std::map<CurrencyType, int> paid;
    static inline std::vector<Ref<WeaponData>> collectedWeapons;
    static inline std::vector<bool> collectedWeaponIsFragment;
    static inline ItemCounts collectedItems;
    static inline int parcelAtStake = 0;
    static inline UnpickedSummary leftBehind;
};

}
