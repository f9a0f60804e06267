/*
 * Translates the events of the pages into player actions. A finished action goes to OnPlayerDid,
 * one whose result is still to come goes to OnPlayerBegan; both ignore what the current step
 * doesn't await, so pages report whether or not a guide is running. The last handlers only mark
 * the needs as stale, and OnFrame looks again. OnCreated calls this once; a second call would add
 * the handlers again.
 */
#include "game/guides/OnboardingService.h"
#include "game/guides/TutorialProgressSave.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/lobby/MainMenuStart.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/services/SaveController.h"

namespace Tolvane {

// What the pages tell, in the words of the guides.
void OnboardingService::ListenToPages() {
    using enum PlayerAction;
    // The handlers outlive this function, so they hold the action by value. They take whatever
    // arguments an event has and drop them.
    auto tells = [this](auto& event, PlayerAction action) {
        event.Add(this, [this, action](auto&&...) { OnPlayerDid(action); });
    };
    // For the deed that a guide is there to teach. It counts as learned even when done without the
    // guide, which then isn't offered any more.
    auto teaches = [this](auto& event, PlayerAction action, TutorialID guide) {
        event.Add(this, [this, action, guide](auto&&...) {
            TutorialProgressSave::Get().SetFlowCompleted(guide, true);
            OnPlayerDid(action);
        });
    };
    // Closes the bubble but keeps the guide waiting, until the success is told or the guide is
    // cancelled.
    auto begins = [this](auto& event, PlayerAction action) {
        event.Add(this, [this, action] { OnPlayerBegan(action); });
    };

    UIMainMenu::TabChosen.Add(this, [this](MainMenuTab tab) {
        if (tab == MainMenuTab::Equip) OnPlayerDid(OpensGear);
        if (tab == MainMenuTab::Main) OnPlayerDid(ReturnsToMap);
    });
    tells(MainMenuStart::TrialChallengeClicked, OpensTower);
    teaches(UITrialTower::TrialStartClicked, StartsFloor, TutorialID::TrialTowerEntryFlow);

    UIInventoryMain::InventoryWeaponSlotClicked.Add(this, [this](ItemData& item) {
        // Only the card that the bubble points at leads on; tapping another weapon doesn't.
        if (PointsAt(item)) OnPlayerDid(TapsCard);
    });
    UIInventoryMain::InventoryTabChanged.Add(this, [this](InventoryTab tab) {
        if (tab == InventoryTab::Equipment) OnPlayerDid(OpensGearTab);
    });
    // One button puts on both weapons and gear, so both actions are reported, and the awaited one
    // gets through.
    begins(UIInventoryMain::InventoryPutOnClicked, PutsOnWeapon);
    begins(UIInventoryMain::InventoryPutOnClicked, PutsOnGear);
    teaches(UIInventoryMain::WeaponEquipped, PutsOnWeapon, TutorialID::InventoryEquipFlow);
    // Not a lesson of its own: the workshop guide already counts as learned once something is
    // made.
    tells(UIInventoryMain::EquipmentEquipped, PutsOnGear);
    tells(UIInventoryMain::InventoryDetailsOpened, OpensDetails);
    tells(UIInventoryMain::RecycleButtonClicked, OpensRecycling);
    tells(UIInventoryMain::MakeButtonClicked, OpensWorkshop);

    teaches(ItemDetailsInfoWindow::OnItemLevelUpSuccess, LevelsUp, TutorialID::EquipmentUpgradeFlow);
    UIController::PageClosed.Add(this, [this](UIPage*, std::type_index page) {
        // The event comes for other pages, too.
        if (page == typeid(ItemDetailsInfoWindow)) OnPlayerDid(ClosesDetails);
    });

    UIRecycle::RecycleListWeaponClicked.Add(this, [this](ItemData& item) {
        if (PointsAt(item)) OnPlayerDid(PicksWeapon);
    });
    teaches(UIRecycle::OnRecycleSuccess, Recycles, TutorialID::InventoryRecycleFlow);
    tells(UIRecycle::RecycleBackClicked, LeavesRecycling);

    tells(UIWorkshop::WorkshopRecipeOpened, OpensRecipe);
    tells(UIWorkshop::OnMaterialCommitted, AddsMaterial);
    begins(UIWorkshop::WorkshopCraftButtonClicked, Makes);
    UIWorkshop::WorkshopCraftCancelled.Add(this, [this] {
        // Without a pending result, calling off a craft leaves the guide alone.
        if (isAwaitingResult) CancelActiveGuide("the player makes nothing");
    });
    teaches(UIWorkshop::OnCraftSuccess, Makes, TutorialID::WorkshopCraftFlow);
    // Noted with every successful craft, guide or not.
    UIWorkshop::OnCraftSuccess.Add(this, [](const auto&...) {
        TutorialProgressSave::Get().SetHasCraftedSinceTrigger(TutorialID::WorkshopCraftFlow, true);
    });
    tells(UIWorkshop::WorkshopReturnClicked, LeavesRecipe);
    tells(UIWorkshopMain::WorkshopMainReturnClicked, LeavesWorkshop);

    // Time to look again what would help.
    UIController::PageOpened.Add(this, [this](UIPage*, std::type_index page) {
        // Or-ed in, so that opening some other page doesn't clear a mark set earlier in the same
        // frame.
        needsAreStale |= page == typeid(UIMainMenu) || page == typeid(UIInventoryMain);
    });
    // Only a mark, so many changes in one frame cost a single look.
    InventoryFlowRuntime::Model().ItemsChanged.Add(this, [this] { needsAreStale = true; });
    FunctionUnlockModel::OnFeatureUnlocked.Add(this, [this](FunctionUnlockFeature) { needsAreStale = true; });
    SaveController::OnSaveLoaded.Add(this, &OnboardingService::OnSaveLoaded);
}

}
