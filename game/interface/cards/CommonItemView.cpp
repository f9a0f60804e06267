#include "game/interface/cards/CommonItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

ENGINE_COMPONENT(CommonItemView)

void CommonItemView::ShowItem(const ItemData& item, const ItemTableRow* row) {
    Item1ItemView::ShowItem(item, row);
    fragmentRoot->SetActive(row && row->BigType == BigType::Fragment);
}

void CommonItemView::ShowNothing() {
    Item1ItemView::ShowNothing();
    fragmentRoot->SetActive(false);
}

}
