#pragma once

#include "engine/ui/text/Label.h"
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

using namespace Engine;

// The recipes of one type below their title.
class WorkshopSection : public Component {
public:
    void Show(WorkshopMakeType makeType, const std::vector<const WorkShopFunctionRow*>& recipes, int workshopLevel);

private:
    Ref<Label> title;
    Ref<SceneObject> rows;  // its first child is the template
    BOOST_DESCRIBE_CLASS(WorkshopSection, (Component), (), (), (title, rows))
};

}
