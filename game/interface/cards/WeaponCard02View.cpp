/*
 * Draws a small weapon card from an inventory item or from weapon data. Both Refresh overloads
 * draw through Show and wrap their callback in one function without arguments, so OnClicked
 * needn't know which kind the card holds. Clear drops that function and blanks the card.
 */
#include "game/interface/cards/WeaponCard02View.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponRoster.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponCard02View)

void WeaponCard02View::OnCreated() {
    if (auto* button = GetComponent<Button>()) button->Clicked.Add(this, &WeaponCard02View::OnClicked);
}

void WeaponCard02View::Refresh(ItemData* item, ItemClicked onItemClicked) {
    if (!item) return Clear();
    std::string weaponId = ItemTable::GetWeaponId(item->ItemId);
    // An item that is no known weapon still shows its level and can be pressed, but has no picture
    // and a white ground.
    Show(weaponId.empty() ? nullptr : WeaponRoster::GetWeapon(weaponId), item->Level);
    // The item may be gone by the time of the press, so the Ref is tested then and not here.
    clicked = [this, item = Ref<ItemData>(item), onItemClicked] {
        if (item && onItemClicked) onItemClicked(Object(), *item);
    };
}

void WeaponCard02View::Refresh(WeaponData* weapon, int level, WeaponClicked onWeaponClicked) {
    if (!weapon) return Clear();
    Show(weapon, level);
    clicked = [this, weapon = Ref<WeaponData>(weapon), onWeaponClicked] {
        if (weapon && onWeaponClicked) onWeaponClicked(Object(), *weapon);
    };
}

void WeaponCard02View::Show(const WeaponData* weapon, int level) {
    Sprite* picture = weapon ? weapon->Icon() : nullptr;
    weaponIcon->SetSprite(picture);
    weaponIcon->SetEnabled(picture);
    const RarityData* rarity = weapon ? weapon->RarityData() : nullptr;
    resourceCardBackground->SetColor(rarity ? rarity->MainColor() : Color::White);
    levelText->SetText(LanguageTable::Format("ui-level-short-dot", std::max(level, 1)));
    blueStarRoot->SetActive(true);
}

void WeaponCard02View::Clear() {
    clicked = nullptr;
    Show(nullptr, 1);
    // Show has just written a level and turned the star on, so both are undone after it.
    levelText->SetText("");
    blueStarRoot->SetActive(false);
}

void WeaponCard02View::OnClicked() {
    // The operation may fill the card anew.
    if (std::function<void()> tell = clicked) tell();
}

}
