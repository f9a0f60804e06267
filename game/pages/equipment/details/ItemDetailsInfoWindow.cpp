/*
 * Runs the details page of a weapon: it picks the list to browse through, draws header, model,
 * statistics and bonuses, and handles level-ups. Show opens the page, and BindItem stores the list
 * mode before it binds, because BuildBrowseList depends on that mode. A level-up of a weapon in a
 * quick slot measures the hero's power before and after and hands both totals to
 * UIPowerChangeTips. The last group of methods fills the same labels, rows and buttons with values
 * given directly, without an item.
 */
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/BackpackNavigation.h"
#include "game/pages/equipment/UIPowerChangeTips.h"
#include "game/pages/equipment/details/AttributeEntryView.h"
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/pages/equipment/details/MaterialView.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponDamage.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ItemDetailsInfoWindow)

namespace {

// Keeps the order of the slots. A slot that resolves to no item is left out, so a place in this
// list need not equal the slot's index.
std::vector<ItemData*> WeaponsOnBar() {
    std::vector<ItemData*> items;
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
        if (ItemData* item = WeaponQuickSlots::TryResolveInventoryItemForWeaponBarDisplay(
                WeaponQuickSlots::GetWeaponDataAtHudSlot(slot)))
            items.push_back(item);
    return items;
}

// Without a weapon or a current upgrade it counts as one bullet, for which the row adds no "times"
// text.
int BulletsPerShot(const ItemData& item) {
    const WeaponData* weapon = WeaponRoster::GetWeapon(ItemTable::GetWeaponId(item.ItemId));
    const WeaponUpgrade* stage = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    return stage ? stage->BulletsPerShot().firstValue : 1;
}

}

void ItemDetailsInfoWindow::Show(ItemData& item, ItemDetailsWeaponListMode mode) {
    UIController::ShowPage<ItemDetailsInfoWindow>();
    if (auto* page = UIController::GetPage<ItemDetailsInfoWindow>()) page->BindItem(item, mode);
}

void ItemDetailsInfoWindow::BindItem(ItemData& item, std::optional<ItemDetailsWeaponListMode> mode) {
    // The exchange stores the new mode and returns the old one, so the list is forgotten just when
    // the mode really changes. A call without a mode leaves both as they are. This comes before
    // Bind so that a list built from then on follows the new mode.
    if (mode && std::exchange(storedWeaponListMode, *mode) != *mode) ForgetBrowseList();
    Bind(item);
    // Stays hidden until ConfigureButtons is given an operation for it.
    compareButton->Object().SetActive(false);
    SetCanvasOverlayVisible(true, 1);
}

void ItemDetailsInfoWindow::PlayHideAnimation() {
    // In this mode BuildBrowseList returns the weapons tab unfiltered.
    storedWeaponListMode = ItemDetailsWeaponListMode::Unknown;
    weaponModelShow->Clear();
    // Goes together with clearing the view: if the old model were remembered, ShowHeader would
    // take the same weapon for already shown and leave the view empty at the next opening.
    shownModel = nullptr;
    ItemDetailsPage::PlayHideAnimation();
}

std::vector<ItemData*> ItemDetailsInfoWindow::BuildBrowseList() const {
    if (storedWeaponListMode == ItemDetailsWeaponListMode::HudBarBySlotIndex) return WeaponsOnBar();
    std::vector<ItemData*> items = InventoryFlowRuntime::Model().GetItemDatas(InventoryTab::Weapons);
    if (storedWeaponListMode == ItemDetailsWeaponListMode::Unknown) return items;
    // The other modes leave out carried weapons, but the item on show must be in its own list.
    // With A, B and C, where B is carried and on show, the result is A, C, B.
    std::erase_if(items, &UIPowerChangeTips::IsCurrentlyEquippedWeapon);
    if (std::ranges::find(items, CurrentItem()) == items.end()) items.push_back(CurrentItem());
    return items;
}

bool ItemDetailsInfoWindow::IsEquipped(const ItemData& item) const {
    return UIPowerChangeTips::IsCurrentlyEquippedWeapon(&item);
}

