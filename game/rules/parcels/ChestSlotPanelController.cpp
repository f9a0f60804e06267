/*
 * Turns a tap on a slot into the one step its parcel allows, by asking ChestSlotController for its
 * state, and reports what was done; the action stays None when nothing came of it.
 */
#include "game/rules/parcels/ChestSlotPanelController.h"

#include "game/rules/shop/PlayerPrivilegeService.h"

namespace Tolvane {

ChestSlotInteractionResult ChestSlotPanelController::HandleSlotClick(int slotIndex) {
    ChestSlotInteractionResult result;
    int chestItemId = ChestSlotController::GetChestItemId(slotIndex);
    if (chestItemId <= 0) return result;
    if (!ChestSlotController::IsReady(slotIndex)) {
        if (ChestSlotController::IsOpening(slotIndex)) return result;
        if (!ChestSlotController::HasActiveOpeningSlot(slotIndex)) {
            ChestSlotController::StartOpening(slotIndex);
            result.ActionType = ChestSlotActionType::StartOpening;
            result.SlotIndex = slotIndex;
            result.ShowVipChestTimeDiscountTip = ChestSlotController::IsOpenTimeVipHalvedForSlot(slotIndex);
            return result;
        }
        // Paying makes the parcel ready, so the same tap goes on to open it.
        if (!ChestSlotController::SkipWithDiamonds(slotIndex)) return result;
        result.ShowVipChestDiamondDiscountTip = PlayerPrivilegeService::HasMainChestDiamondCostDiscountPrivilege();
    }
    // Only rolls: the parcel still lies in its slot, and another tap would roll anew unless the
    // caller records these rewards.
    result.Rewards = ChestSlotController::PrepareChestRewards(slotIndex);
    if (result.Rewards.empty()) return result;
    result.ActionType = ChestSlotActionType::OpenReadyChest;
    result.SlotIndex = slotIndex;
    result.ChestItemId = chestItemId;
    return result;
}

}
