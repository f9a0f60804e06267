/*
 * Keeps the onboarding guides as ordered lists of steps and hands out one step by its number. The
 * small functions before the table each find one thing to point at; the table holds them as
 * function pointers, and they run only when OnboardingService wants a target, so they see the page
 * as it is at that moment. An empty result means that there is nothing to point at now: a step not
 * yet shown waits a while for it, an open one is cancelled. A new step needs such a function, a
 * text and an action that OnboardingService::ListenToPages reports.
 */
#include "game/guides/GuideStep.h"

#include <map>
#include <vector>

#include "game/guides/GuideNeeds.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/UIInventoryMain.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/lobby/MainMenuStart.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/recycling/UIRecycle.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/pages/workshop/UIWorkshop.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Doesn't check that the page exists. TryShowStep and WatchStep ask for a target only after
// IsInFront has found the step's page displayed.
template <class Page>
const Page& Get() {
    return *UIController::GetPage<Page>();
}

// Passes emptiness on, so a button that a page can't offer becomes a missing target.
RectTransform* RectOf(const Component* part) { return part ? RectTransform::Of(part->Object()) : nullptr; }

// Cards spring up one after the other, and nobody can see those that are still to come.
RectTransform* OnceGrown(RectTransform* card) {
    // A card at scale 0.3 counts as missing, one at 0.6 is found. TryShowStep asks again every
    // frame, so the bubble comes once the card has grown.
    constexpr float HalfGrown = 0.5f;
    return card && card->Object().LocalScale().x > HalfGrown ? card : nullptr;
}

// ---- the lobby ----

RectTransform* EquipTab() { return &Get<UIMainMenu>().GetEquipTabRect(); }
// Belongs to the lobby, although its steps stand on the equipment page. That works because
// OnboardingService::OnFrame goes no further unless the lobby is displayed as well.
RectTransform* MainTab() { return &Get<UIMainMenu>().GetMainBtnTabRect(); }
RectTransform* TowerButton() { return RectOf(Get<UIMainMenu>().Area<MainMenuStart>()->GetChallengeButton()); }

// ---- the equipment page ----

RectTransform* NewWeapon() {
    return OnceGrown(Get<UIInventoryMain>().FindNewWeaponSlotRect(&GuideNeeds::CanStartNewWeaponEquipGuide));
}

RectTransform* UpgradeableWeapon() {
    const auto& page = Get<UIInventoryMain>();
    // The page's own choice goes first. Failing that, the weapon chosen by the checker is looked
    // up, the same call that decides hasUpgradableWeapon.
    if (RectTransform* slot = page.FindUpgradeableWeaponSlotRect()) return slot;
    const ItemData* weapon = WeaponUpgradeChecker::TryPickOnboardingUpgradeableWeapon();
    return weapon ? page.FindEquipmentSlotRectByInstanceId(weapon->InstanceId) : nullptr;
}

RectTransform* PutOnButton() {
    const Button* button = Get<UIInventoryMain>().GetPutOnButton();
    // A hidden button counts as missing; NewGear relies on this to fall back to the card.
    return button->Object().IsActive() ? RectOf(button) : nullptr;
}

// What was made last: first its card, then the button beside it.
RectTransform* NewGear() {
    // The target changes within one step: when a tap on the card brings up the button, WatchStep
    // sees a different target and shows the bubble there.
    if (RectTransform* button = PutOnButton()) return button;
    // Zero means none found yet, so the first new piece is taken whatever its id. The highest id
    // among the new ones wins: with 12 and 15 new and 17 already seen, it is 15.
    std::int64_t newest = 0;
    for (const ItemData* gear : InventoryFlowRuntime::Model().GetItemDatas(InventoryTab::Equipment))
        if (gear->IsNew() && (newest == 0 || gear->InstanceId > newest)) newest = gear->InstanceId;
    return Get<UIInventoryMain>().FindEquipmentSlotRectByInstanceId(newest);
}

RectTransform* DetailsButton() { return RectOf(Get<UIInventoryMain>().GetDetailsButton()); }
RectTransform* RecycleButton() { return RectOf(Get<UIInventoryMain>().GetRecycleButton()); }
RectTransform* WorkshopButton() { return RectOf(Get<UIInventoryMain>().GetMakeButton()); }
RectTransform* GearTab() { return Get<UIInventoryMain>().GetEquipmentTabRect(); }

// ---- the pages behind it ----

RectTransform* LevelUpButton() { return RectOf(Get<ItemDetailsInfoWindow>().GetActiveLevelUpOrBreakThroughButton()); }
RectTransform* CloseDetailsButton() { return RectOf(Get<ItemDetailsInfoWindow>().GetCloseButton()); }

RectTransform* RecyclableWeapon() { return OnceGrown(Get<UIRecycle>().GetFirstUnblockedWeaponRow()); }
RectTransform* ConfirmRecyclingButton() {
    const auto& page = Get<UIRecycle>();
    // One step covers both presses: first the page's confirm button, then the one in the second
    // question. The step ends only with the recycling itself.
    return RectOf(page.IsRecycleSecondConfirmShown() ? page.GetTipsRecycleButton() : page.GetRecycleConfirmButton());
}
RectTransform* LeaveRecyclingButton() { return RectOf(Get<UIRecycle>().GetRecycleBackButton()); }

