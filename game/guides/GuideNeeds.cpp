#include "game/guides/GuideNeeds.h"

#include <algorithm>

#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "game/rules/weapons/WaitingWeapons.h"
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

// On a full bar only the player can say which weapon of another kind he gives up.
bool HasPlaceOnBar(const ItemData& weapon) {
    const WeaponData* kind = WeaponQuickSlots::GetWeapon(ItemTable::Get(weapon.ItemId)->WeaponId);
    return WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(WeaponQuickSlots::GetWeaponIndex(kind)) >= 0;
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
    const ItemData* best = WaitingWeapons::TryPickBest(&CanStartNewWeaponEquipGuide);
    return best ? best->InstanceId : 0;
}

bool GuideNeeds::CanStartNewWeaponEquipGuide(const ItemData& item) {
    return item.IsNew() && !WeaponRoster::IsConfiguredInitialWeaponItem(&item) &&
           WaitingWeapons::PowerGainedWith(item) > 0 && HasPlaceOnBar(item);
}

}
