/*
 * Binds a card to an item, fills in picture, rarity and name, and leaves the rest to the derived
 * card's ShowItem and ShowNothing. Rewards go through Refresh, plain pictures through Clear. A
 * press reaches the stored callback only while the bound item exists.
 */
#include "game/interface/cards/ItemCard.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Sight.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

using namespace Engine;

void ItemCard::OnCreated() {
    if (auto* button = GetComponent<Button>()) button->Clicked.Add(this, &ItemCard::Click);
}

void ItemCard::Refresh(ItemData* item, ItemClicked onItemClicked) {
    if (!item) return Clear();
    // The exchange stores the new key and yields the old one, so filling the card again with the
    // same item forgets nothing.
    if (std::exchange(shownKey, item->MapKey()) != item->MapKey()) Sight::Forget(Object());  // in a sorted list
    boundItem = item;
    itemClicked = std::move(onItemClicked);
    const ItemTableRow* row = ItemTable::Get(item->ItemId);
    ShowPicture(row);
    if (nameText) nameText->SetText(ItemTable::GetLocalizedNameByItemId(item->ItemId));
    ShowItem(*item, row);
}

void ItemCard::RefreshAsReward(int itemId, int count) {
    const InventoryFlowModel::Entries& owned = InventoryFlowRuntime::Model().ItemMap();
    // Searched from the end, so the last matching entry wins. Entries without an InstanceId are
    // passed over and shown by the given count instead.
    auto newest = std::find_if(owned.rbegin(), owned.rend(), [itemId](const auto& entry) {
        return entry.second->ItemId == itemId && entry.second->InstanceId != 0;
    });
    if (newest != owned.rend()) return Refresh(newest->second.get());
    ItemData reward(itemId);
    reward.Count = count;
    // The item ends with this method, which leaves the card filled but without anything to press.
    Refresh(&reward);
}

void ItemCard::Clear() {
    Unbind();
    ShowPicture(nullptr);
    if (nameText) nameText->SetText("");
    ShowNothing();
}

void ItemCard::RefreshAsPicture(Sprite* picture, std::string name, Rarity rarity) {
    Clear();
    icon->SetSprite(picture);
    icon->SetEnabled(picture);
    ShowRarity(static_cast<int>(rarity));
    if (nameText) nameText->SetText(std::move(name));
}

void ItemCard::Unbind() {
    boundItem = nullptr;
    itemClicked = nullptr;
}

void ItemCard::ShowPicture(const ItemTableRow* row) {
    ItemPicture::Show(*icon, row ? row->Icon : "");
    // Qualities count from 1 and the pictures from 0: quality 3 picks index 2. No row gives the
    // lowest.
    ShowRarity(row ? row->Quality - 1 : 0);
}

void ItemCard::ShowRarity(int rarity) {
    face->SetIndex(rarity);
    mark->SetIndex(rarity);
}

void ItemCard::Click() {
    // The operation may fill the card anew.
    ItemClicked tell = itemClicked;
    if (boundItem && tell) tell(Object(), *boundItem);
}

}
