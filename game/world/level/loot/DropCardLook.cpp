/*
 * Dresses a card for the reward it stands for. Show picks the look by kind of drop and leaves
 * whatever the item table knows to ShowItem. Both go through ShowQuality for the coloured face,
 * and what Show does after ShowItem replaces what that has set.
 */
#include "game/world/level/loot/DropCardLook.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/characters/CharacterData.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DropCardLook)

namespace {

constexpr int BestQuality = 5;

}

void DropCardLook::Show(const DropData& drop) {
    if (parts) parts->SetActive(false);
    if (drop.DropType == DropableItemType::Character) {
        ShowQuality(BestQuality);
        if (icon) icon->SetSprite(drop.Character ? drop.Character->PreviewSprite() : nullptr);
        return;
    }
    // A drop with a weapon is looked up by the weapon's id; the others bring their item id along.
    ShowItem(drop.Weapon ? ItemTable::GetWeaponId(drop.Weapon->ID()) : drop.ItemTableItemId);
    // A whole weapon has a quality of its own.
    if (drop.DropType == DropableItemType::Weapon) ShowQuality(static_cast<int>(drop.DropRarity) + 1);
    // Has to follow ShowItem, which shows the piece only for rows of type Fragment and could hide
    // it again.
    if (drop.DropType == DropableItemType::WeaponCard && parts) parts->SetActive(true);
}

void DropCardLook::ShowItem(int itemId) {
    const ItemTableRow* row = ItemTable::Get(itemId);
    if (!row) return;
    ShowQuality(row->Quality);
    if (parts) parts->SetActive(row->BigType == BigType::Fragment);
    if (icon) icon->SetSprite(ChestLootVisualHelper::TryLoadItemTableIcon(itemId));
}

void DropCardLook::ShowQuality(int shown) {
    // Faces are found by name, and names that the card lacks are skipped. For 3, "Quality 3" stays
    // on and the other four go off.
    for (int quality = 1; quality <= BestQuality; ++quality)
        if (SceneObject* face = Object().FindDeep("Quality " + std::to_string(quality))) {
            face->SetActive(quality == shown);
            face->SetLocalScale(1);
        }
}

}
