#pragma once

#include <functional>
#include <memory>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/interface/framework/UICurrencyView.h"
#include "game/interface/widgets/UITabGroup.h"
#include "game/pages/equipment/BackpackExpansion.h"
#include "game/pages/equipment/HeroSlots.h"
#include "game/pages/equipment/InventoryCards.h"
#include "game/pages/equipment/InventoryTips.h"
#include "game/pages/equipment/PuttingOn.h"
#include "game/pages/lobby/MainMenuTabPage.h"
#include "game/rules/inventory/InventoryFlowController.h"

namespace Tolvane {

using namespace Engine;

class UIRedDot;

// The page behind the lobby's Gear tab: the hero with the weapons he carries and the gear he wears, and everything else
// the player owns as cards. While it is open it is drawn anew after every change of the inventory. Each area is a class
// of its own and lies below; the page itself brings them together, and has the tabs and buttons.
class UIInventoryMain : public MainMenuTabPage, public IView<InventoryFlowModel> {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 150; }
    MainMenuTab Tab() const override { return MainMenuTab::Equip; }
    void OnTabOpened() override;
    void Apply(const InventoryFlowModel& model) override;
    void OnFrame() override { tips.CloseTipsOnOutsideInput(); }

    InventoryTab ResolveCurrentInventoryTab() const { return flow->Model().SelectedTab; }
    bool IsCurrentTab(InventoryTab tab) const { return ResolveCurrentInventoryTab() == tab; }
    void SetActiveTab(InventoryTab tab);
    void SetFirstTab(InventoryTab tab) { firstTab = tab; }  // of the next visit

    void OfferRoom() { expansion.Show(); }
    bool IsOfferingRoom() const { return expansion.IsOpen(); }

    // What a guide points at; empty while it can't be seen.
    using ItemFilter = std::function<bool(const ItemData&)>;
    RectTransform* FindNewWeaponSlotRect(const ItemFilter& isWanted = {}) const;
    RectTransform* FindNewEquipmentSlotRect() const;
    std::int64_t GetFirstNewWeaponInstanceId(const ItemFilter& isWanted = {}) const;  // 0: none
    RectTransform* FindEquipmentSlotRectByInstanceId(std::int64_t instanceId) const;
    RectTransform* FindUpgradeableWeaponSlotRect() const;
    RectTransform* GetEquipmentTabRect() const;
    Button* GetRecycleButton() const;  // for weapons
    Button* GetMakeButton() const;
    Button* GetDetailsButton() const { return btnDetails.Get(); }
    Button* GetPutOnButton() const { return tips.PutOnButton(); }

    // What the player does here, for guides.
    static inline Event<InventoryTab> InventoryTabChanged;
    static inline Event<ItemData&> InventoryDetailsOpened, InventoryWeaponSlotClicked;
    static inline Event<> MakeButtonClicked, RecycleButtonClicked, InventoryPutOnClicked;
    static inline Event<std::int64_t> WeaponEquipped, EquipmentEquipped;

private:
    friend class InventoryArea;

    void OnInventoryTabChanged(int index);
    void OnBtnDetails();
    void OnBtnMake();
    void OnBtnRecycle();
    static void TellMenu(bool isOpen);
    void RefreshTapPanelDisplayValues();
    static ItemFilter IsNewOfType(BigType type, const ItemFilter& isWanted);

    std::unique_ptr<InventoryFlowController> flow;
    InventoryTab firstTab = InventoryTab::Weapons;
    Ref<UICurrencyView> currencies;
    Ref<UITabGroup> tabGroup;  // in the order of InventoryTab
    Ref<ScrollView> scroll;
    Ref<Button> btnBackpack, btnMake, btnRecycle, btnDetails;
    Ref<UIRedDot> makeRedDot, equipmentRedDot;

    InventoryCards grid;
    HeroSlots slots;
    BackpackExpansion expansion;
    InventoryTips tips;
    PuttingOn putOn;
    BOOST_DESCRIBE_CLASS(UIInventoryMain, (MainMenuTabPage), (), (),
                         (currencies, tabGroup, scroll, btnBackpack, btnMake, btnRecycle, btnDetails, makeRedDot,
                          equipmentRedDot, grid, slots, expansion, tips, putOn))
};

}
