#pragma once

#include "engine/ui/text/Label.h"
#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

// The recipes of one type below their title.
class WorkshopSection : public Engine::Component {
public:
    void Show(WorkshopMakeType makeType, const std::vector<const WorkShopFunctionRow*>& recipes, int workshopLevel);

private:
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::SceneObject> rows;  // its first child is the template
    BOOST_DESCRIBE_CLASS(WorkshopSection, (Engine::Component), (), (), (title, rows))
};

}
