#include "game/rules/campaign/LevelRewardSessionService.h"

#include <algorithm>
#include <utility>

#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/services/GameMVCContext.h"

namespace Tolvane {

using namespace Engine;

void LevelRewardSessionService::ResetSession() {
    collectedCoins = collectedDiamonds = 0;
    collectedWeapons.clear();
    collectedWeaponIsFragment.clear();
    collectedItems.clear();
    leftBehind = {};
    isPaid = false;
    SyncModel();
}

void LevelRewardSessionService::RegisterCollectedCoins(int amount) { Change(collectedCoins, std::max(amount, 0)); }
void LevelRewardSessionService::RegisterCollectedDiamonds(int amount) {
    Change(collectedDiamonds, std::max(amount, 0));
}
void LevelRewardSessionService::SubtractCollectedCoins(int amount) { Change(collectedCoins, -std::max(amount, 0)); }
void LevelRewardSessionService::SubtractCollectedDiamonds(int amount) {
    Change(collectedDiamonds, -std::max(amount, 0));
}

void LevelRewardSessionService::Change(int& collected, int change) {
    if (change == 0) return;
    collected = std::max(collected + change, 0);
    SyncModel();
}

void LevelRewardSessionService::RegisterCollectedWeapon(WeaponData* weapon, bool isFragment) {
    if (!weapon) return;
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
    UnpickedSummary unpicked = GetUnpickedSummary();
    model.UnpickedCoins = unpicked.coins;
    model.UnpickedDiamonds = unpicked.diamonds;
    model.CollectedWeaponIds.clear();
    for (const Ref<WeaponData>& weapon : collectedWeapons) model.CollectedWeaponIds.push_back(weapon->ID());
}

int LevelRewardSessionService::GetEffectiveBalance(CurrencyType type) {
    return CurrencyController::Get(type) + (type == CurrencyType::Diamonds ? collectedDiamonds : collectedCoins);
}

bool LevelRewardSessionService::Spend(CurrencyType type, int amount) {
    if (amount <= 0) return true;
    if (GetEffectiveBalance(type) < amount) return false;
    int fromWallet = std::min(amount, CurrencyController::Get(type));
    CurrencyController::Substract(type, fromWallet);
    if (type == CurrencyType::Diamonds) SubtractCollectedDiamonds(amount - fromWallet);
    else SubtractCollectedCoins(amount - fromWallet);
    return true;
}

void LevelRewardSessionService::ClaimCollectedRewards() {
    if (std::exchange(isPaid, true)) return;
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
    CurrencyController::Add(CurrencyType::Coins, collectedCoins);
    CurrencyController::Add(CurrencyType::Diamonds, collectedDiamonds);
}

LevelRewardSessionService::UnpickedSummary LevelRewardSessionService::GetUnpickedSummary() {
    UnpickedSummary summary = leftBehind;
    if (AddWhatLiesInTheRoom) AddWhatLiesInTheRoom(summary);
    return summary;
}

void LevelRewardSessionService::PutDownAsLeftBehind() { leftBehind = GetUnpickedSummary(); }

void LevelRewardSessionService::ClaimUnpickedRewards() {
    UnpickedSummary unpicked = GetUnpickedSummary();
    {
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
        CurrencyController::Add(CurrencyType::Coins, unpicked.coins);
        CurrencyController::Add(CurrencyType::Diamonds, unpicked.diamonds);
        for (const auto& [itemId, count] : unpicked.items) InventoryFlowRuntime::Model().AddItem(itemId, count, 1);
    }
    leftBehind = {};
    SyncModel();
}

}
