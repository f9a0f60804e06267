#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/widgets/UIRectDragManager.h"
#include "game/pages/equipment/InventoryArea.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/weapons/WeaponQuickSlots.h"

namespace Tolvane {

using namespace Engine;

// What the hero has on him: the weapon bar, his gear, and how strong they make him. A piece is taken off by dragging it
// away, or through the tips.
class HeroSlots : public InventoryArea {
public:
    static constexpr int SlotCount = 4;  // of the weapon bar and of the gear
    static_assert(SlotCount == WeaponHudSlotsSave::DefaultHudSlotCount && SlotCount == EquipmentWearSlots::SlotCount);

    void Init(UIInventoryMain& owner);
    void Apply();

    // False when it has to stay.
    bool TryRemoveWeaponFromHudSlot(int hudSlot);
    bool TryRemoveRoleEquipmentFromSlot(int roleSlot);

    static std::int64_t GetCurrentRoleShowPlayerPower();
    static void ShowPowerChangeTipsIfNeeded(std::int64_t previousPower);

    struct Slot {
        RectTransform& cell;
        EquipItemView& card;  // off while the slot is empty
    };
    Slot OfWeapon(int hudSlot) const;
    Slot OfGear(int roleSlot) const;

private:
    void ApplyWeaponBarSlots();
    void ApplyRoleShowEquipSlots();
    void RefreshRoleShowPlayerPowerText();
    void OnWeaponCardClicked(int hudSlot, SceneObject& card, ItemData& item);
    void OnRoleEquipSlotCardClicked(int roleSlot, SceneObject& card, ItemData& item);
    void OnEmptyGearPlaceClicked();
    using DragResult = const std::string&;  // the number of a slot; empty for none
    void OnWeaponSlotDragCompleted(SceneObject& dragged, DragResult fromSlot, DragResult toSlot);
    void OnRoleEquipSlotDragCompleted(SceneObject& dragged, DragResult fromSlot, DragResult toSlot);

    std::vector<Ref<RectTransform>> weaponBarRects, roleShowEquipRects;  // where cards are dropped
    std::vector<Ref<Button>> emptyGearPlaces;                            // seen while nothing is worn there
    Ref<UIRectDragManager> weaponDragManager, roleEquipDragManager;
    Ref<Label> roleShowPowerText;

    std::vector<Ref<EquipItemView>> weaponBarViews, roleShowEquipViews;
    BOOST_DESCRIBE_CLASS(HeroSlots, (), (), (),
                         (weaponBarRects, roleShowEquipRects, emptyGearPlaces, weaponDragManager, roleEquipDragManager,
                          roleShowPowerText))
};

}
