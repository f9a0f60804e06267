/*
 * Answers whether a privilege holds, by joining two sources: the pass, which must both be running
 * and list the privilege, and the permanent flag in the shop save, which concerns skipping
 * advertisements alone.
 */
#include "game/rules/shop/PlayerPrivilegeService.h"

#include <algorithm>

#include "game/rules/shop/ShoppingMenuSave.h"
#include "game/rules/shop/VipMonthlyCard.h"
#include "game/services/SaveController.h"

namespace Tolvane {

namespace {

constexpr int SkipAds = 90001, MainChestOpenTimeDiscount = 90002, MainChestDiamondCostDiscount = 90003;

bool IsPartOfVipCard(int privilegeId) {
    // Without a card row no privilege belongs to the pass, whatever time remains.
    const MonthlyCardConfigRow* card = VipMonthlyCard::GetVipMonthlyCardRow();
    return card && std::ranges::count(card->PrivilegeId, privilegeId) > 0;
}

}

bool PlayerPrivilegeService::HasSkipAdsPrivilege() { return HasPrivilege(SkipAds); }

bool PlayerPrivilegeService::HasMainChestOpenTimeDiscountPrivilege() { return HasPrivilege(MainChestOpenTimeDiscount); }

std::int64_t PlayerPrivilegeService::MainChestOpenTimeDiscountEnd() {
    // The end is not compared with the present time; 0 only says that the pass does not include
    // this discount.
    return IsPartOfVipCard(MainChestOpenTimeDiscount) ? ShoppingMenuSave::Get().VipActiveEndUtcTicks : 0;
}

bool PlayerPrivilegeService::HasMainChestDiamondCostDiscountPrivilege() {
    return HasPrivilege(MainChestDiamondCostDiscount);
}

bool PlayerPrivilegeService::HasPrivilege(int privilegeId) {
    // The permanent flag is asked first, so it holds after the pass has run out.
    return (privilegeId == SkipAds && HasPermanentNoAdsPrivilege()) || HasVipPrivilege(privilegeId);
}

bool PlayerPrivilegeService::HasPermanentNoAdsPrivilege() {
    return ShoppingMenuSave::Get().PermanentPrivilege90001SkipAds;
}

bool PlayerPrivilegeService::HasVipPrivilege(int privilegeId) {
    return VipMonthlyCard::GetVipRemainingDays() > 0 && IsPartOfVipCard(privilegeId);
}

void PlayerPrivilegeService::GrantPermanentSkipAdsPrivilege() {
    ShoppingMenuSave::Get().PermanentPrivilege90001SkipAds = true;
    SaveController::Save(true, false);
}

}
