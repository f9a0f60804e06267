/*
 * Holds the lobby page together: it collects the areas, passes shows, hides and new numbers on to
 * them, and switches between tabs. OpenAtOnce puts a tab in place without movement, when the page
 * is shown or when nobody would see it slide. A press otherwise goes from OnTabClicked to
 * SlideBetween, which moves the lobby's content and the tabs' pages together. currentTab names the
 * new tab from the start of the slide, and isTabSliding keeps further presses out until it ends.
 * The bubble for short tips has its own timer.
 */
#include "game/pages/lobby/UIMainMenu.h"

#include <algorithm>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/interface/framework/FunctionUnlockGate.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIRedDot.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/pages/hud/WeaponHudSlotUpgradeRedDotSync.h"
#include "game/pages/lobby/MainMenuTabBar.h"
#include "game/pages/lobby/MainMenuTabPage.h"
#include "game/pages/lobby/WeaponTryOutPanelPage.h"
#include "game/pages/lobby/WorkshopCraftRedDotSync.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/AudioController.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIMainMenu)

namespace {

constexpr float TipSeconds = 1.5f, TipFadeSeconds = 0.25f;
constexpr float TipGap = 12;

}

void UIMainMenu::Init() {
    tabBar->Init();
    tabBar->Pressed.Add(this, &UIMainMenu::OnTabClicked);
    // Nobody is called to a page that is still to come.
    if (PageOf(MainMenuTab::Equip)) equipRedDot->InitRedDotPath(RedDotPath::WorkshopEquip);
    // Inactive areas are included, since one that is switched off now may be shown later and needs
    // its Init too.
    for (MainMenuArea* area : GetComponentsInChildren<MainMenuArea>(Include::Inactive)) {
        area->Init(*this);
        areas.push_back(area);
    }
    ExperienceController::LevelIncreased.Add(this, &UIMainMenu::OnProgressOrLanguageChanged);
    LanguageTable::LanguageChanged.Add(this, &UIMainMenu::OnProgressOrLanguageChanged);
}

void UIMainMenu::PlayShowAnimation() {
    FunctionUnlockModel::EnsureInitialized();
    // Unlocks are brought up to date before the tab opens and the areas draw, so that they don't
    // show the state before the last run.
    FunctionUnlockModel::RefreshAllPendingUnlocks();
    UIGamepadButton::EnableTag(UIGamepadButtonTag::MainMenu);
    UIGamepadButton::DisableTag(UIGamepadButtonTag::Game);
    // It may be another player than before.
    WeaponHudSlotUpgradeRedDotSync::Refresh(InventoryFlowRuntime::Model());
    WorkshopCraftRedDotSync::Refresh(InventoryFlowRuntime::Model());
    OpenAtOnce(ChooseFirstTab());
    RefreshDisplayValues(true);
    for (const Ref<MainMenuArea>& area : areas) area->OnMenuShown();
    // Raised last, so that listeners find the tab open and every area drawn.
    MainMenuShown.Raise();
}

void UIMainMenu::PlayHideAnimation() {
    for (const Ref<MainMenuArea>& area : areas) area->OnMenuHidden();
    HideTip();
    // The page may be hidden in the middle of a slide. Left set, the flag would make every tab
    // deaf at the next show.
    isTabSliding = false;
    Object().SetActive(false);
}

void UIMainMenu::RefreshDisplayValues(bool isAnimated) {
    MainMenuDisplayState state = MainMenuFlowService::BuildDisplayState();
    for (const Ref<MainMenuArea>& area : areas) area->RefreshDisplay(state, isAnimated);
}

void UIMainMenu::OnProgressOrLanguageChanged() {
    // A hidden page needs nothing here, because each show draws everything anew.
    if (IsPageDisplayed()) RefreshDisplayValues();
}

bool UIMainMenu::IsCovered() const {
    return std::ranges::any_of(areas, [](const Ref<MainMenuArea>& area) { return area->CoversMenu(); });
}

bool UIMainMenu::IsFree() const {
    // Being displayed is not enough: a page that was opened later stands behind this one in the
    // list, and then the lobby is not free.
    return IsPageDisplayed() && IsMainTabSelected() && !isTabSliding && !IsCovered() &&
           UIController::DisplayedPages().back() == this;
}

