/*
 * Lets the areas of the equipment page reach one another through the page. SetPage has to come
 * first, because the accessors follow the stored page without checking that it is there.
 */
#include "game/pages/equipment/InventoryArea.h"

#include "game/pages/equipment/UIInventoryMain.h"

namespace Tolvane {

void InventoryArea::SetPage(UIInventoryMain& owner) { page = &owner; }
UIInventoryMain& InventoryArea::Page() const { return *page; }

InventoryFlowController& InventoryArea::Flow() const { return *page->flow; }
ScrollView& InventoryArea::List() const { return *page->scroll; }
InventoryCards& InventoryArea::Cards() const { return page->grid; }
HeroSlots& InventoryArea::Slots() const { return page->slots; }
InventoryTips& InventoryArea::Tips() const { return page->tips; }
PuttingOn& InventoryArea::PutOn() const { return page->putOn; }

}
