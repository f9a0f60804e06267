#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/rules/campaign/DropData.h"
#include "game/services/platform/EventAction.h"
#include "game/world/level/loot/ChestHint.h"

namespace Tolvane {

using namespace Engine;

// A chest in a room. It can be opened once the fight is over. The hero tells it when he comes and goes.
class AbstractChestBehavior : public Component {
public:
    virtual void Init(const std::vector<DropData>& drop);
    void ChestApproached();
    void ChestLeft();

    bool IsOpened() const { return opened; }
    // The hero need only stay beside it.
    bool IsOpening() const;
    // Its rewards fly out, once.
    void DropResources();
    // The fight has begun or ended.
    void RefreshPickupEffectVisibility();

    static inline Event<AbstractChestBehavior*> OnChestOpenedEvent;

protected:
    static bool CanOpenChest();
    // The hero stands beside a chest that can be opened, or no longer does.
    virtual void BeginOpening() = 0;
    virtual void StopOpening() = 0;
    // For good. The rewards fly out a moment later. The actions are counted with them.
    void Open(std::vector<EventAction> newActions);

    Ref<Animator> animatorRef;
    bool isRewarded = false;

private:
    Ref<SceneObject> particle;  // until it is opened
    Ref<SceneObject> effect;    // while it can be opened
    Ref<ChestHint> hint;
    std::vector<DropData> dropData;
    bool opened = false, isFull = true;
    std::vector<EventAction> actions;
    bool isHeroBeside = false;
    BOOST_DESCRIBE_CLASS(AbstractChestBehavior, (Component), (), (animatorRef), (particle, effect, hint))
};

}
