/*
 * Fills the card either from an item, through ShowItem, or straight from weapon data for a tip.
 * The base class sets the picture before it calls ShowItem; RefreshForTipsFromWeapon sets it
 * itself and unbinds the item, so a press tells nobody. The tip and ShowNothing also take off the
 * chosen and locked marks, which ShowItem leaves as they are.
 */
#include "game/interface/cards/EquipItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EquipItemView)

std::string EquipItemView::PowerOf(const ItemData& item) {
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    if (!row || row->BigType != BigType::Equipment)
        return LocalizedNumberFormatter::Format(FightValueHelper::CalcEquipFightValue(item));
    if (item.InstanceId == 0) return "?";  // decided when he gets it
    // A ratio of 0.0525 reads 5.25%.
    return fmt::format("{:.2f}%", 100 * FightValueHelper::CalcWearFightPowerRatio(item));
}

void EquipItemView::ShowItem(const ItemData& item, const ItemTableRow* row) {
    int levelAtFirst = item.Attributes.TryGetInt(AttrKeys::InitLevel).value_or(0);
    // A stored first level of 3 is shown even when the item has reached 7, which then appears in
    // upgradesText. If it is absent or below 1, the present level stands in.
    levelText->SetText(LanguageTable::Format("ui-level-short", levelAtFirst >= 1 ? levelAtFirst : item.Level));
    powerText->SetText(PowerOf(item));
    RepeatedChild::Show(*starListRoot, FightValueHelper::GetMaxStar(item));
    newRoot->SetActive(item.IsNew());
    upgradesRoot->SetActive(ItemTable::IsWeaponBigType(row));
    upgradesText->SetText(fmt::format("{}/{}", item.Level, FightValueHelper::GetMaxLevel(item)));
    upTipsRoot->SetActive(WeaponUpgradeChecker::CanUpgrade(item));
}

void EquipItemView::RefreshForTipsFromWeapon(const WeaponData* weapon, int level) {
    if (!weapon) return Clear();
    Unbind();
    const ItemTableRow* row = ItemTable::Get(ItemTable::GetWeaponId(weapon->ID()));
    ShowPicture(row);
    levelText->SetText(LanguageTable::Format("ui-level-short", level));
    const WeaponUpgrade* stage = weapon->GetCurrentUpgrade();
    powerText->SetText(LocalizedNumberFormatter::Format(stage ? stage->Power() : 0));
    // Without a row or an entry for its quality, the card falls back to one star.
    const WeaponQualityOfStarTableRow* quality = row ? WeaponQualityOfStarTable::Get(row->Quality) : nullptr;
    RepeatedChild::Show(*starListRoot, quality ? quality->MaxStar : 1);
    HideMarks();
}

void EquipItemView::ShowNothing() {
    levelText->SetText("");
    powerText->SetText("");
    RepeatedChild::Show(*starListRoot, 0);
    HideMarks();
}

void EquipItemView::HideMarks() {
    for (const auto& mark : {newRoot, upgradesRoot, selectedRoot, lockRoot}) mark->SetActive(false);
}

}
