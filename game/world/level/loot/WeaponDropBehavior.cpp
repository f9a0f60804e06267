/*
 * Adds a whole weapon to the inventory, puts it into a quick slot if one is free, and refreshes
 * what the HUD shows. The steps build on each other: CarryNew needs the piece that the inventory
 * returns, and the gun state is synced only after the slot was selected.
 */
#include "game/world/level/loot/WeaponDropBehavior.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/signs/GameDropHintService.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponDropBehavior)

namespace {

// Weapons without an item id in the table are announced by name.
void ShowObtained(const WeaponData& weapon) {
    int itemId = ItemTable::GetWeaponId(weapon.ID());
    if (itemId > 0) GameDropHintService::ShowObtainedItem(itemId, 1);
    else GameDropHintService::ShowObtainedName(weapon.WeaponName(), 1);
}

}

void WeaponDropBehavior::ApplyReward(bool) {
    CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    WeaponData* weapon = DropData().Weapon.Get();
    if (!hero || !weapon) {
        Log::Warning("[WeaponDrop] ApplyReward early-out: characterBehaviour={}, weapon={}", hero ? "True" : "False",
                     weapon ? "True" : "False");
        return;
    }
    LevelController::OnWeaponCardPicked(weapon, false);
    // Lives until the method returns, so it also covers the carrying and selecting below.
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
    ItemData* piece = InventoryFlowRuntime::Model().AddEquipmentItem(weapon->ID(), std::max(DropData().Level, 1),
                                                                     DropData().DropRarity, true);
    // No piece means that the backpack took nothing: the player is told, and neither slots nor
    // hint follow.
    if (!piece) {
        FloatTips::Show(LanguageTable::Get("ui_Pack_backpack_full"));
        Log::Warning("[WeaponDrop] AddEquipmentItem returned null for {}", weapon->ID());
        return;
    }
    // Slot 0 is a real slot. A negative number means that none was given, and the weapon just
    // stays in the backpack.
    if (int slot = WeaponsController::CarryNew(*weapon, *piece); slot >= 0)
        WeaponsController::SelectWeaponFromHudSlot(slot);
    ShowObtained(*weapon);
    // Asks for the hero's weapon only now, since the selection above may have changed it.
    WeaponsController::SyncRuntimeGunState(hero->Weapon());
    WeaponsController::HudSlotsChanged.Raise();
}

}