bool ItemDetailsInfoWindow::CanBeTakenOff() const {
    // More than one must be visible, so that a weapon remains on the bar after one is taken off.
    return WeaponQuickSlots::CountHudSlotsVisibleInInventoryWeaponBar() > 1;
}

// ---- what is shown ----

void ItemDetailsInfoWindow::ShowHeader(const ItemData& item) {
    ItemDetailsPage::ShowHeader(item);
    powerCountText->SetText(
        LanguageTable::Format("ui-ItemInfo-Power-Number", FightValueHelper::CalcEquipFightValue(item)));

    const WeaponData* weapon = WeaponRoster::GetWeapon(ItemTable::GetWeaponId(item.ItemId));
    SceneObject* model = weapon ? weapon->UITemplate() : nullptr;
    // A gun that rises a level goes on turning.
    if (model && model == shownModel) return;
    // Null is remembered too, so the next weapon with a model is shown afresh.
    shownModel = model;
    if (model) weaponModelShow->Show(*model);
    else weaponModelShow->Clear();
}

std::vector<ItemDetailsAttrView*> ItemDetailsInfoWindow::GetAttrSlots() const {
    // Clear switches rows off, so without the inactive ones a row cleared once would never be
    // found and filled again.
    return statisticsRoot->GetComponentsInChildren<ItemDetailsAttrView>(Include::Inactive);
}

void ItemDetailsInfoWindow::ShowStatistics(const ItemData& item) { ShowStatistics(item, GetAttrSlots()); }

// Walks the existing rows, not the attributes: with five rows and three attributes the last two
// are cleared, and attributes beyond the last row are not shown.
void ItemDetailsInfoWindow::ShowStatistics(const ItemData& weapon, const std::vector<ItemDetailsAttrView*>& rows) {
    const std::vector<WeaponShowAttr>& shown = ShownAttributes(weapon);
    std::size_t next = 0;
    for (ItemDetailsAttrView* row : rows) {
        if (next == shown.size()) {
            row->Clear();
            continue;
        }
        const WeaponShowAttr& attribute = shown[next++];
        if (attribute.AttrId != AttributeIndexId::Damage) {
            row->Refresh(AttributeIdOf(attribute), attribute.Value, 0);
            continue;
        }
        auto damage = static_cast<float>(WeaponDamage::OfPiece(weapon, weapon.Level).value_or(0));
        // A level without a damage value counts as 0. At the top level that could make the
        // difference negative, so the rise is then set to 0 without using this number.
        auto higher = static_cast<float>(WeaponDamage::OfPiece(weapon, weapon.Level + 1).value_or(0));
        row->Refresh(AttributeIdOf(attribute), damage, WeaponUpgradeChecker::IsMaxLevel(weapon) ? 0 : higher - damage,
                     BulletsPerShot(weapon));
    }
}

void ItemDetailsInfoWindow::ShowTerms(const std::vector<TermEntry>& terms) {
    propertyRoot->SetActive(!terms.empty());
    propertyTitleRoot->SetActive(!terms.empty());
    noTermsRoot->SetActive(terms.empty());
    std::string share = terms.empty() ? "" : Numbers::Print(FightValueHelper::CalcTermFightValue(terms) * 100, 1, 1);
    propertyTitleText->SetText(LanguageTable::Format("ui-ItemInfo-Affix-Power", share));

    // Three fill the width, more stand in two columns.
    constexpr std::size_t MostInOneColumn = 3;
    auto* grid = propertyRoot->GetComponent<GridLayout>();
    int columns = terms.size() > MostInOneColumn ? 2 : 1;
    float width = RectTransform::Of(*propertyRoot)->Width();
    // One gap fewer than columns. At a width of 410 and a spacing of 10, four terms get two
    // columns of 200 each, while three terms get one column of the full 410.
    float gaps = grid->Spacing().x * static_cast<float>(columns - 1);
    grid->SetCellSize({(width - gaps) / static_cast<float>(columns), grid->CellSize().y});
    RepeatedChild::Show(*propertyRoot, static_cast<int>(terms.size()));
    for (std::size_t i = 0; i < terms.size(); ++i)
        propertyRoot->Child(static_cast<int>(i)).GetComponent<AttributeEntryView>()->Refresh(terms[i]);
}

