/*
 * Runs the inventory page by passing work between the flow controller, which supplies the model,
 * and the areas for cards, slots, extra room, tips and putting on. A visit starts in
 * PlayShowAnimation, which picks the tab and opens the flow, and PlayHideAnimation winds it up.
 * Tab changes go through OnInventoryTabChanged to the flow, and Apply draws the model it is given.
 * The rest opens neighbouring pages and finds the buttons and cards that guides point at, with
 * null or 0 when there is nothing to point at.
 */
#include "game/pages/equipment/UIInventoryMain.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/FloatTips.h"
#include "game/interface/framework/FunctionUnlockGate.h"
#include "game/interface/framework/InventoryCapacityGuard.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/pages/equipment/BackpackNavigation.h"
#include "game/pages/equipment/FailPanelNavigation.h"
#include "game/pages/equipment/details/EquipDetailsInfoWindow.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIInventoryMain)

void UIInventoryMain::Init() {
    flow = std::make_unique<InventoryFlowController>(*this);
    tabGroup->OnSelectionChanged.Add(this, &UIInventoryMain::OnInventoryTabChanged);
    btnBackpack->Clicked.Add(this, [this] { expansion.Show(); });
    btnMake->Clicked.Add(this, &UIInventoryMain::OnBtnMake);
    btnRecycle->Clicked.Add(this, &UIInventoryMain::OnBtnRecycle);
    btnDetails->Clicked.Add(this, &UIInventoryMain::OnBtnDetails);
    grid.Init(*this);
    slots.Init(*this);
    expansion.Init(*this);
    tips.Init(*this);
    putOn.Init(*this);
    makeRedDot->InitRedDotPath(RedDotPath::WorkshopBtnMake);
    equipmentRedDot->InitRedDotPath(RedDotPath::WorkshopTab);
    UIWorkshopMain::Opened.Add(this, [] { BackpackNavigation::LeaveInventoryPage(); });
    for (Event<>* back : {&UIWorkshopMain::WorkshopMainReturnClicked, &UIRecycle::RecycleBackClicked})
        back->Add(this, [] { BackpackNavigation::ReturnToInventoryPage(); });
    InventoryCapacityGuard::OpenInventoryPage = &BackpackNavigation::OpenInventoryPage;
    InventoryCapacityGuard::OpenRecyclePage = &BackpackNavigation::OpenRecyclePage;
    InventoryCapacityGuard::OpenTakeApartPage = &BackpackNavigation::ShowTakeApartPage;
    Object().SetActive(false);
}

void UIInventoryMain::PlayShowAnimation() {
    TellMenu(true);
    expansion.Hide();
    tips.ResetScrollForTips();
    grid.BeginVisit();
    // A tab chosen with SetFirstTab holds for one visit: after SetFirstTab(Equipment) this visit
    // opens on Equipment, and the next one on Weapons again unless it is set anew.
    InventoryTab tab = std::exchange(firstTab, InventoryTab::Weapons);
    // The bar remembers the tab of the last visit.
    tabGroup->SelectTabIfChanged(static_cast<int>(tab));
    // If the bar reports the new tab while the model isn't visible yet, OnInventoryTabChanged
    // drops it, so the tab has to reach the flow here.
    flow->Open(tab);
    Arrive();
}

void UIInventoryMain::PlayHideAnimation() {
    TellMenu(false);
    grid.StopInventoryEntranceAnimation();
    // Forced, so that a card still on its way to a slot is dropped rather than put on after the
    // page has gone.
    tips.HideClickTips(true);
    expansion.Hide();
    flow->Dismiss();
    grid.ClearViewedNewWeaponFlags();
    Leave();
}

void UIInventoryMain::OnTabOpened() {
    FailPanelWeaponUpgradeNavigation::TryOpenWeaponDetailsIfPending();
    FailPanelMakeWeaponsNavigation::TryShowWorkshopIfPending();
    BackpackNavigation::GoOnIfPending();
}

void UIInventoryMain::TellMenu(bool isOpen) {
    auto* menu = UIController::GetPage<UIMainMenu>();
    if (!menu) return;
    menu->SetBottomEquipTabButtonEnabled(!isOpen);
    menu->SetBottomBarInFront(isOpen);
}

void UIInventoryMain::Apply(const InventoryFlowModel& model) {
    RefreshTapPanelDisplayValues();
    btnBackpack->Object().SetActive(model.SelectedTab != InventoryTab::Resources);
    grid.Apply(model);
    slots.Apply();
    expansion.Refresh();
}

// Coins and diamonds follow the inventory by themselves.
void UIInventoryMain::RefreshTapPanelDisplayValues() {
    MainMenuDisplayState state = MainMenuFlowService::BuildDisplayState();
    currencies->SetLevel(state.Level);
    currencies->SetExpFraction(state.Experience, state.NextLevelExperience);
    currencies->SetFillImmediate(state.Experience, state.NextLevelExperience);
}

void UIInventoryMain::SetActiveTab(InventoryTab tab) {
    tabGroup->SelectTabIfChanged(static_cast<int>(tab));
    // Before its first frame the bar tells nobody.
    if (!IsCurrentTab(tab)) OnInventoryTabChanged(static_cast<int>(tab));
}

