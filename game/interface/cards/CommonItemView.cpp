/*
 * Adds a caption and a fragment mark to the counted card and makes the picture smaller while there
 * is a caption.
 */
#include "game/interface/cards/CommonItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(CommonItemView)

void CommonItemView::ShowItem(const ItemData& item, const ItemTableRow* row) {
    Item1ItemView::ShowItem(item, row);
    fragmentRoot->SetActive(row && row->BigType == BigType::Fragment);
    // A missing row counts as currency, so TextId is read only where there is a row.
    bool isCurrency = !row || row->TabType == ItemTableType::Unknown;  // everybody knows them
    // Where the template has a name label, Refresh has filled it already.
    SetCaption(isCurrency || NameText() ? "" : LanguageTable::Get(row->TextId));
}

void CommonItemView::ShowNothing() {
    Item1ItemView::ShowNothing();
    fragmentRoot->SetActive(false);
    SetCaption("");
}

void CommonItemView::SetCaption(const std::string& text) {
    constexpr float AboveCaption = 0.76f;  // not behind it
    SetPictureScale(text.empty() ? 1 : AboveCaption);
    fragmentName->SetText(text);
}

}
