#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Tolvane {

using namespace Engine;

class UIGetItemList;

// Closes the page of obtained items when its list is tapped beside the cards. It sits on the object with the scroll
// view, which makes it hear of a press that became a drag, too.
class ItemListOutsideRowClickCloser : public Component, public IPointerClickHandler {
public:
    void OnPointerClick(const PointerEvent& event) override;

private:
    Ref<UIGetItemList> owner;
    BOOST_DESCRIBE_CLASS(ItemListOutsideRowClickCloser, (Component), (), (), (owner))
};

}