// ---- what the player does ----

void ItemDetailsInfoWindow::LevelUp(ItemData& item) {
    // Taken first, because once the level has risen the old total can no longer be calculated.
    std::int64_t previousPower = FightValueHelper::CalcCurrentPlayerFightPowerLong();
    ItemDetailsPage::LevelUp(item);
    OnItemLevelUpSuccess.Raise(item);
    // A weapon outside the quick slots brings up no tip, and neither do two equal totals, for
    // which Show returns at once.
    if (IsEquipped(item)) UIPowerChangeTips::Show(previousPower, FightValueHelper::CalcCurrentPlayerFightPowerLong());
}

void ItemDetailsInfoWindow::OpenRecycling() { BackpackNavigation::ShowRecyclePage(); }

// ---- what hints point at ----

Button* ItemDetailsInfoWindow::GetLevelUpButton() const {
    // Null while the button is hidden, so callers must check before pointing at it.
    return levelUpButton->Object().IsActive() ? levelUpButton.Get() : nullptr;
}

Button* ItemDetailsInfoWindow::GetActiveLevelUpOrBreakThroughButton() const {
    // Breaking through goes first when its button is active. Otherwise the level-up button is
    // tried, and the result is null if that is hidden as well.
    return breakThroughButton->Object().IsActive() ? breakThroughButton.Get() : GetLevelUpButton();
}

// ---- by hand ----

void ItemDetailsInfoWindow::RefreshHeader(const std::string& weaponName, const std::string& levelLine,
                                          const std::string& powerLine, const std::string& propertyTitle) {
    // These texts last until the next refresh from an item: ShowHeader writes the power line again
    // and ShowTerms the property title.
    weaponNameText->SetText(weaponName);
    levelCountText->SetText(levelLine);
    powerCountText->SetText(powerLine);
    propertyTitleText->SetText(propertyTitle);
}

void ItemDetailsInfoWindow::SetNeedMaterial(Sprite* icon, const std::string& countLine) {
    // Asks for a single child, however many materials were listed before.
    RepeatedChild::Show(*needItemsRoot, 1);
    needItemsRoot->Child(0).GetComponent<MaterialView>()->Show(icon, countLine);
}

void ItemDetailsInfoWindow::SetCompareIcons(Sprite* primary, Sprite* secondary) {
    comparePrimaryIcon->SetSprite(primary);
    compareSecondaryIcon->SetSprite(secondary);
}

void ItemDetailsInfoWindow::RefreshAttrSlots(const std::vector<AttrLine>& lines) {
    auto line = lines.begin();
    // Lines fill the rows in order; spare rows are cleared and spare lines dropped.
    for (ItemDetailsAttrView* row : GetAttrSlots()) {
        if (line == lines.end()) {
            row->Clear();
            continue;
        }
        row->Refresh(line->attributeId, line->currentValue, line->increase);
        ++line;
    }
}

void ItemDetailsInfoWindow::ConfigureButtons(std::function<void()> onClose, std::function<void()> onCompare,
                                             std::function<void()> onLevelUp, std::function<void()> onBreakThrough) {
    auto configure = [this](const Ref<Button>& button, const std::function<void()>& operation) {
        // Handlers add up, so without this a second call would make one press run both the old and
        // the new operation. An empty operation leaves the button with none.
        button->Clicked.RemoveAll();
        if (operation) button->Clicked.Add(this, operation);
    };
    configure(closeButton, onClose);
    configure(compareButton, onCompare);
    // Binding an item hides this button again, so call ConfigureButtons after BindItem.
    compareButton->Object().SetActive(onCompare != nullptr);
    configure(levelUpButton, onLevelUp);
    configure(breakThroughButton, onBreakThrough);
}

void ItemDetailsInfoWindow::SetCanvasOverlayVisible(bool visible, float alpha) {
    auto& group = *GetComponent<CanvasGroup>();
    // When hidden, the given alpha is ignored. When visible with an alpha of 0, the page cannot be
    // seen but still takes presses.
    group.SetAlpha(visible ? Clamp01(alpha) : 0);
    group.SetInteractable(visible);
    group.SetBlocksHits(visible);
}

}
