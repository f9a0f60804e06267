#include "game/interface/cards/ItemCard.h"

#include "engine/scene/Resources.h"
#include "engine/ui/Button.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

using namespace Engine;

void ItemCard::OnCreated() {
    if (auto* button = GetComponent<Button>()) button->Clicked.Add(this, &ItemCard::OnClicked);
}

void ItemCard::Refresh(ItemData* item, ItemClicked onItemClicked) {
    if (!item) return Clear();
    boundItem = item;
    itemClicked = std::move(onItemClicked);
    const ItemTableRow* row = ItemTable::Get(item->ItemId);
    ShowPicture(row);
    ShowItem(*item, row);
}

void ItemCard::Clear() {
    Unbind();
    ShowPicture(nullptr);
    ShowNothing();
}

void ItemCard::Unbind() {
    boundItem = nullptr;
    itemClicked = nullptr;
}

void ItemCard::ShowPicture(const ItemTableRow* row) {
    Sprite* picture = row && !row->Icon.empty() ? Resources::Load<Sprite>(row->Icon) : nullptr;
    icon->SetSprite(picture);
    icon->SetEnabled(picture);
    int quality = row ? row->Quality - 1 : 0;
    face->SetIndex(quality);
    mark->SetIndex(quality);
}

void ItemCard::OnClicked() {
    // The operation may fill the card anew.
    ItemClicked tell = itemClicked;
    if (boundItem && tell) tell(Object(), *boundItem);
}

}
