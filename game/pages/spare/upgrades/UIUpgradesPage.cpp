/*
 * Runs the shared life of an upgrade page: Init prepares the layout, derived pages clone panels
 * into the row through AddPanelObject, and showing the page scrolls to the selected panel and
 * listens for currency changes until it is hidden. The gamepad's left and right move the selection
 * by one through SelectNeighbour, which relies on SelectedIndex matching the order of itemPanels.
 */
#include "game/pages/spare/upgrades/UIUpgradesPage.h"

#include "engine/ui/Screen.h"
#include "engine/ui/layout/Layout.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/framework/UISafeAreaTopOffset.h"
#include "game/interface/input/GamepadControl.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float ScrollElementWidth = 415, ScrollSideOffset = 50;
constexpr float WideScreen = 1.4f;  // width to height
constexpr float WideScreenExtraHeight = 60;
constexpr const char* Opened = "Opened";

}

void UIUpgradesPage::Init() {
    itemPanels.clear();
    if (backButton) {
        gamepadCloseButton = backButton->GetComponent<UIGamepadButton>();
        backButton->Clicked.Add(this, &UIUpgradesPage::BackButton);
    }
    // A 1500 by 1000 screen counts as wide, since 1000 * 1.4 = 1400 is less than 1500, and gets 60
    // more height.
    if (backgroundPanelRectTransform && Screen::Height() * WideScreen < Screen::Width())
        backgroundPanelRectTransform->SetHeight(backgroundPanelRectTransform->Height() + WideScreenExtraHeight);
    if (safeAreaRectTransform) safeAreaRectTransform->Object().GetOrAddComponent<UISafeAreaTopOffset>();
}

SceneObject* UIUpgradesPage::AddPanelObject() {
    if (!panelUITemplate) return nullptr;
    SceneObject& panel = Clone(*panelUITemplate, panelsContainer.Get());
    panel.SetLocalPosition({});
    panel.SetLocalRotation({});
    panel.SetLocalScale(1);
    return &panel;
}

void UIUpgradesPage::PlayShowAnimation() {
    InventoryFlowRuntime::Model().ItemUpdated.Add(this, &UIUpgradesPage::OnItemUpdated);
    if (backgroundPanelRectTransform) backgroundPanelRectTransform->SetAnchoredPosition({});
    // Panel positions are read right below to find the scroll target, so the row must be laid out
    // before that.
    if (panelsContainer) Layout::LayOutNow(RectTransform::Ensure(*panelsContainer));
    if (const UIUpgradeAbstractPanel* selected = PanelAt(SelectedIndex())) ScrollTo(ScrollPositionOf(*selected));
    for (const auto& panel : itemPanels) panel->OnPanelOpened();
    // Kept under a name so that PlayHideAnimation can cancel it; otherwise a page hidden within
    // 0.9 s would still report itself opened.
    CallLater(Opened, 0.9f, [this] {
        EnableGamepadButtonTag();
        UIController::OnPageOpened(this);
    });
}

void UIUpgradesPage::PlayHideAnimation() {
    CancelLater(Opened);
    InventoryFlowRuntime::Model().ItemUpdated.RemoveEvery(this, &UIUpgradesPage::OnItemUpdated);
}

void UIUpgradesPage::OnItemUpdated(int itemId, int) {
    if (itemId != CurrencyController::CoinItemId && itemId != CurrencyController::DiamondItemId) return;
    for (const auto& panel : itemPanels) panel->OnMoneyAmountChanged();
}

void UIUpgradesPage::OnFrame() {
    if (!Canvas() || !Canvas()->IsEnabled()) return;
    if (GamepadControl::WasButtonPressedThisFrame(GamepadButtonType::DLeft)) SelectNeighbour(SelectedIndex() - 1);
    else if (GamepadControl::WasButtonPressedThisFrame(GamepadButtonType::DRight)) SelectNeighbour(SelectedIndex() + 1);
}

UIUpgradeAbstractPanel* UIUpgradesPage::PanelAt(int index) const {
    bool exists = index >= 0 && index < static_cast<int>(itemPanels.size());
    return exists ? itemPanels[static_cast<std::size_t>(index)].Get() : nullptr;
}

void UIUpgradesPage::SelectNeighbour(int index) {
    UIUpgradeAbstractPanel* panel = PanelAt(index);
    // A locked neighbour ends the step: the walk doesn't jump over it to the next unlocked panel.
    // Past either end PanelAt gives null.
    if (!panel || !panel->IsUnlocked()) return;
    panel->Select();
    if (scrollView && scrollView->Content())
        ScrollTo(Clamp(ScrollPositionOf(*panel), 0, scrollView->Content()->Width()));
}

float UIUpgradesPage::ScrollPositionOf(const UIUpgradeAbstractPanel& panel) {
    // A panel at x = 1000 gives 1000 - 415 - 50 = 535, and ScrollTo puts the content at -535.
    // Panels near the start give a negative value, which SelectNeighbour clamps to 0.
    return panel.RectTransform().AnchoredPosition().x - ScrollElementWidth - ScrollSideOffset;
}

void UIUpgradesPage::ScrollTo(float position) {
    if (!scrollView || !scrollView->Content()) return;
    scrollView->Content()->SetAnchoredPosition({-position, 0});
    scrollView->StopMovement();
}

void UIUpgradesPage::BackButton() {
    HidePage([] { UIController::ShowPage<UIMainMenu>(); });
}

}
