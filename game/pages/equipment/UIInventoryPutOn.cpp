#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/hud/UIGame.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

void UIInventoryMain::InitPutOn() { putOn.selectSlotText->SetActive(false); }

void UIInventoryMain::OnPutOnWeaponClicked() {
    AudioController::PlayButtonSound();
    ItemData* item = tips.currentItem.Get();
    if (!item || IsPuttingOn()) return;
    if (tips.mode == ClickTipsWeaponBarMode::PutOnEquipmentFromInventory) return OnPutOnRoleEquipmentClicked();
    if (tips.mode != ClickTipsWeaponBarMode::PutOnFromInventory) return;
    InventoryPutOnClicked.Raise();
    const ItemTableRow* row = ItemTable::Get(item->ItemId);
    WeaponData* weapon = ItemTable::IsWeaponBigType(row) ? WeaponsController::GetWeapon(row->WeaponId) : nullptr;
    if (!weapon) return;
    int weaponIndex = WeaponsController::GetWeaponIndex(weapon);
    int hudSlot = WeaponsController::ResolvePreferredHudSlotIndexForWeapon(weaponIndex);
    ApplyPutOnWeaponCommit(*item, *weapon, weaponIndex, std::max(hudSlot, 0));
}

void UIInventoryMain::OnPutOnRoleEquipmentClicked() {
    ItemData& item = *tips.currentItem;
    if (auto slot = EquipmentWearSlots::TryGetSlotIndex(ItemTable::Get(item.ItemId)->SmallType))
        ApplyPutOnRoleEquipmentCommit(item, *slot);
}

void UIInventoryMain::OnPutOnReplaceSlotClicked(int) {}

void UIInventoryMain::ApplyPutOnWeaponCommit(ItemData& item, WeaponData& weapon, int weaponIndex, int hudSlot) {
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    weapon.SetSaveInstanceId(item.InstanceId);
    WeaponsController::ClearWeaponArrayIndexFromAllHudSlots(weaponIndex);
    WeaponsController::SetHudSlotWeaponIndex(hudSlot, weaponIndex);
    WeaponsController::SelectWeaponFromHudSlot(hudSlot);
    ShowPowerChangeTipsIfNeeded(previousPower);
    flow->RefreshDisplay();
    RefreshInLevelWeaponBar();
    NotifyWearSuccess(item);
    HideClickTips(true);
}

void UIInventoryMain::ApplyPutOnRoleEquipmentCommit(ItemData& item, int roleSlot) {
    std::int64_t previousPower = GetCurrentRoleShowPlayerPower();
    EquipmentWearSlots::TryEquip(roleSlot, item.InstanceId);
    ShowPowerChangeTipsIfNeeded(previousPower);
    flow->RefreshDisplay();
    NotifyWearSuccess(item);
    HideClickTips(true);
}

void UIInventoryMain::NotifyWearSuccess(ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    (row && row->BigType == BigType::Equipment ? EquipmentEquipped : WeaponEquipped).Raise(item.InstanceId);
    MainTaskService::Report(MainTaskEventType::ItemEquipped, item.ItemId, 0);
    flow->Model().RevemoNewFlag(item);
}

}
