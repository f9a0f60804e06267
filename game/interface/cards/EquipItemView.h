#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ItemCard.h"

namespace Tolvane {

using namespace Engine;

class WeaponData;

// The card of a weapon or a piece of gear: level, power, stars, and whether it is new or can be raised a level. Pages
// say after each Refresh whether it is chosen or locked.
class EquipItemView : public ItemCard {
public:
    // A weapon that lies in no backpack, as it is at that level. It can't be pressed.
    void RefreshForTipsFromWeapon(const WeaponData* weapon, int level);
    void SetSelected(bool isSelected) { selectedRoot->SetActive(isSelected); }
    void SetLocked(bool isLocked) { lockRoot->SetActive(isLocked); }

private:
    void ShowItem(const ItemData& item, const ItemTableRow* row) override;
    void ShowNothing() override;
    void HideMarks();

    Ref<Label> levelText, powerText;
    Ref<SceneObject> starListRoot;  // its first child is the star
    Ref<SceneObject> newRoot, upTipsRoot;
    Ref<Label> upTipsLevelText;
    Ref<SceneObject> selectedRoot, lockRoot;
    BOOST_DESCRIBE_CLASS(EquipItemView, (ItemCard), (), (),
                         (levelText, powerText, starListRoot, newRoot, upTipsRoot, upTipsLevelText, selectedRoot,
                          lockRoot))
};

}
