#pragma once

#include <optional>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/pages/equipment/InventoryArea.h"
#include "game/rules/inventory/ItemData.h"
#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

using namespace Engine;

// A card flies from the tips to its slot. When the weapon bar is full the player is asked which weapon gives way.
class PuttingOn : public InventoryArea {
public:
    void Init(UIInventoryMain& owner);
    void OnPutOnClicked();  // what the tips show
    void OnPutOnReplaceSlotClicked(int hudSlot);
    // Whatever has not been put on by now stays in the backpack.
    void ResetPutOn();

    bool IsPuttingOn() const { return isSelectingSlot || routine.IsRunning(); }
    bool IsSelectingSlot() const { return isSelectingSlot; }
    // Of the hero, once he has put it on; empty while he would have to choose which weapon gives way.
    static std::optional<std::int64_t> PowerChangeBy(const ItemData& item);
    // The gear worn in its place. A weapon takes that of another one of its kind, although there may be free slots.
    static const ItemData* WhatGivesWayTo(const ItemData& item);
    static bool ItemRowIsRoleWearEquipment(const ItemData& item);
    static WeaponData* WeaponOf(const ItemData& item);

private:
    static std::optional<int> TargetSlotOf(const ItemData& item);  // -1: the weapon bar is full
    void TakeCardOffTips(ItemData& piece);
    Routine FlyToSlot(int slot);
    void CommitPutOn(ItemData& piece, int slot);
    void NotifyWearSuccess(ItemData& piece);
    Routine AskForSlot();
    Routine ShakeSlots();
    void PoseSlot(int slot, float degrees, float growth);
    Routine HideSelectSlotText();
    void EndSelection();

    Ref<CanvasGroup> selectSlotText;          // hides the cards while the player chooses
    Ref<Button> selectionGround;              // a press beside the slots changes nothing
    Ref<RectTransform> waitingPlace;          // of the card meanwhile
    std::vector<Ref<Button>> replaceButtons;  // over the slots of the weapon bar

    Ref<ItemData> item;
    RoutineHandle routine;
    Ref<SceneObject> flyingCard;
    Ref<SceneObject> hiddenCard;   // of the slot that it flies to
    bool isSelectingSlot = false;  // the player is asked which weapon gives way
    RoutineHandle shaking, textFade;
    BOOST_DESCRIBE_CLASS(PuttingOn, (), (), (), (selectSlotText, selectionGround, waitingPlace, replaceButtons))
};

}
