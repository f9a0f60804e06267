/*
 * Counts what a run earns and settles it with the wallet. Coins and diamonds are held twice: in
 * static counters for display, and in a saved record of what is still unpaid. Change moves both
 * together, while a claim empties only the saved record, so the totals can still be shown
 * afterwards. Things not picked up are summed apart, from the rooms left behind plus whatever the
 * level's hook adds for the present one. Most changes end in SyncModel, which copies the figures
 * to the shared model.
 */
#include "game/rules/campaign/LevelRewardSessionService.h"

#include <algorithm>
#include <utility>

#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/services/GameMVCContext.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Picked up and not yet paid.
struct RunRewardsSave : ISaveObject {
    int Coins = 0, Diamonds = 0;
    int& Of(CurrencyType type) { return type == CurrencyType::Diamonds ? Diamonds : Coins; }
    BOOST_DESCRIBE_CLASS(RunRewardsSave, (), (Coins, Diamonds), (), ())
};
RunRewardsSave& Unpaid() { return SaveController::GetSaveObject<RunRewardsSave>("run_rewards"); }

}

// Leaves the saved unpaid record alone, so that must be claimed or forgone separately, or it
// carries over into the next run.
void LevelRewardSessionService::ResetSession() {
    collectedCoins = collectedDiamonds = 0;
    collectedWeapons.clear();
    collectedWeaponIsFragment.clear();
    collectedItems.clear();
    parcelAtStake = 0;
    paid.clear();
    leftBehind = {};
    SyncModel();
}

void LevelRewardSessionService::RegisterCollectedCoins(int amount) { Change(CurrencyType::Coins, std::max(amount, 0)); }
void LevelRewardSessionService::RegisterCollectedDiamonds(int amount) {
    Change(CurrencyType::Diamonds, std::max(amount, 0));
}
void LevelRewardSessionService::SubtractCollectedCoins(int amount) {
    Change(CurrencyType::Coins, -std::max(amount, 0));
}
void LevelRewardSessionService::SubtractCollectedDiamonds(int amount) {
    Change(CurrencyType::Diamonds, -std::max(amount, 0));
}

// Each count stops at zero by itself, as they may differ: with 50 collected and already claimed,
// taking off 20 leaves 30 collected and 0 unpaid.
void LevelRewardSessionService::Change(CurrencyType type, int change) {
    if (change == 0) return;
    for (int* amount : {&Collected(type), &Unpaid().Of(type)}) *amount = std::max(*amount + change, 0);
    SaveController::Save(true);
    SyncModel();
}

// Needs no SyncModel, as the model holds no paid amounts.
void LevelRewardSessionService::RegisterPaid(CurrencyType type, int amount) { paid[type] += std::max(amount, 0); }
int LevelRewardSessionService::GetTotal(CurrencyType type) { return Collected(type) + paid[type]; }

void LevelRewardSessionService::RegisterCollectedWeapon(WeaponData* weapon, bool isFragment) {
    if (!weapon) return;
    // The two lists are matched by index and must grow together.
    collectedWeapons.push_back(weapon);
    collectedWeaponIsFragment.push_back(isFragment);
    SyncModel();
}

void LevelRewardSessionService::RegisterCollectedItem(int itemId, int count) {
    if (itemId <= 0 || count <= 0) return;
    collectedItems[itemId] += count;
    SyncModel();
}

void LevelRewardSessionService::SyncModel() {
    if (!GameMVCContext::RewardSession) GameMVCContext::RewardSession = std::make_shared<LevelRewardSessionModel>();
    LevelRewardSessionModel& model = *GameMVCContext::RewardSession;
    model.CollectedCoins = collectedCoins;
    model.CollectedDiamonds = collectedDiamonds;
    // This runs the level's hook, so the room is counted anew at each sync.
    UnpickedSummary unpicked = GetUnpickedSummary();
    model.UnpickedCoins = unpicked.coins;
    model.UnpickedDiamonds = unpicked.diamonds;
    model.CollectedWeaponIds.clear();
    for (const Ref<WeaponData>& weapon : collectedWeapons) model.CollectedWeaponIds.push_back(weapon->ID());
}

int LevelRewardSessionService::GetEffectiveBalance(CurrencyType type) {
    return CurrencyController::Get(type) + Unpaid().Of(type);
}

// With 70 in the wallet and 50 unpaid, a price of 100 takes 70 from the wallet and 30 from the
// run, leaving 20. If both together fall short, nothing is taken.
bool LevelRewardSessionService::Spend(CurrencyType type, int amount) {
    if (amount <= 0) return true;
    if (GetEffectiveBalance(type) < amount) return false;
    int fromWallet = std::min(amount, CurrencyController::Get(type));
    CurrencyController::Substract(type, fromWallet);
    // Zero when the wallet covered the whole price, and then Change does nothing.
    Change(type, fromWallet - amount);
    return true;
}

// Each amount is set to zero as it is read, so a second claim adds nothing.
void LevelRewardSessionService::ClaimCollectedRewards() {
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
    for (CurrencyType type : {CurrencyType::Coins, CurrencyType::Diamonds})
        CurrencyController::Add(type, std::exchange(Unpaid().Of(type), 0));
}

void LevelRewardSessionService::ClaimCoinsOfLeftRun() {
    // Must come before the claim, which would pay the diamonds too.
    Unpaid().Diamonds = 0;
    ClaimCollectedRewards();
}

void LevelRewardSessionService::ForgoCollectedRewards() { Unpaid() = {}; }

LevelRewardSessionService::UnpickedSummary LevelRewardSessionService::GetUnpickedSummary() {
    UnpickedSummary summary = leftBehind;
    // An unset std::function throws when called, hence the test.
    if (AddWhatLiesInTheRoom) AddWhatLiesInTheRoom(summary);
    return summary;
}

// The summary already holds the earlier rooms, so it replaces the old value: 10 left before and 5
// lying here make 15. Call it once for a room, or its things count twice.
void LevelRewardSessionService::PutDownAsLeftBehind() { leftBehind = GetUnpickedSummary(); }

void LevelRewardSessionService::ClaimUnpickedRewards() {
    // Taken before leftBehind is emptied below, since it is built from it.
    UnpickedSummary unpicked = GetUnpickedSummary();
    {
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
        CurrencyController::Add(CurrencyType::Coins, unpicked.coins);
        CurrencyController::Add(CurrencyType::Diamonds, unpicked.diamonds);
        for (const auto& [item, count] : unpicked.items)
            InventoryFlowRuntime::Model().AddItem(item.itemId, count, item.level);
    }
    leftBehind = {};
    SyncModel();
}

}
