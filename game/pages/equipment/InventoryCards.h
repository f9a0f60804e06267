#pragma once

#include <functional>
#include <set>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/pages/equipment/InventoryArea.h"
#include "game/rules/inventory/InventoryFlowModel.h"

namespace Tolvane {

using namespace Engine;

// The cards of a tab: what the player owns, without what the hero has on him.
class InventoryCards : public InventoryArea {
public:
    static constexpr float CardScale = 1.2f;  // at which cards rest, here and on the weapon bar

    void Init(UIInventoryMain& owner) { SetPage(owner); }
    void Apply(const InventoryFlowModel& model);

    // At the beginning of a visit the cards spring up one after the other. At its end new weapons that were seen lose
    // their mark.
    void BeginVisit();
    void StopInventoryEntranceAnimation();
    void ClearViewedNewWeaponFlags();

    // Empty when no card that can be seen holds such a piece.
    RectTransform* FindCell(const std::function<bool(const ItemData&)>& isWanted) const;

    // The player chooses a slot meanwhile.
    float GearAlpha() const { return equipmentGroup->Alpha(); }
    void SetGearAlpha(float alpha) { equipmentGroup->SetAlpha(alpha); }

private:
    static std::vector<ItemData*> ItemsOfTab(const InventoryFlowModel& model);
    void SyncInventoryGridWithList(SceneObject& root, const std::vector<ItemData*>& items);
    void PlayInventoryEntranceAnimation(SceneObject& root);
    void RememberViewedNewWeapons(const std::vector<ItemData*>& items);

    Ref<SceneObject> resourcesRoot, equipmentRoot;  // the first child is the template of a card
    Ref<CanvasGroup> equipmentGroup;
    Ref<SceneObject> inventoryEmptyRoot;
    Ref<LocalizedRichText> inventoryEmptyText;
    Ref<Label> txtCapacity;

    std::set<std::int64_t> viewedNewWeaponInstanceIds;
    bool playsEntrance = false;
    RoutineHandle entrance;
    BOOST_DESCRIBE_CLASS(InventoryCards, (), (), (),
                         (resourcesRoot, equipmentRoot, equipmentGroup, inventoryEmptyRoot, inventoryEmptyText,
                          txtCapacity))
};

}
