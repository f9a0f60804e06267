#include "game/pages/equipment/UIInventoryMain.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

void UIInventoryMain::InitTips() {
    tips.putOnButton->Clicked.Add(this, &UIInventoryMain::OnPutOnWeaponClicked);
    tips.removeButton->Clicked.Add(this, &UIInventoryMain::OnRemoveWeaponFromHudClicked);
    tips.panel->Object().SetActive(false);
}

void UIInventoryMain::OnEquipItemClicked(SceneObject& card, ItemData& item) {
    AudioController::PlaySound(AudioController::AudioClips().cardPickUp);
    ShowClickTips(card, item,
                  ItemRowIsRoleWearEquipment(item) ? ClickTipsWeaponBarMode::PutOnEquipmentFromInventory
                                                   : ClickTipsWeaponBarMode::PutOnFromInventory);
    InventoryWeaponSlotClicked.Raise(item);
}

void UIInventoryMain::ShowClickTips(SceneObject&, ItemData& item, ClickTipsWeaponBarMode mode, int targetSlot) {
    tips.mode = mode;
    tips.currentItem = &item;
    tips.targetSlot = targetSlot;
    tips.panel->Object().SetActive(true);
    tips.card->Refresh(&item);
    bool isRemoving =
        mode == ClickTipsWeaponBarMode::RemoveFromHudBar || mode == ClickTipsWeaponBarMode::RemoveEquipmentFromRoleShow;
    tips.putOnButton->Object().SetActive(!isRemoving);
    tips.removeButton->Object().SetActive(isRemoving);
    tips.removeButton->SetInteractable(mode != ClickTipsWeaponBarMode::RemoveFromHudBar ||
                                       WeaponsController::CanRemoveWeaponFromHudSlot(targetSlot));
}

void UIInventoryMain::HideClickTips(bool force) {
    if (!force && IsPuttingOn()) return;
    tips.mode = ClickTipsWeaponBarMode::None;
    tips.currentItem = nullptr;
    tips.targetSlot = -1;
    tips.panel->Object().SetActive(false);
}

void UIInventoryMain::ResetScrollForTips() { scroll->SetVerticalPosition(1); }

}
