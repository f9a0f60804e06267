#pragma once

#include "game/world/level/loot/BaseDropBehavior.h"

namespace Tolvane {

using namespace Engine;

// Coins and diamonds. Of those that are touched together one after the other flies to the hero.
class CurrencyDropBehavior : public BaseDropBehavior {
public:
    void Unload() override;

protected:
    void ApplyReward(bool autoReward) override;
    void PlayPickupFeedbackSound() override {}  // the reward has its own
    void OnItemLanded() override;
    void OnPickable() override;

private:
    Routine PickAfter(float seconds);

    RoutineHandle staggerRoutine;
    BOOST_DESCRIBE_CLASS(CurrencyDropBehavior, (BaseDropBehavior), (), (), ())
};

}
