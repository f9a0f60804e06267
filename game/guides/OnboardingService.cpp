#include "game/guides/OnboardingService.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <ranges>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "game/guides/EquipmentUpgradeCloseGuideBridge.h"
#include "game/guides/TutorialProgressSave.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/lobby/MainMenuTaskPill.h"
#include "game/pages/lobby/UIBossSupplyController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/parcels/ChestRevealPopup.h"
#include "game/pages/parcels/UIChestPreviewTips.h"
#include "game/pages/parcels/UIChestSlotPanel.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/services/Lasting.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(OnboardingService)

namespace {

constexpr float DefaultGuideStepTimeoutSeconds = 30;
constexpr float SecondsToRead = 0.5f;  // nobody turns down what he hasn't read
constexpr int MostShowings = 2;
constexpr float MostVainSeconds = 2;  // while a page still builds up what a bubble is to point at

TutorialProgressSave& Progress() { return TutorialProgressSave::Get(); }

bool IsShown(std::type_index page) {
    return std::ranges::any_of(UIController::DisplayedPages(),
                               [page](const UIPage* shown) { return std::type_index(typeid(*shown)) == page; });
}

// By another way: who finds no room for a reward is led to recycling, who made gear from the gear tab is back there.
bool IsThereAlready(PlayerAction awaited) {
    switch (awaited) {
        case PlayerAction::OpensRecycling: return UIController::IsDisplayed<UIRecycle>();
        case PlayerAction::OpensGearTab:
            return UIController::IsDisplayed<UIInventoryMain>() &&
                   UIController::GetPage<UIInventoryMain>()->IsCurrentTab(InventoryTab::Equipment);
        default: return false;
    }
}

bool LetsPressesThrough(const UIPage* page) {
    const auto* group = page->GetComponent<CanvasGroup>();
    return group && !group->BlocksHits();
}

// Whether the page takes the player's presses.
bool IsInFront(std::type_index page) {
    std::vector<UIPage*> pages = UIController::DisplayedPages();
    std::erase_if(pages, &LetsPressesThrough);
    if (pages.empty()) return false;
    const UIPage& front = *pages.back();
    if (std::type_index(typeid(front)) != page) return false;
    if (page == typeid(UIInventoryMain)) return !UIController::GetPage<UIInventoryMain>()->IsOfferingRoom();
    return page != typeid(UIMainMenu) || !UIController::GetPage<UIMainMenu>()->IsCovered();
}

bool IsPressOn(const RectTransform& target) {
    std::vector<EventSystem::Hit> hits = EventSystem::HitsAt(Input::PrimaryPosition());
    if (hits.empty()) return false;
    const SceneObject* button = EventSystem::FindHandler(&target.Object(), {PointerEventKind::Click});
    const SceneObject& control = button ? *button : target.Object();
    const SceneObject& pressed = *hits.front().object;
    // Between the cards of its list as well, to scroll.
    return pressed.IsBelow(control) || control.IsBelow(pressed);
}

// Whoever looks after his parcels or takes a reward first has turned nothing down.
bool IsBusyWithParcel() {
    const auto& menu = *UIController::GetPage<UIMainMenu>();
    // With a full backpack he is asked for room first.
    if (menu.IsMainTabSelected() && UIController::IsDisplayed<UIBtnsConfirmTips>()) return true;
    auto covers = [](const MainMenuArea* area) { return area && area->CoversMenu(); };
    return UIController::IsDisplayed<UIChestPreviewTips>() || AdsManager::IsShowing() ||
           covers(menu.Area<UIChestSlotPanel>()) || covers(menu.Area<ChestRevealPopup>());
}
bool IsPressOnParcels() {
    const auto* parcels = UIController::GetPage<UIMainMenu>()->Area<UIChestSlotPanel>();
    std::vector<EventSystem::Hit> hits = EventSystem::HitsAt(Input::PrimaryPosition());
    return parcels && !hits.empty() && hits.front().object->IsBelow(parcels->Object());
}
bool IsPressOnReward() {
    const auto* task = UIController::GetPage<UIMainMenu>()->Area<MainMenuTaskPill>();
    return task && task->IsDone() && IsPressOn(*RectTransform::Of(task->Object()));
}

// Lists open at their beginning, and what helps may lie further down.
void ScrollIntoView(const RectTransform& target) {
    constexpr float CoveredByButtons = 160;
    auto* list = target.GetComponentInParents<ScrollView>();
    if (list && list->IsVertical()) list->Reveal(target, CoveredByButtons);
}

}

