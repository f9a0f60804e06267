/*
 * Holds a list of named routes from the lobby into pages and levels, and the setup that makes
 * those pages reachable and full. A route is a plain function that drives the player by taps or
 * calls the game directly, then returns whether it got there. Some routes wait for their page to
 * be displayed, others report no more than that their taps were accepted. The setup has to run in
 * the lobby before a route is taken, since it changes level, progress, money and inventory.
 */
#include "tests/play/Places.h"

#include "game/flow/GameFlowService.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/parcels/ChestRevealPopup.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/pages/results/UIGameOver.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Polls for up to ten seconds until the page is displayed, and gives false if it never is, so a
// route that ends here proves its arrival.
template <class Page>
bool Reaches(GamePlayer& player) {
    return player.WaitUntil([] { return UIController::IsDisplayed<Page>(); }, 10);
}

// The result is that of the tap and is taken before the wait, so true means the control could be
// pressed, not that something opened. Routes that must know more add Reaches. The second of
// waiting passes even after a failed tap.
bool TapAndWait(GamePlayer& player, const char* name) {
    bool isPressed = player.Tap(name);
    player.Wait(1);
    return isPressed;
}

// Gives the level a second to settle, so that a following tap or call meets a running game.
bool StartRun(GamePlayer& player) {
    bool isRunning = player.StartLevel();
    player.Wait(1);
    return isRunning;
}

}

const std::vector<Place>& Places() {
    // Built on the first call and kept, so the returned reference stays valid. The lambdas must
    // not capture anything, or they would no longer convert to the function pointer in Place.
    static const std::vector<Place> places = {
        {"lobby", [](GamePlayer&) { return true; }},
        {"shop",
         [](GamePlayer& player) {
             // Switches the tab on the main menu itself instead of tapping, so this works only
             // while that page exists.
             UIController::GetPage<UIMainMenu>()->SelectShopTab();
             return Reaches<UIShoppingMenu>(player);
         }},
        {"gear", [](GamePlayer& player) { return TapAndWait(player, "Equip"); }},
        {"more_places",
         [](GamePlayer& player) { return TapAndWait(player, "Equip") && TapAndWait(player, "btnBackpack"); }},
        {"details",
         [](GamePlayer& player) {
             // Opens the window from the lobby without passing the equipment page. It needs a
             // current weapon that has an item in the inventory, as both results are dereferenced.
             ItemDetailsInfoWindow::Show(
                 *FightValueHelper::TryPickInventoryItemForWeapon(*WeaponsController::GetCurrentWeapon()),
                 ItemDetailsWeaponListMode::HudBarBySlotIndex);
             return Reaches<ItemDetailsInfoWindow>(player);
         }},
        {"workshop",
         [](GamePlayer& player) {
             // The chain stops at the first step that fails, so a missing button does not cost the
             // ten seconds of waiting for the page.
             return TapAndWait(player, "Equip") && TapAndWait(player, "Make") && Reaches<UIWorkshopMain>(player);
         }},
        {"recycling",
         [](GamePlayer& player) {
             return TapAndWait(player, "Equip") && TapAndWait(player, "Recycle") && Reaches<UIRecycle>(player);
         }},
        {"tower", [](GamePlayer& player) { return TapAndWait(player, "Chanllenge") && Reaches<UITrialTower>(player); }},
        {"parcels", [](GamePlayer& player) { return TapAndWait(player, "TreasureBox01"); }},
        {"cards",
         [](GamePlayer&) {
             // Shows the popup with two fixed rewards, 100 coins and 5 diamonds, without opening
             // one of the player's chests. It returns at once and does not wait for the popup.
             UIController::GetPage<UIMainMenu>()->Area<ChestRevealPopup>()->BeginDirectChestOpen(
                 70010301,
                 {{.Type = ChestRewardType::Coins, .Amount = 100}, {.Type = ChestRewardType::Diamonds, .Amount = 5}});
             return true;
         }},
        {"settings", [](GamePlayer& player) { return TapAndWait(player, "SetBtn"); }},
        {"level", &StartRun},
        {"pause", [](GamePlayer& player) { return StartRun(player) && TapAndWait(player, "PauseBtn"); }},
        {"revive",
         [](GamePlayer& player) {
             // The condition itself deals the damage: the hit is repeated until TakeDamage returns
             // true, for up to ten seconds, and only then is the page awaited.
             return StartRun(player) &&
                    player.WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(1e6f); }, 10) &&
                    Reaches<UIGameOver>(player);
         }},
        {"failure",
         [](GamePlayer& player) {
             if (!StartRun(player)) return false;
             // Calls up the panel directly, so nobody has to lose the level first. The run must
             // have started, hence the early return above.
             GameFlowService::OpenFailPanel();
             return Reaches<UIFailPanel>(player);
         }},
        {"victory",
         [](GamePlayer& player) {
             if (!StartRun(player)) return false;
             // Reports the level as completed without playing it through.
             LevelController::OnLevelCompleted();
             return Reaches<UIComplete>(player);
         }},
    };
    return places;
}

// Coins and diamonds are added to what the player already owns, so the arguments are not the final
// balance.
void OpenEverything(int coins, int diamonds) {
    ExperienceController::SetLevelDev(10);
    LevelSave::Get().WorldIndex = 1;
    LevelSave::Get().LevelIndex = 2;
    CurrencyController::Add(CurrencyType::Coins, coins);
    CurrencyController::Add(CurrencyType::Diamonds, diamonds);
    InventoryFlowModel& backpack = InventoryFlowRuntime::Model();
    for (int item : {20010101, 20030401, 20060392, 50010101, 50020101, 50030101}) backpack.AddItem(item, 2, 1);
    for (int material : {10010001, 30000101, 40000101}) backpack.AddItem(material, 30, 0);
    // The id is asked of the service rather than written here, so the item given stays the one the
    // trial levels know.
    backpack.UpdateItem(TrialLevelFlowService::TrialPrivilegeItemId(), 5);
    for (int parcel : {70010101, 70010201, 70010301}) ChestSlotController::AddChest(parcel, {}, {});
}

}
