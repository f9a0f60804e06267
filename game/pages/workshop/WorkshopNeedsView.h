#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"
#include "game/rules/tables/WorkShopFunctionTables.h"

namespace Tolvane {

using namespace Engine;

// What a recipe takes, and how much of that the player has. The first child is the template of a cell: an "Icon", the
// "Text" for the count and, where there is room, a "Name".
class WorkshopNeedsView : public Component {
public:
    // Whether all of it is there.
    bool Show(const WorkShopFunctionRow& recipe);

private:
    bool showsCost = true;  // what is paid, not put on the bench
    Color enoughColor = Color::White, shortColor = Color::White;
    BOOST_DESCRIBE_CLASS(WorkshopNeedsView, (Component), (), (), (showsCost, enoughColor, shortColor))
};

}
