#pragma once

#include <cstdint>
#include <vector>

#include "game/services/SaveRecords.h"

namespace Tolvane {

// What the shop remembers. Record "shopping_menu". Times are UTC ticks, 0 for none. Most of it counts for one cycle of
// the shop, see ResetCycleState.
struct ShoppingMenuSave : ISaveObject {
    static constexpr const char* SaveKey = "shopping_menu";
    static constexpr int DiamondOfferCount = 6;

    std::int64_t CycleEndUtcTicks = 0;
    bool GoldCard01Claimed = false;
    std::vector<bool> DiamondFirstObtained = std::vector<bool>(DiamondOfferCount);  // the doubled first time is used

    // Daily deals: what the cards show, and what was taken from them.
    int DailyRefreshAdsRemaining = 0;
    int DailyCurrentGoodsIdWeaponCard01 = 0;
    int DailyCurrentGoodsIdWeaponCard02 = 0;
    int DailyCurrentGoodsIdWeaponCard03 = 0;
    int DailyCurrentGoodsIdWeaponCard04 = 0;
    bool WeaponCard01FreeClaimed = false;
    bool WeaponCard01AdClaimed = false;
    int WeaponCard01RemainingAds = 0;
    std::int64_t WeaponCard01AdCooldownEndUtcTicks = 0;
    bool WeaponCard02Purchased = false;
    bool WeaponCard03Purchased = false;
    bool WeaponCard04Purchased = false;

    int TreasureShowPanelRemainingAds = 0;
    int TreasureShowPanel01RemainingAds = 0;
    std::int64_t TreasureShowPanelAdCooldownEndUtcTicks = 0;
    std::int64_t TreasureShowPanel01AdCooldownEndUtcTicks = 0;

    bool VipCardOwned = false;
    int VipCardCount = 0;  // bought since one was last held
    std::int64_t VipActiveEndUtcTicks = 0;
    bool VipDailyRewardClaimed = false;
    bool VipFirstReceiveAwardClaimed = false;
    bool PermanentPrivilege90001SkipAds = false;

    // Weapon offers: 0 is not chosen yet, -1 used up.
    int WeaponPurchaseGoodsId01 = 0;
    int WeaponPurchaseGoodsId02 = 0;
    int WeaponPurchaseGoodsId03 = 0;
    int WeaponPurchaseAdWatched01 = 0;
    int WeaponPurchaseAdWatched02 = 0;
    bool WeaponPurchase03SoldOut = false;

    static ShoppingMenuSave& Get();
    static void MarkDirty();
    // A new cycle: what could be had once can be had again.
    void ResetCycleState();

    BOOST_DESCRIBE_CLASS(ShoppingMenuSave, (),
                         (CycleEndUtcTicks, GoldCard01Claimed, DiamondFirstObtained, DailyRefreshAdsRemaining,
                          DailyCurrentGoodsIdWeaponCard01, DailyCurrentGoodsIdWeaponCard02,
                          DailyCurrentGoodsIdWeaponCard03, DailyCurrentGoodsIdWeaponCard04, WeaponCard01FreeClaimed,
                          WeaponCard01AdClaimed, WeaponCard01RemainingAds, WeaponCard01AdCooldownEndUtcTicks,
                          WeaponCard02Purchased, WeaponCard03Purchased, WeaponCard04Purchased,
                          TreasureShowPanelRemainingAds, TreasureShowPanel01RemainingAds,
                          TreasureShowPanelAdCooldownEndUtcTicks, TreasureShowPanel01AdCooldownEndUtcTicks,
                          VipCardOwned, VipCardCount, VipActiveEndUtcTicks, VipDailyRewardClaimed,
                          VipFirstReceiveAwardClaimed, PermanentPrivilege90001SkipAds, WeaponPurchaseGoodsId01,
                          WeaponPurchaseGoodsId02, WeaponPurchaseGoodsId03, WeaponPurchaseAdWatched01,
                          WeaponPurchaseAdWatched02, WeaponPurchase03SoldOut),
                         (), ())

private:
    void EnsureInitialized();
};

}
