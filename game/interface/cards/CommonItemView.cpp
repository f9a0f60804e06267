#include "game/interface/cards/CommonItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(CommonItemView)

void CommonItemView::ShowItem(const ItemData& item, const ItemTableRow* row) {
    Item1ItemView::ShowItem(item, row);
    bool isFragment = row && row->BigType == BigType::Fragment;
    fragmentRoot->SetActive(isFragment);
    // The name stands below the picture, not across it.
    constexpr float BesideItsName = 0.76f;
    SetPictureScale(isFragment ? BesideItsName : 1);
    fragmentName->SetText(isFragment ? LanguageTable::Get(row->TextId) : "");
}

void CommonItemView::ShowNothing() {
    Item1ItemView::ShowNothing();
    fragmentRoot->SetActive(false);
    fragmentName->SetText("");
}

}
