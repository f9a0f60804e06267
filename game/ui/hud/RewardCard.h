#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// A pile of things that a run has brought.
class RewardCard : public Engine::Component {
public:
    void Show(int itemId, int amount);
    // More of the same: the number runs up.
    void Add(int more);
    int ItemId() const { return itemId; }

private:
    Engine::Ref<Engine::Image> face, icon, mark;
    Engine::Ref<Engine::Label> countText;
    Engine::Ref<Engine::SceneObject> fragment;
    int itemId = 0, amount = 0;
    Engine::RoutineHandle counting;
    BOOST_DESCRIBE_CLASS(RewardCard, (Engine::Component), (), (), (face, icon, mark, countText, fragment))
};

}