void OnboardingService::Bootstrap() {
    static Lasting<OnboardingService> service("[ONBOARDING SERVICE]");
    service.Get().Object().GetOrAddComponent<EquipmentUpgradeCloseGuideBridge>();
}

void OnboardingService::OnCreated() {
    instance = this;
    OnSaveLoaded();
    ListenToPages();
}

// Another player, or another start of the game: whatever was under way begins anew.
void OnboardingService::OnSaveLoaded() {
    ClearActiveGuideVisuals();
    pendingGuideId = TutorialID::None;
    needsAreStale = true;
    for (const TutorialProgressSave::Entry& entry : Progress().Entries)
        Progress().SetStepIndex(static_cast<TutorialID>(entry.TutorialId), 0);
}

void OnboardingService::NotifyGameplaySessionFinished() {
    Progress().SetNextGuideBlockedUntilGameplay(false);
    if (instance) instance->needsAreStale = true;
}

void OnboardingService::OnFrame() {
    if (!UIController::IsDisplayed<UIMainMenu>()) return CancelActiveGuide("the menu has closed");
    // A lobby without a backpack has nothing that they lead to.
    if (!UIController::GetPage<UIInventoryMain>()) return;
    // First, since the tap that ends a step may have changed what would help.
    const GuideStep* step = CurrentStep();
    if (step && isStepOpen) WatchStep(*step);
    if (std::exchange(needsAreStale, false)) {
        needs = GuideNeeds::Look();
        if (!isStepOpen) EvaluateAndRefreshPendingGuide();
    }
    RefreshGuideRedDots();
    step = CurrentStep();
    if (!step || isStepOpen) return;
    if (!isAwaitingResult) TryShowStep(*step);
    else if (!IsShown(step->page)) CancelActiveGuide("its page has closed");
}

// ---- which guide ----

void OnboardingService::EvaluateAndRefreshPendingGuide() {
    SetPendingGuide(Progress().NextGuideBlockedUntilGameplay ? TutorialID::None : SelectHighestPriorityGuide());
}

TutorialID OnboardingService::SelectHighestPriorityGuide() const {
    using enum TutorialID;
    if (needs.hasNewWeapon)
        return UIController::IsDisplayed<UIInventoryMain>() ? InventoryEquipFlow : EquipNewWeaponHint;
    if (IsUnderWay()) return pendingGuideId;
    for (TutorialID guide : {InventoryRecycleFlow, WorkshopCraftFlow, TrialTowerEntryFlow, EquipmentUpgradeFlow})
        if (IsWanted(guide)) return guide;
    return None;
}

// New weapons come again and again; everything else is learned, or ignored, once and for all.
bool OnboardingService::IsWanted(TutorialID guide) const {
    if (Progress().HasFlowCompleted(guide) || Progress().GetShowCount(guide) >= MostShowings) return false;
    switch (guide) {
        case TutorialID::InventoryRecycleFlow: return needs.isInventoryFull;
        case TutorialID::WorkshopCraftFlow: return needs.hasCraftRecipeUnlocked;
        case TutorialID::TrialTowerEntryFlow: return needs.gameplayHuntUnlocked;
        case TutorialID::EquipmentUpgradeFlow: return needs.hasUpgradableWeapon;
        default: return false;
    }
}

bool OnboardingService::IsUnderWay() const { return isAwaitingResult || Progress().GetStepIndex(pendingGuideId) > 1; }

void OnboardingService::SetPendingGuide(TutorialID guide) {
    if (guide == pendingGuideId) return;
    ClearActiveGuideVisuals();
    if (pendingGuideId != TutorialID::None) Progress().SetStepIndex(pendingGuideId, 0);
    pendingGuideId = guide;
    vainSeconds = 0;
}

