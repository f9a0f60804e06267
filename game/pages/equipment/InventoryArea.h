#pragma once

#include "engine/core/Reference.h"

namespace Engine {
class ScrollView;
}

namespace Tolvane {

using namespace Engine;

class HeroSlots;
class InventoryCards;
class InventoryFlowController;
class InventoryTips;
class PuttingOn;
class UIInventoryMain;

// A part of the equipment page with a job of its own. The page's template fills it in as a record of the page; from
// there it reaches the other areas.
class InventoryArea {
protected:
    void SetPage(UIInventoryMain& owner);
    UIInventoryMain& Page() const;

    InventoryFlowController& Flow() const;
    ScrollView& List() const;  // of the cards
    InventoryCards& Cards() const;
    HeroSlots& Slots() const;
    InventoryTips& Tips() const;
    PuttingOn& PutOn() const;

private:
    Ref<UIInventoryMain> page;
};

}
