/*
 * Answers for the rewards of a level session: the balance reads 0 for each currency, the unpicked
 * summary is empty, and registering, subtracting or claiming changes nothing.
 */
#include "game/level/loot/LevelRewardSessionService.h"

namespace Tolvane {

void LevelRewardSessionService::ResetSession() {}
void LevelRewardSessionService::RegisterCollectedCoins(int) {}
void LevelRewardSessionService::RegisterCollectedDiamonds(int) {}
void LevelRewardSessionService::RegisterCollectedWeapon(WeaponData*, bool) {}
void LevelRewardSessionService::RegisterCollectedItem(int, int) {}
void LevelRewardSessionService::SubtractCollectedCoins(int) {}
void LevelRewardSessionService::SubtractCollectedDiamonds(int) {}
int LevelRewardSessionService::GetEffectiveBalance(CurrencyType) { return 0; }
// In step with a balance of 0: an amount of 0 goes through, an amount of 5 is refused.
bool LevelRewardSessionService::Spend(CurrencyType, int amount) { return amount <= 0; }
void LevelRewardSessionService::ClaimCollectedRewards() {}
LevelRewardSessionService::UnpickedSummary LevelRewardSessionService::GetUnpickedSummary() { return {}; }
void LevelRewardSessionService::ClaimUnpickedRewards() {}
void LevelRewardSessionService::SyncModel() {}

}
