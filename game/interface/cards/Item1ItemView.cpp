/*
 * Shows the count of an item and switches the text's object off while there is nothing to say.
 */
#include "game/interface/cards/Item1ItemView.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(Item1ItemView)

void Item1ItemView::SetCountText(std::string text) {
    // Tested before the text is moved away.
    countTextRoot->SetActive(!text.empty());
    countText->SetText(std::move(text));
}

void Item1ItemView::ShowItem(const ItemData& item, const ItemTableRow*) {
    SetCountText(item.Count > 0 ? LanguageTable::Format("ui-count-times", item.Count) : "");
}

void Item1ItemView::ShowNothing() { SetCountText(""); }

}
