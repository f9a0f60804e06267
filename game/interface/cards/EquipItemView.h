#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ItemCard.h"

namespace Tolvane {

using namespace Engine;

class WeaponData;

// The card of a weapon or a piece of gear: the level at which it was found, power, stars, how far it is upgraded, and
// whether it is new. Pages say after each Refresh whether it is chosen or locked.
class EquipItemView : public ItemCard {
public:
    // A weapon that lies in no backpack, as it is at that level. It can't be pressed.
    void RefreshForTipsFromWeapon(const WeaponData* weapon, int level);
    // Gear adds a share to the hero's power, weapons have a power of their own.
    static std::string PowerOf(const ItemData& item);
    void SetSelected(bool isSelected) { selectedRoot->SetActive(isSelected); }
    void SetLocked(bool isLocked) { lockRoot->SetActive(isLocked); }

private:
    void ShowItem(const ItemData& item, const ItemTableRow* row) override;
    void ShowNothing() override;
    void HideMarks();

    Ref<Label> levelText, powerText;
    Ref<SceneObject> starListRoot;  // its first child is the star
    Ref<SceneObject> newRoot;
    Ref<SceneObject> upgradesRoot, upTipsRoot;  // how far it is raised; more clearly while the next level can be paid
    Ref<Label> upgradesText;
    Ref<SceneObject> selectedRoot, lockRoot;
    BOOST_DESCRIBE_CLASS(EquipItemView, (ItemCard), (), (),
                         (levelText, powerText, starListRoot, newRoot, upgradesRoot, upTipsRoot, upgradesText,
                          selectedRoot, lockRoot))
};

}
