#include "game/interface/cards/CommonItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(CommonItemView)

void CommonItemView::SetCountText(std::string text) {
    countTextRoot->SetActive(!text.empty());
    countText->SetText(std::move(text));
}

void CommonItemView::ShowItem(const ItemData& item, const ItemTableRow* row) {
    if (nameText) nameText->SetText(ItemTable::GetLocalizedNameByItemId(item.ItemId));
    SetCountText(item.Count > 0 ? LanguageTable::Format("ui-count-times", item.Count) : "");
    fragmentRoot->SetActive(row && row->BigType == BigType::Fragment);
}

void CommonItemView::ShowNothing() {
    if (nameText) nameText->SetText("");
    SetCountText("");
    fragmentRoot->SetActive(false);
}

}