RectTransform* ReadyRecipe() { return RectOf(Get<UIWorkshopMain>().GetFirstUnlockedCraftMakeButton()); }
RectTransform* LeaveWorkshopButton() { return RectOf(&Get<UIWorkshopMain>().GetReturnButton()); }
RectTransform* Material() { return Get<UIWorkshop>().GetFirstAvailableMaterialRowRect(); }
RectTransform* MakeButton() { return RectOf(&Get<UIWorkshop>().GetMakeCraftButton()); }
RectTransform* LeaveRecipeButton() { return RectOf(&Get<UIWorkshop>().GetReturnButton()); }

RectTransform* StartFloorButton() { return RectOf(Get<UITrialTower>().GetActiveStartBattleButton()); }

// ---- what follows what ----

using Guide = std::vector<GuideStep>;

// Built at the first call and never altered, so the pointers that Find gives out stay valid.
const std::map<TutorialID, Guide>& Guides() {
    using enum PlayerAction;
    // Pages are compared by their exact type, so an object of a class derived from one of these
    // wouldn't match.
    const std::type_index lobby = typeid(UIMainMenu), gear = typeid(UIInventoryMain),
                          details = typeid(ItemDetailsInfoWindow), recycling = typeid(UIRecycle),
                          workshop = typeid(UIWorkshopMain), recipe = typeid(UIWorkshop), tower = typeid(UITrialTower);
    // A step's number is its place in the list; picking a recipe is number 3 of WorkshopCraftFlow.
    // OnPlayerDid moves on to the next number, so the order here is the order of play.
    static const std::map<TutorialID, Guide> guides = {
        {TutorialID::EquipNewWeaponHint,
         {
             {lobby, EquipTab, "tut_new_equip_obtained", OpensGear},
         }},
        {TutorialID::InventoryEquipFlow,
         {
             {gear, NewWeapon, "tut_inv_click_weapon", TapsCard},
             {gear, PutOnButton, "tut_inv_click_putOn", PutsOnWeapon},
             {gear, MainTab, "tut_inv_click_mainBtn", ReturnsToMap},
         }},
        {TutorialID::EquipmentUpgradeFlow,
         {
             {lobby, EquipTab, "tut_upg_open_equip", OpensGear},
             {gear, UpgradeableWeapon, "tut_upg_click_weapon", TapsCard},
             {gear, DetailsButton, "tut_upg_click_details", OpensDetails},
             {details, LevelUpButton, "tut_upg_click_levelup", LevelsUp},
             {details, CloseDetailsButton, "tut_upg_click_close", ClosesDetails},
             {gear, MainTab, "tut_upg_go_battle", ReturnsToMap},
         }},
        {TutorialID::InventoryRecycleFlow,
         {
             {gear, RecycleButton, "tut_recycle_open", OpensRecycling},
             {recycling, RecyclableWeapon, "tut_recycle_pick_weapon", PicksWeapon},
             {recycling, ConfirmRecyclingButton, "tut_recycle_confirm", Recycles},
             {recycling, LeaveRecyclingButton, "tut_recycle_back_inventory", LeavesRecycling},
         }},
        {TutorialID::WorkshopCraftFlow,
         {
             {lobby, EquipTab, "tut_workshop_open_equip", OpensGear},
             {gear, WorkshopButton, "tut_workshop_open_make", OpensWorkshop},
             {workshop, ReadyRecipe, "tut_workshop_pick_recipe", OpensRecipe},
             {recipe, Material, "tut_workshop_pick_material", AddsMaterial},
             {recipe, MakeButton, "tut_workshop_click_make", Makes},
             {recipe, LeaveRecipeButton, "tut_workshop_return_inventory", LeavesRecipe},
             {workshop, LeaveWorkshopButton, "tut_workshopmain_return_inventory", LeavesWorkshop},
             {gear, GearTab, "tut_workshop_open_equipment_tab", OpensGearTab},
             {gear, NewGear, "tut_workshop_equip_crafted", PutsOnGear},
             {gear, MainTab, "tut_workshop_go_battle", ReturnsToMap},
         }},
        {TutorialID::TrialTowerEntryFlow,
         {
             {lobby, TowerButton, "tut_trial_open", OpensTower},
             {tower, StartFloorButton, "tut_trial_start", StartsFloor},
         }},
    };
    return guides;
}

}

const GuideStep* GuideStep::Find(TutorialID guide, int number) {
    auto steps = Guides().find(guide);
    // Number 0, a guide not yet begun, gives nothing, and RefreshGuideRedDots counts on that. The
    // number behind the last gives nothing either, which tells OnPlayerDid that the guide is over:
    // EquipNewWeaponHint has a step 1 but no step 2.
    if (steps == Guides().end() || number < 1 || number > static_cast<int>(steps->second.size())) return nullptr;
    // The check above keeps number at 1 or more, so the subtraction can't wrap around in the cast.
    return &steps->second[static_cast<std::size_t>(number - 1)];
}

}
