#pragma once

#include <functional>
#include <memory>
#include <set>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/framework/UICurrencyView.h"
#include "game/interface/widgets/UIRectDragManager.h"
#include "game/interface/widgets/UITabGroup.h"
#include "game/pages/lobby/MainMenuTabPage.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

class UIRedDot;

// The page behind the lobby's Gear tab: the hero with the weapons he carries and the gear he wears, and everything else
// the player owns as cards. While it is open it is drawn anew after every change of the inventory. Each area has a
// source file and a record of its own:
//
//     UIInventoryMain.cpp       coming and going, tabs, buttons, what guides point at
//     UIInventoryGrid.cpp       the cards of a tab
//     UIInventorySlots.cpp      weapon bar, gear slots and power; taking off, dragging
//     UIInventoryExpansion.cpp  buying room in the backpack
//     UIInventoryTips.cpp       the panel beside a pressed card
//     UIInventoryPutOn.cpp      a card flies to its slot; a full weapon bar asks which weapon gives way
class UIInventoryMain : public MainMenuTabPage, public IView<InventoryFlowModel> {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 150; }
    MainMenuTab Tab() const override { return MainMenuTab::Equip; }
    void OnTabOpened() override;
    void Apply(const InventoryFlowModel& model) override;
    void OnFrame() override { CloseTipsOnOutsideInput(); }

    InventoryTab ResolveCurrentInventoryTab() const { return flow->Model().SelectedTab; }
    bool IsCurrentTab(InventoryTab tab) const { return ResolveCurrentInventoryTab() == tab; }
    void SetActiveTab(InventoryTab tab) { tabGroup->SelectTabIfChanged(static_cast<int>(tab)); }

    // What a guide points at; empty while it can't be seen.
    using ItemFilter = std::function<bool(const ItemData&)>;
    RectTransform* FindNewWeaponSlotRect(const ItemFilter& isWanted = {}) const;
    RectTransform* FindNewEquipmentSlotRect() const;
    std::int64_t GetFirstNewWeaponInstanceId(const ItemFilter& isWanted = {}) const;  // 0: none
    RectTransform* FindEquipmentSlotRectByInstanceId(std::int64_t instanceId) const;
    RectTransform* FindUpgradeableWeaponSlotRect() const;
    RectTransform* GetEquipmentTabRect() const;
    Button* GetRecycleButton() const { return btnRecycle.Get(); }
    Button* GetMakeButton() const { return btnMake.Get(); }
    Button* GetDetailsButton() const { return btnDetails.Get(); }
    Button* GetPutOnButton() const { return tips.putOnButton.Get(); }

    // What the player does here, for guides.
    static inline Event<InventoryTab> InventoryTabChanged;
    static inline Event<ItemData&> InventoryDetailsOpened, InventoryWeaponSlotClicked;
    static inline Event<> MakeButtonClicked, RecycleButtonClicked, InventoryPutOnClicked;
    static inline Event<std::int64_t> WeaponEquipped, EquipmentEquipped;

