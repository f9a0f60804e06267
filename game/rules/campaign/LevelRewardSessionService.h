#pragma once

#include <functional>
#include <map>
#include <vector>

#include "game/rules/campaign/DropData.h"

namespace Tolvane {

using namespace Engine;

struct UnpickedRewards {
    int coins = 0, diamonds = 0;
    std::map<int, int> items = {};  // by item id
};

// What the player has picked up in this run and does not own yet. Completion and the failure page pay it; a revive may
// be paid from it.
class LevelRewardSessionService {
public:
    using ItemCounts = std::map<int, int>;
    using UnpickedSummary = UnpickedRewards;

    static void ResetSession();
    static void RegisterCollectedCoins(int amount);
    static void RegisterCollectedDiamonds(int amount);
    static void RegisterCollectedWeapon(WeaponData* weapon, bool isFragment);
    static void RegisterCollectedItem(int itemId, int count);
    static void SubtractCollectedCoins(int amount);
    static void SubtractCollectedDiamonds(int amount);

    static int CollectedCoins() { return collectedCoins; }
    static int CollectedDiamonds() { return collectedDiamonds; }
    static const std::vector<Ref<WeaponData>>& CollectedWeapons() { return collectedWeapons; }
    static const std::vector<bool>& CollectedWeaponIsFragment() { return collectedWeaponIsFragment; }
    static const ItemCounts& CollectedItems() { return collectedItems; }

    // Wallet and run together. Prices take from the wallet first.
    static int GetEffectiveBalance(CurrencyType type);
    static bool Spend(CurrencyType type, int amount);

    // The run is over and this is the player's. Only the first call pays.
    static void ClaimCollectedRewards();
    // What was left behind in the rooms before, and what lies in this one.
    static UnpickedSummary GetUnpickedSummary();
    static void ClaimUnpickedRewards();

    static void SyncModel();

    // The level counts what lies in its room, and puts it down as left behind when the hero goes on.
    static inline std::function<void(UnpickedSummary&)> AddWhatLiesInTheRoom;
    static void PutDownAsLeftBehind();

private:
    static void Change(int& collected, int change);

    static inline int collectedCoins = 0;
    static inline int collectedDiamonds = 0;
    static inline std::vector<Ref<WeaponData>> collectedWeapons;
    static inline std::vector<bool> collectedWeaponIsFragment;
    static inline ItemCounts collectedItems;
    static inline bool isPaid = false;
    static inline UnpickedSummary leftBehind;
};

}
