/*
 * Turns a weapon card into one fragment item: the weapon's id leads to a table row, and its
 * fragment goes into the inventory with a hint on screen. The level controller is told of the card
 * before that lookup.
 */
#include "game/world/level/loot/WeaponCardDropBehavior.h"

#include "engine/core/Log.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/world/level/LevelController.h"
#include "game/world/signs/GameDropHintService.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponCardDropBehavior)

void WeaponCardDropBehavior::ApplyReward(bool) {
    WeaponData* weapon = DropData().Weapon.Get();
    if (!weapon) return;
    LevelController::OnWeaponCardPicked(weapon, true);
    const WeaponFragmentTypeRow* row = WeaponFragmentTypeTable::Get(weapon->ID());
    // Without a usable fragment id there is neither an item nor a hint, just the warning.
    if (!row || row->FragmentItemID <= 0) {
        Log::Warning("[WeaponCardDrop] WeaponFragmentTypeTable 找不到 {} 的 FragmentItemID，跳过", weapon->ID());
        return;
    }
    {
        // Ends with the block, so the reason applies to AddItem alone.
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
        InventoryFlowRuntime::Model().AddItem(row->FragmentItemID, 1, 1);
    }
    GameDropHintService::ShowObtainedItem(row->FragmentItemID, 1);
}

}