private:
    static constexpr int SlotCount = 4;  // of the weapon bar and of the gear
    static_assert(SlotCount == WeaponHudSlotsSave::DefaultHudSlotCount && SlotCount == EquipmentWearSlots::SlotCount);
    static constexpr float CardScale = 1.2f;  // at which cards of the grid and of the weapon bar rest

    void OnInventoryTabChanged(int index);
    void OnBtnDetails();
    void OnBtnMake();
    void OnBtnRecycle();
    static void TellMenu(bool isOpen);
    void RefreshTapPanelDisplayValues();

    std::unique_ptr<InventoryFlowController> flow;
    Ref<UICurrencyView> currencies;
    Ref<UITabGroup> tabGroup;  // in the order of InventoryTab
    Ref<ScrollView> scroll;
    Ref<Button> btnBackpack, btnMake, btnRecycle, btnDetails;
    Ref<UIRedDot> makeRedDot, equipmentRedDot;

    // ---- the cards of a tab: UIInventoryGrid.cpp ----

    struct Grid {
        Ref<SceneObject> resourcesRoot, equipmentRoot;  // the first child is the template of a card
        Ref<CanvasGroup> equipmentGroup;
        Ref<SceneObject> inventoryEmptyRoot;
        Ref<Label> txtCapacity;

        std::set<std::int64_t> viewedNewWeaponInstanceIds;
        bool playsEntrance = false;
        RoutineHandle entrance;
        BOOST_DESCRIBE_CLASS(Grid, (), (resourcesRoot, equipmentRoot, equipmentGroup, inventoryEmptyRoot, txtCapacity),
                             (), ())
    };
    Grid grid;

    void ApplyWeaponPageInventoryLists(const InventoryFlowModel& model);
    std::vector<ItemData*> ItemsOfTab(const InventoryFlowModel& model) const;  // without what the hero has on him
    void SyncInventoryGridWithList(SceneObject& root, const std::vector<ItemData*>& items);
    void PlayInventoryEntranceAnimation(SceneObject& root);
    void StopInventoryEntranceAnimation();
    Routine InventoryEntranceRoutine(SceneObject& root);
    void RememberViewedNewWeapons(const std::vector<ItemData*>& items);
    void ClearViewedNewWeaponFlags();
    static bool IsNewWeaponCard(const ItemData& item);
    static bool ItemRowIsRoleWearEquipment(const ItemData& item);
    RectTransform* FindCell(const ItemFilter& isWanted) const;
    static ItemFilter IsNewOfType(BigType type, const ItemFilter& isWanted);

    // ---- weapon bar, gear slots, power: UIInventorySlots.cpp ----

    struct Slots {
        std::vector<Ref<RectTransform>> weaponBarRects, roleShowEquipRects;  // where cards are dropped
        Ref<UIRectDragManager> weaponDragManager, roleEquipDragManager;
        Ref<Label> roleShowPowerText;

        std::vector<Ref<EquipItemView>> weaponBarViews, roleShowEquipViews;  // off while their slot is empty
        BOOST_DESCRIBE_CLASS(Slots, (),
                             (weaponBarRects, roleShowEquipRects, weaponDragManager, roleEquipDragManager,
                              roleShowPowerText),
                             (), ())
    };
    Slots slots;

    void InitSlots();
    void ApplyWeaponBarSlots();
    void ApplyRoleShowEquipSlots();
    void RefreshRoleShowPlayerPowerText();
    static std::int64_t GetCurrentRoleShowPlayerPower();
    static void ShowPowerChangeTipsIfNeeded(std::int64_t previousPower);
    void OnWeaponCardClicked(int hudSlot, SceneObject& card, ItemData& item);
    void OnRoleEquipSlotCardClicked(int roleSlot, SceneObject& card, ItemData& item);
    // False when it has to stay.
    bool TryRemoveWeaponFromHudSlot(int hudSlot);
    bool TryRemoveRoleEquipmentFromSlot(int roleSlot);
    void OnRemoveWeaponFromHudClicked();
    using DragResult = const std::string&;  // the number of a slot; empty for none
    void OnWeaponSlotDragCompleted(SceneObject* dragged, SceneObject* target, DragResult, DragResult);
    void OnRoleEquipSlotDragCompleted(SceneObject* dragged, SceneObject* target, DragResult, DragResult);

    // ---- buying room: UIInventoryExpansion.cpp ----

    struct Expansion {
        Ref<SceneObject> addTips;
        Ref<Button> btnMinus, btnAddIcon, btnClose, btnAddConfirm;
        Ref<Label> addText, addTipsCountText, addDiamondCountText;

        int purchaseCount = 1;
        BOOST_DESCRIBE_CLASS(Expansion, (),
                             (addTips, btnMinus, btnAddIcon, btnClose, btnAddConfirm, addText, addTipsCountText,
                              addDiamondCountText),
                             (), ())
    };
    Expansion expansion;

    void InitExpansion();
    void ShowBackpackExpandPopup();
    void RefreshBackpackExpandPopup();
    void HideBackpackExpandPopup() { expansion.addTips->SetActive(false); }
    void OnBackpackExpandMinusClicked();
    void OnBackpackExpandPlusClicked();
    void OnBackpackExpandConfirmClicked();

    // ---- the panel beside a pressed card: UIInventoryTips.cpp ----

    enum class ClickTipsWeaponBarMode {
        None,
        PutOnFromInventory,
        RemoveFromHudBar,
        PutOnEquipmentFromInventory,
        RemoveEquipmentFromRoleShow
    };
    struct Tips {
        Ref<RectTransform> panel;
        Ref<EquipItemView> card;
        Ref<Label> nameText, qualityText;
        Ref<ImageSwitcher> qualityMark;
        Ref<SceneObject> lines;  // what it can do
        Ref<Button> putOnButton, removeButton;
        Vector2 positionOffset;  // from the middle of the pressed card
        float bottomMargin = 0;  // between the panel and the page's lower edge

        ClickTipsWeaponBarMode mode = ClickTipsWeaponBarMode::None;
        Ref<ItemData> currentItem;
        int targetSlot = -1;  // of the weapon bar or of the gear, when something is to be taken off
        std::int64_t staysUntilFrame = 0;
        RoutineHandle rising, returning;
        float listYWhenPlaced = 0;         // scrolling from there closes the tips
        std::optional<float> listYBefore;  // where the player left the list that was lifted for the tips
        ScrollView::Movement usualMovement{};
        BOOST_DESCRIBE_CLASS(Tips, (),
                             (panel, card, nameText, qualityText, qualityMark, lines, putOnButton, removeButton,
                              positionOffset, bottomMargin),
                             (), ())
    };
    Tips tips;

    void InitTips();
    void OnEquipItemClicked(SceneObject& card, ItemData& item);
    void ShowClickTips(SceneObject& card, ItemData& item, ClickTipsWeaponBarMode mode, int targetSlot = -1);
    void ShowItemOnTips(ItemData& item);
    bool CanChangeWhatTipsShow() const;
    void PlaceTipsAt(const SceneObject& card);
    void CloseTipsOnOutsideInput();
    bool IsOnTipsOrCard(Vector2 screenPoint) const;
    // Unless forced it stays while something is being put on.
    void HideClickTips(bool force);
    void CloseTips();

    // The list rises with a card that lies too low, and comes back when the tips close.
    void LiftList(float way);
    Routine RaiseListAndTips(float way);
    void BringListBack();
    Routine ReturnList();
    void HoldList();
    void ReleaseList();
    float ListY() const { return scroll->Content()->AnchoredPosition().y; }
    void SetListY(float y);
    void ResetScrollForTips();  // at its start, and moving as ever

    // ---- putting on: UIInventoryPutOn.cpp ----

    struct PutOn {
        Ref<CanvasGroup> selectSlotText;          // hides the cards while the player chooses
        Ref<RectTransform> waitingPlace;          // of the card meanwhile
        std::vector<Ref<Button>> replaceButtons;  // over the slots of the weapon bar

        Ref<ItemData> item;
        RoutineHandle routine;
        Ref<SceneObject> flyingCard;
        Ref<SceneObject> hiddenCard;   // of the slot that it flies to
        bool isSelectingSlot = false;  // the player is asked which weapon gives way
        RoutineHandle shaking, textFade;
        BOOST_DESCRIBE_CLASS(PutOn, (), (selectSlotText, waitingPlace, replaceButtons), (), ())
    };
    PutOn putOn;

    void InitPutOn();
    bool IsPuttingOn() const { return putOn.isSelectingSlot || putOn.routine.IsRunning(); }
    void OnPutOnClicked();
    static std::optional<int> TargetSlotOf(const ItemData& item);  // -1: the weapon bar is full
    static WeaponData* WeaponOf(const ItemData& item);
    void TakeCardOffTips(ItemData& item);
    Routine FlyToSlot(int slot);
    void CommitPutOn(ItemData& item, int slot);
    void NotifyWearSuccess(ItemData& item);
    Routine AskForSlot();
    Routine ShakeSlots();
    void PoseSlot(std::size_t slot, float degrees, float growth);
    void OnPutOnReplaceSlotClicked(int hudSlot);
    Routine HideSelectSlotText();
    void EndSelection();
    void ResetPutOn();

    BOOST_DESCRIBE_CLASS(UIInventoryMain, (MainMenuTabPage), (), (),
                         (currencies, tabGroup, scroll, btnBackpack, btnMake, btnRecycle, btnDetails, makeRedDot,
                          equipmentRedDot, grid, slots, expansion, tips, putOn))
};

}