// ---- tabs ----

MainMenuTab UIMainMenu::ChooseFirstTab() {
    // Asked in any case, even if the shop takes precedence below.
    MainMenuTab wanted = MainMenuFlowService::TakeFirstTab();
    auto& campaign = LevelSave::Get();
    // Reading clears the mark, so the shop opens by itself only once. The save has to follow, or
    // the mark would be back after a restart.
    if (std::exchange(campaign.PendingAutoOpenShopFromTrialVictory, false)) {
        SaveController::MarkAsSaveIsRequired();
        wanted = MainMenuTab::Shop;
    }
    // A tab without a page can't be opened, so the lobby's own content is shown instead.
    return PageOf(wanted) ? wanted : MainMenuTab::Main;
}

void UIMainMenu::OpenAtOnce(MainMenuTab tab) {
    currentTab = tab;
    tabBar->OpenAtOnce(tab);
    ShowContent(tab == MainMenuTab::Main);
    if (MainMenuTabPage* page = PageOf(tab)) ShowPageOfTab(*page);
}

void UIMainMenu::ApplyTrialVictoryDirectShopEntry() {
    if (PageOf(MainMenuTab::Shop)) OpenAtOnce(MainMenuTab::Shop);
}

void UIMainMenu::ShowPageOfTab(MainMenuTabPage& page) {
    UIController::ShowPage(page);
    // Without a slide the tab counts as opened at once; SlideBetween calls this only after the
    // movement.
    page.OnTabOpened();
}

void UIMainMenu::OnTabClicked(MainMenuTab tab) {
    if (isTabSliding) return;
    MainMenuTabPage* page = PageOf(tab);
    if (!page && tab != MainMenuTab::Main) {
        AudioController::PlayButtonSound();
        return ShowBottomRewardStyleTip(tabBar->Icon(tab), "ui_Coming_soon", "敬请期待");
    }
    if (tab == MainMenuTab::Shop && !FunctionUnlockGate::TryAccess(FunctionUnlockFeature::CommerceShop)) return;
    // The equipment page may have something else open, and starts over.
    if (tab == currentTab && tab != MainMenuTab::Equip) return;
    AudioController::PlayButtonSound();
    // A second finger may press a tab while it springs up.
    UIController::HidePage<WeaponTryOutPanelPage>();
    // Only the equipment tab gets here, and a missing page has already returned above, so the
    // pointer is valid.
    if (tab == currentTab) return ShowPageOfTab(*page);
    if (!IsPageDisplayed()) return OpenAtOnce(tab);  // nobody would see it slide
    // Nobody expects an advertisement for something here on another page.
    AdsManager::StopWaiting();
    TabChosen.Raise(tab);
    tabBar->Open(tab);
    // The routine gets the old tab, while currentTab already holds the new one. IsMainTabSelected
    // therefore answers for the destination during the slide.
    StartRoutine(SlideBetween(*std::exchange(currentTab, tab), tab));
}

Routine UIMainMenu::SlideBetween(MainMenuTab from, MainMenuTab to) {
    isTabSliding = true;
    // The order of the tabs decides the direction. Towards a later tab the new page comes from the
    // right (1) and the old one leaves to the left (-1); backwards it is the other way round.
    int side = from < to ? 1 : -1;
    if (MainMenuTabPage* page = PageOf(to)) {
        page->PrepareShowFromSide(side);
        UIController::ShowPage(*page);
    }
    if (MainMenuTabPage* page = PageOf(from)) {
        page->PrepareHideToSide(-side);
        UIController::HidePage(*page);
    }
    // The pages move by themselves. Each branch lasts SlideSeconds, so the lock on the tabs is
    // held as long as something moves.
    if (to == MainMenuTab::Main) co_await SlideContentIn(side);
    else if (from == MainMenuTab::Main) co_await SlideContentOut(-side);
    else co_await UnscaledSeconds(SlideSeconds);
    isTabSliding = false;
    if (MainMenuTabPage* page = PageOf(to)) page->OnTabOpened();
    if (to != MainMenuTab::Main) co_return;
    for (const Ref<MainMenuArea>& area : areas) area->OnMainTabOpened();
}

