/*
 * Closes the owner's list on a click outside its rows, unless the pointer has moved more than 20
 * from where it was pressed; exactly 20 still counts as a click.
 */
#include "game/interface/widgets/ItemListOutsideRowClickCloser.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/widgets/UIGetItemList.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ItemListOutsideRowClickCloser)

void ItemListOutsideRowClickCloser::OnPointerClick(const PointerEvent& event) {
    constexpr float MaxPressDrag = 20;
    bool isDrag = (event.position - event.pressPosition).Length() > MaxPressDrag;
    if (!isDrag && owner && event.hit && !owner->IsPointerOnListItemRow(*event.hit)) owner->Close();
}

}
