#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/level/loot/DropData.h"

namespace Tolvane {

// A chest in a room. It can be opened once the fight is over. The hero tells it when he comes and goes.
class AbstractChestBehavior : public Engine::Component {
public:
    virtual void Init(const std::vector<DropData>& drop);
    virtual void ChestApproached() = 0;
    virtual void ChestLeft() = 0;

    bool IsOpened() const { return opened; }
    void RefreshPickupEffectVisibility();

    static inline Engine::Event<AbstractChestBehavior*> OnChestOpenedEvent;

protected:
    std::vector<DropData> dropData;
    bool opened = false;
    bool isRewarded = false;
    BOOST_DESCRIBE_CLASS(AbstractChestBehavior, (Engine::Component), (), (), ())
};

}