void OnboardingService::RefreshGuideRedDots() const {
    auto show = [isBlocked = Progress().NextGuideBlockedUntilGameplay](std::string_view path, bool isLit) {
        RedDotManager::SetRedDotCount(path, isLit && !isBlocked);
    };
    bool canCraft = IsWanted(TutorialID::WorkshopCraftFlow);
    const GuideStep* craftStep =
        GuideStep::Find(TutorialID::WorkshopCraftFlow, Progress().GetStepIndex(TutorialID::WorkshopCraftFlow));
    auto awaits = [craftStep](PlayerAction action) { return craftStep && craftStep->awaited == action; };
    show(RedDotPath::OnboardingEquip, needs.hasNewWeapon || canCraft || IsWanted(TutorialID::EquipmentUpgradeFlow));
    show(RedDotPath::OnboardingBtnMake, canCraft && awaits(PlayerAction::OpensWorkshop));
    show(RedDotPath::OnboardingTab, awaits(PlayerAction::OpensGearTab) || awaits(PlayerAction::PutsOnGear));
}

// ---- its steps ----

int OnboardingService::StepNumber() const {
    int number = std::max(Progress().GetStepIndex(pendingGuideId), 1);
    const GuideStep* step = GuideStep::Find(pendingGuideId, number);
    return step && IsThereAlready(step->awaited) ? number + 1 : number;
}

void OnboardingService::TryShowStep(const GuideStep& step) {
    const auto& menu = *UIController::GetPage<UIMainMenu>();
    // In the dark all ground looks free.
    if (menu.IsTabSliding() || Overlay::CatchesPresses() || IsBusyWithParcel()) return;
    const auto* boss = menu.Area<UIBossSupplyController>();
    if (step.page == typeid(UIMainMenu) && boss && boss->IsBlockingMainMenuGuide()) return;
    // The place of a parcel that is still on its way looks free, too.
    const auto* parcels = menu.Area<UIChestSlotPanel>();
    if (parcels && parcels->IsParcelComing()) return;
    bool isInFront = IsInFront(step.page);
    RectTransform* target = isInFront ? step.findTarget() : nullptr;
    vainSeconds += Time::Delta();
    if (target && target->Object().IsActive()) {
        constexpr float LongestMove = 0.7f;  // some never stand still
        if (StandsStill(*target) || vainSeconds > LongestMove) ShowGuideDialog(step, *target);
        return;
    }
    // It waits for what lies over its page, and a guide waits for the player to come by.
    if (!isInFront && (IsShown(step.page) || !IsUnderWay())) vainSeconds = 0;
    else if (vainSeconds > MostVainSeconds) CancelActiveGuide("Target missing");
}

// What a bubble would cover shows when everything has sprung up.
bool OnboardingService::StandsStill(const RectTransform& target) {
    Vector3 corner = target.Object().LocalToWorld({target.LocalRect().x, target.LocalRect().y, 0});
    return std::exchange(cornerOfTarget, corner) == corner;
}

void OnboardingService::WatchStep(const GuideStep& step) {
    if (IsBusyWithParcel()) return ClearActiveGuideVisuals();  // it comes back
    if (!IsInFront(step.page)) return CancelActiveGuide("another page has opened");
    RectTransform* target = step.findTarget();
    if (!target || !target->Object().IsActive()) return CancelActiveGuide("Target missing");
    // In another window its list may have scrolled, and other ground is free.
    bool isMisplaced = Screen::Size() != shownOnScreen && StandsStill(*target);
    // A tap that begins and ends in one frame has already led on.
    if (target != activeTarget || isMisplaced) return ShowGuideDialog(step, *target);
    if (Time::UnscaledNow() >= activeGuideExpireTime) return CancelActiveGuide("Step timeout");
    if (!Input::WasPrimaryPressed() || Time::UnscaledNow() < readAtTime) return;
    if (IsPressOn(*activeTarget) || IsPressOnParcels()) return;
    if (IsPressOnReward()) return SetPendingGuide(TutorialID::None);
    if (!activeDialog || !IsPressOn(*activeDialog->GetComponent<RectTransform>()))
        CancelActiveGuide("Pointer hit other target");
}

