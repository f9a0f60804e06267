/*
 * Gathers answers from the inventory, the upgrade checker, the workshop and the unlock rules into
 * one value. Look keeps nothing, so its result is a snapshot that ages with the next change;
 * OnboardingService takes a new one when its needs are stale. The weapon test is shared with the
 * step that searches for a card, so that need and target follow the same rule.
 */
#include "game/guides/GuideNeeds.h"

#include <algorithm>

#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"
#include "game/rules/workshop/WorkShopSave.h"

namespace Tolvane {

namespace {

bool HasAnyCraftRecipeUnlocked() {
    if (!FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::FeatureWorkshop)) return false;
    // The workshop level isn't read directly but worked out from the total experience.
    int level = WorkShopLevelUpTable::ResolveLevelFromTotalExperience(WorkShopSave::Get().TotalExperience);
    return std::ranges::any_of(WorkShopMakeFunctionTable::EnumerateRows(), [level](const auto* recipe) {
        // A recipe with UnlockLevel 3 counts from level 3 on, and only if the workshop page also
        // calls it ready.
        return recipe->MakeType == WorkshopMakeType::Craft && recipe->UnlockLevel <= level &&
               UIWorkshop::IsGuideCraftRecipeReady(recipe->MakeType, recipe->Id);
    });
}

}

GuideNeeds GuideNeeds::Look() {
    const InventoryFlowModel& model = InventoryFlowRuntime::Model();
    auto isWorthPuttingOn = [](const auto& entry) { return CanStartNewWeaponEquipGuide(*entry.second); };
    return {.hasNewWeapon = std::ranges::any_of(model.ItemMap(), isWorthPuttingOn),
            .hasUpgradableWeapon = WeaponUpgradeChecker::TryPickOnboardingUpgradeableWeapon() != nullptr,
            .isInventoryFull =
                model.GetUsedSlotCount(InventoryTab::Weapons) >= model.GetSlotCapacity(InventoryTab::Weapons),
            .hasCraftRecipeUnlocked = HasAnyCraftRecipeUnlocked(),
            .gameplayHuntUnlocked = FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::GameplayHunt)};
}

bool GuideNeeds::CanStartNewWeaponEquipGuide(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    // The lines below use row without a check and rely on this one to turn away an item that has
    // none.
    if (!item.IsNew() || !ItemTable::IsWeaponBigType(row) || WeaponRoster::IsConfiguredInitialWeaponItem(&item) ||
        WeaponQuickSlots::IsCarried(item))
        return false;
    int kind = WeaponQuickSlots::GetWeaponIndex(WeaponQuickSlots::GetWeapon(row->WeaponId));
    int slot = WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(kind);
    // No preferred slot means no guide for this weapon.
    if (slot < 0) return false;
    const WeaponData* former = WeaponQuickSlots::GetWeaponDataAtHudSlot(slot);
    const ItemData* carried = WeaponQuickSlots::TryResolveInventoryItemForWeaponBarDisplay(former);
    // An empty slot welcomes a new weapon of whatever strength. Otherwise it must be strictly
    // stronger: against 120, 121 will do and 120 won't.
    return !carried || FightValueHelper::CalcEquipFightValue(item) > FightValueHelper::CalcEquipFightValue(*carried);
}

}