void UIInventoryMain::OnInventoryTabChanged(int index) {
    // A negative index is no tab. A change while the page isn't visible is dropped too, since
    // PlayShowAnimation opens the flow with a tab of its own.
    if (index < 0 || !flow->Model().IsVisible) return;
    auto tab = static_cast<InventoryTab>(index);
    flow->SelectTab(tab);
    InventoryTabChanged.Raise(tab);
}

// ---- buttons ----

void UIInventoryMain::OnBtnDetails() {
    ItemData* item = tips.CurrentItem();
    if (!item) return FloatTips::Show(LanguageTable::Get("ui-details-select-first", "请先选择装备"));
    // The mode and the item are taken before the tips close, because CloseTips sets the mode to
    // None and the current item to null.
    bool isOnWeaponBar = tips.Mode() == ClickTipsWeaponBarMode::RemoveFromHudBar;
    tips.HideClickTips(true);
    const ItemTableRow* row = ItemTable::Get(item->ItemId);
    // Gear has a window of its own and returns here, so InventoryDetailsOpened is raised for other
    // items only.
    if (row && row->BigType == BigType::Equipment) return EquipDetailsInfoWindow::Show(*item);
    ItemDetailsInfoWindow::Show(*item, isOnWeaponBar ? ItemDetailsWeaponListMode::HudBarBySlotIndex
                                                     : ItemDetailsWeaponListMode::InventoryWeaponsExcludingEquipped);
    InventoryDetailsOpened.Raise(*item);
}

void UIInventoryMain::OnBtnMake() {
    if (!FunctionUnlockGate::TryAccess(FunctionUnlockFeature::FeatureWorkshop)) return;
    MakeButtonClicked.Raise();
    UIWorkshopMain::Open();
}

void UIInventoryMain::OnBtnRecycle() {
    // The one button has two meanings: gear is taken apart, which needs the workshop unlocked, and
    // the other tabs lead to recycling. RecycleButtonClicked belongs to the second alone, and
    // GetRecycleButton accordingly gives guides nothing on the Equipment tab.
    if (IsCurrentTab(InventoryTab::Equipment)) {
        if (FunctionUnlockGate::TryAccess(FunctionUnlockFeature::FeatureWorkshop))
            BackpackNavigation::ShowTakeApartPage();
        return;
    }
    RecycleButtonClicked.Raise();
    BackpackNavigation::ShowRecyclePage();
}

// ---- for guides ----

Button* UIInventoryMain::GetRecycleButton() const {
    return IsCurrentTab(InventoryTab::Equipment) ? nullptr : btnRecycle.Get();
}

Button* UIInventoryMain::GetMakeButton() const { return btnMake.Get(); }

RectTransform* UIInventoryMain::GetEquipmentTabRect() const {
    // Takes the enum value as child index, so the tabs must lie under the group in the order of
    // InventoryTab, with nothing else before them.
    return RectTransform::Of(tabGroup->Object().Child(static_cast<int>(InventoryTab::Equipment)));
}

RectTransform* UIInventoryMain::FindNewWeaponSlotRect(const ItemFilter& isWanted) const {
    return grid.FindCell(IsNewOfType(BigType::Weapon, isWanted));
}

RectTransform* UIInventoryMain::FindNewEquipmentSlotRect() const {
    return grid.FindCell(IsNewOfType(BigType::Equipment, {}));
}

std::int64_t UIInventoryMain::GetFirstNewWeaponInstanceId(const ItemFilter& isWanted) const {
    const RectTransform* cell = FindNewWeaponSlotRect(isWanted);
    return cell ? cell->GetComponent<EquipItemView>()->BoundItem()->InstanceId : 0;
}

RectTransform* UIInventoryMain::FindEquipmentSlotRectByInstanceId(std::int64_t instanceId) const {
    if (instanceId == 0) return nullptr;
    return grid.FindCell([instanceId](const ItemData& item) { return item.InstanceId == instanceId; });
}

RectTransform* UIInventoryMain::FindUpgradeableWeaponSlotRect() const {
    const ItemData* item = WeaponUpgradeChecker::TryPickOnboardingUpgradeableWeapon();
    // The item is checked in the loop condition: with none to upgrade, no slot is looked at. A
    // match counts only while its cell is active, as a guide can't point at a hidden one.
    for (int slot = 0; item && slot < HeroSlots::SlotCount; ++slot)
        if (auto [cell, card] = slots.OfWeapon(slot); card.BoundItem() == item && cell.Object().IsActive())
            return &cell;
    return nullptr;
}

UIInventoryMain::ItemFilter UIInventoryMain::IsNewOfType(BigType type, const ItemFilter& isWanted) {
    // Captures by value, so the filter keeps its own copy of isWanted and may outlive the
    // caller's. An empty isWanted lets every new item of the type through, except configured
    // initial weapons.
    return [=](const ItemData& item) {
        const ItemTableRow* row = ItemTable::Get(item.ItemId);
        return item.IsNew() && row && row->BigType == type && !WeaponQuickSlots::IsConfiguredInitialWeaponItem(&item) &&
               (!isWanted || isWanted(item));
    };
}

}