// Whoever taps the words or the hand means what they point at.
void OnboardingService::TapTarget() {
    if (!activeTarget) return;
    const Camera* camera = Canvas::Of(activeTarget->Object())->CurrentCamera();
    PointerEvent tap;
    tap.position = tap.pressPosition = RectTransform::WorldToScreen(activeTarget->WorldCenter(), camera);
    std::vector<EventSystem::Hit> hits = EventSystem::HitsAt(tap.position);
    // Its hand may lie there.
    std::erase_if(hits, [this](const EventSystem::Hit& hit) { return hit.object->IsBelow(activeDialog->Object()); });
    if (SceneObject* control = hits.empty() ? nullptr : EventSystem::FindPressed(hits.front().object.Get()))
        EventSystem::Send(*control, PointerEventKind::Click, tap);
}

void OnboardingService::ShowGuideDialog(const GuideStep& step, RectTransform& target) {
    int number = StepNumber();
    ClearActiveGuideVisuals();
    isStepOpen = true;
    activeTarget = &target;
    activeGuideExpireTime = Time::UnscaledNow() + DefaultGuideStepTimeoutSeconds;
    readAtTime = Time::UnscaledNow() + SecondsToRead;
    shownOnScreen = Screen::Size();
    Progress().SetStepIndex(pendingGuideId, number);

    ScrollIntoView(target);
    // In the lobby a hand taps, and the point makes room for it.
    constexpr float WidthOfHand = 40;
    bool hasHand = target.Object().IsBelow(UIController::GetPage<UIMainMenu>()->Object());
    Vector3 offset{hasHand ? WidthOfHand : 0, target.Height() / 2, 0};
    activeDialog = TutorialController::CreateTutorialDialogBoxLocalized(step.textId, "", target.Object(), offset);
    if (!activeDialog) return;
    activeDialog->SetDialogTopNearTarget(true);
    activeDialog->SetPointerVisible(hasHand);
    activeDialog->MoveToFreeGround();
    activeDialog->SetWhenTapped([this] { TapTarget(); });
}

void OnboardingService::ClearActiveGuideVisuals() {
    if (activeDialog) activeDialog->Disable();
    activeDialog = nullptr;
    activeTarget = nullptr;
    isStepOpen = isAwaitingResult = false;
    vainSeconds = 0;
}

// It stays away until something changes.
void OnboardingService::CancelActiveGuide(const char* reason) {
    if (pendingGuideId == TutorialID::None) return;
    Log::Info("[Onboarding] cancelled: {} ({})", boost::describe::enum_to_string(pendingGuideId, ""), reason);
    if (isStepOpen && Time::UnscaledNow() >= readAtTime) Progress().IncrementShowCount(pendingGuideId);
    SetPendingGuide(TutorialID::None);
}

// ---- what the player does ----

bool OnboardingService::PointsAt(const ItemData& item) const {
    const auto* card = activeTarget ? activeTarget->GetComponentInChildren<EquipItemView>() : nullptr;
    return card && card->BoundItem() == &item;
}

void OnboardingService::OnPlayerBegan(PlayerAction action) {
    const GuideStep* step = CurrentStep();
    if (!isStepOpen || step->awaited != action) return;
    ClearActiveGuideVisuals();
    isAwaitingResult = true;
}

void OnboardingService::OnPlayerDid(PlayerAction action) {
    needsAreStale = true;
    const GuideStep* step = CurrentStep();
    if (!step || step->awaited != action || !(isStepOpen || isAwaitingResult)) return;
    int next = StepNumber() + 1;
    ClearActiveGuideVisuals();
    if (GuideStep::Find(pendingGuideId, next)) Progress().SetStepIndex(pendingGuideId, next);
    else EndGuide();
}

void OnboardingService::EndGuide() {
    using enum TutorialID;
    Progress().SetFlowCompleted(pendingGuideId, true);
    // The hint at a new weapon goes on with how to put it on, and who is in the tower plays already.
    if (pendingGuideId != EquipNewWeaponHint && pendingGuideId != TrialTowerEntryFlow)
        Progress().SetNextGuideBlockedUntilGameplay(true);
    SetPendingGuide(None);
}

}
