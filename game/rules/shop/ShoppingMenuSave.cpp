/*
 * Hands out the shop's save record and clears what counts for one cycle. Callers change the fields
 * directly and then call MarkDirty.
 */
#include "game/rules/shop/ShoppingMenuSave.h"

#include "game/services/SaveController.h"

namespace Tolvane {

ShoppingMenuSave& ShoppingMenuSave::Get() {
    auto& save = SaveController::GetSaveObject<ShoppingMenuSave>(SaveKey);
    save.EnsureInitialized();
    return save;
}

void ShoppingMenuSave::EnsureInitialized() {
    // A list of another length is replaced whole, so changing DiamondOfferCount forgets which
    // first purchases were used.
    if (DiamondFirstObtained.size() != DiamondOfferCount) DiamondFirstObtained.assign(DiamondOfferCount, false);
}

void ShoppingMenuSave::MarkDirty() { SaveController::MarkAsSaveIsRequired(); }

// Leaves the cycle's end, the diamond marks and the pass's end alone, and does not mark the save
// itself.
void ShoppingMenuSave::ResetCycleState() {
    GoldCard01Claimed = false;
    WeaponCard01FreeClaimed = false;
    WeaponCard01AdClaimed = false;
    WeaponCard01RemainingAds = 0;
    WeaponCard01AdCooldownEndUtcTicks = 0;
    WeaponCard02Purchased = false;
    WeaponCard03Purchased = false;
    WeaponCard04Purchased = false;
    VipDailyRewardClaimed = false;
    WeaponPurchaseGoodsId01 = 0;
    WeaponPurchaseGoodsId02 = 0;
    WeaponPurchaseGoodsId03 = 0;
    WeaponPurchaseAdWatched01 = 0;
    WeaponPurchaseAdWatched02 = 0;
    WeaponPurchase03SoldOut = false;
}

}
