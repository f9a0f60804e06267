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

std::int64_t FindNewestWeapon(const InventoryFlowModel& model) {
    std::int64_t newest = 0;
    for (const auto& [key, item] : model.ItemMap())
        if (GuideNeeds::CanStartNewWeaponEquipGuide(*item))
            newest = newest == 0 ? item->InstanceId : std::max(newest, item->InstanceId);
    return newest;
}

bool HasAnyCraftRecipeUnlocked() {
    if (!FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::FeatureWorkshop)) return false;
    int level = WorkShopLevelUpTable::ResolveLevelFromTotalExperience(WorkShopSave::Get().TotalExperience);
    return std::ranges::any_of(WorkShopMakeFunctionTable::EnumerateRows(), [level](const auto* recipe) {
        return recipe->MakeType == WorkshopMakeType::Craft && recipe->UnlockLevel <= level &&
               UIWorkshop::IsGuideCraftRecipeReady(recipe->MakeType, recipe->Id);
    });
}

}

GuideNeeds GuideNeeds::Look() {
    const InventoryFlowModel& model = InventoryFlowRuntime::Model();
    return {.newestWeapon = FindNewestWeapon(model),
            .hasUpgradableWeapon = WeaponUpgradeChecker::TryPickOnboardingUpgradeableWeapon() != nullptr,
            .isInventoryFull =
                model.GetUsedSlotCount(InventoryTab::Weapons) >= model.GetSlotCapacity(InventoryTab::Weapons),
            .hasCraftRecipeUnlocked = HasAnyCraftRecipeUnlocked(),
            .gameplayHuntUnlocked = FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::GameplayHunt)};
}

std::int64_t GuideNeeds::FindBestNewWeapon() {
    const ItemData* best = nullptr;
    for (const auto& [key, item] : InventoryFlowRuntime::Model().ItemMap())
        if (PowerGainedWith(*item) > (best ? PowerGainedWith(*best) : 0)) best = item.get();
    return best ? best->InstanceId : 0;
}

float GuideNeeds::PowerGainedWith(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    if (!item.IsNew() || !ItemTable::IsWeaponBigType(row) || WeaponRoster::IsConfiguredInitialWeaponItem(&item))
        return 0;
    const WeaponData* kind = WeaponRoster::GetWeapon(row->WeaponId);
    int weapon = WeaponRoster::GetWeaponIndex(kind);
    if (weapon < 0 || WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(weapon) < 0) return 0;
    // The first of its kind goes to the bar by itself.
    if (WeaponQuickSlots::IsCarried(item)) return 0;
    bool replacesAnother = WeaponQuickSlots::FindHudSlotContainingWeaponIndex(weapon) >= 0;
    float replaced = replacesAnother ? std::max(FightValueHelper::CalcWeaponFightValue(*kind), 0.0f) : 0;
    return FightValueHelper::CalcEquipFightValue(item) - replaced;
}

}