Routine UIMainMenu::SlideContentIn(int fromSide) {
    ShowContent(true);
    // The numbers may have changed while another tab was open.
    RefreshDisplayValues();
    // With a width of 1000 and coming from the left, x runs from -1000 to 0; with three quarters
    // of the eased way done it is -250.
    float way = static_cast<float>(fromSide) * GetComponent<RectTransform>()->Width();
    co_await Motion::PlayUnscaled(SlideSeconds,
                                  [=, this](float part) { PlaceContent(way * (1 - Motion::EaseOut(part))); });
}

Routine UIMainMenu::SlideContentOut(int toSide) {
    float way = static_cast<float>(toSide) * GetComponent<RectTransform>()->Width();
    co_await Motion::PlayUnscaled(SlideSeconds, [=, this](float part) { PlaceContent(way * Motion::EaseOut(part)); });
    // This also puts the content back to 0, so that it is in place when it is next shown.
    ShowContent(false);
}

void UIMainMenu::PlaceContent(float x) {
    for (const Ref<RectTransform>& rect : content) rect->SetAnchoredPosition({x, 0});
}

void UIMainMenu::ShowContent(bool isVisible) {
    PlaceContent(0);
    for (const Ref<RectTransform>& rect : content) rect->Object().SetActive(isVisible);
}

MainMenuTabPage* UIMainMenu::PageOf(MainMenuTab tab) {
    // Searched anew at each call and with inactive pages, so a page counts from the moment it is
    // in a scene. The first match wins.
    for (MainMenuTabPage* page : Scenes::FindAll<MainMenuTabPage>(Include::Inactive))
        if (page->Tab() == tab) return page;
    return nullptr;
}

RectTransform& UIMainMenu::GetEquipTabRect() const { return tabBar->Icon(MainMenuTab::Equip); }
RectTransform& UIMainMenu::GetMainBtnTabRect() const { return tabBar->Icon(MainMenuTab::Main); }
void UIMainMenu::SetBottomEquipTabButtonEnabled(bool isEnabled) {
    tabBar->SetTabEnabled(MainMenuTab::Equip, isEnabled);
}
void UIMainMenu::SetBottomBarInFront(bool isInFront) {
    auto& canvas = *tabBar->GetComponent<Engine::Canvas>();
    // One above the equipment page, so that the bar lies over it. That page has to exist when this
    // is called.
    canvas.SetOrder(PageOf(MainMenuTab::Equip)->SortingOrder() + 1);
    canvas.SetOwnOrder(isInFront);
}

// ---- the bubble ----

void UIMainMenu::ShowBottomRewardStyleTip(RectTransform& target, const std::string& textId, const std::string& fallback,
                                          float extraOffsetY) {
    // A tip asked for again gets its full time, not the rest of the last one.
    tipLifetime.Stop();
    // One that is still there keeps its text and only draws attention to itself.
    if (tip && tip->Object().IsActive()) {
        tip->ReplayAlphaPulse(0.25f, 0.14f);
    } else {
        // For a control 100 high that is 50 + 12 = 62 upwards, plus the extra offset.
        Vector3 offset{0, target.Height() / 2 + TipGap + extraOffsetY, 0};
        tip = TutorialController::CreateTutorialDialogBoxLocalized(textId, fallback, target.Object(), offset);
        if (!tip) return;
        tip->SetDialogTopNearTarget(true);
    }
    tipLifetime = StartRoutine(HideTipLater());
}

Routine UIMainMenu::HideTipLater() {
    co_await UnscaledSeconds(TipSeconds);
    if (tip) tip->DisableWithFade(0, TipFadeSeconds);
    // Let go as soon as the fade begins, so that a new request makes a new bubble and doesn't
    // pulse one that is vanishing.
    tip = nullptr;
}

void UIMainMenu::HideTip() {
    // At once and without a fade. The timer may still run out afterwards and then finds no tip.
    if (tip) tip->Disable();
    tip = nullptr;
}

}
