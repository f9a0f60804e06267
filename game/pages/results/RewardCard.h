#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// A pile of things that a run has brought, above one of the item cards. Weapons tell their power instead of a number.
class RewardCard : public Component {
public:
    void Show(int newItemId, int newAmount);
    // More of the same: the number runs up.
    void Add(int more);
    int ItemId() const { return itemId; }

private:
    void ShowAmount(int shown);

    int itemId = 0, amount = 0;
    RoutineHandle counting;
    BOOST_DESCRIBE_CLASS(RewardCard, (Component), (), (), ())
};

}
