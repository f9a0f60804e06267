#pragma once

#include <functional>

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

using namespace Engine;

class WeaponData;

// A small card of a weapon on the colour of its rarity: one that the player has, or one of the roster.
class WeaponCard02View : public Component {
public:
    using ItemClicked = std::function<void(SceneObject& card, ItemData& item)>;
    using WeaponClicked = std::function<void(SceneObject& card, WeaponData& weapon)>;

    // Without anything to show the card is cleared.
    void Refresh(ItemData* item, ItemClicked onItemClicked = {});
    void Refresh(WeaponData* weapon, int level, WeaponClicked onWeaponClicked = {});
    void Clear();

    void OnCreated() override;

private:
    void Show(const WeaponData* weapon, int level);
    void OnClicked();

    std::function<void()> clicked;
    Ref<Image> weaponIcon, resourceCardBackground;
    Ref<Label> levelText;
    Ref<SceneObject> blueStarRoot;
    BOOST_DESCRIBE_CLASS(WeaponCard02View, (Component), (), (),
                         (weaponIcon, resourceCardBackground, levelText, blueStarRoot))
};

}
