#pragma once

#include "game/world/level/loot/BaseDropBehavior.h"

namespace Tolvane {

using namespace Engine;

// An item of the item table, such as a parcel or a spring. It goes into the backpack.
class ItemTableSceneDropBehavior : public BaseDropBehavior {
public:
    void Init(const Tolvane::DropData& drop, float availableToPickDelay) override;
    void Unload() override;

    // For copies that belong to no pool.
    void SetDestroyObjectOnUnload(bool destroy) { destroyObjectOnUnload = destroy; }

protected:
    void ApplyReward(bool autoReward) override;

private:
    bool destroyObjectOnUnload = false;
    BOOST_DESCRIBE_CLASS(ItemTableSceneDropBehavior, (BaseDropBehavior), (), (), ())
};

// Contacts only reach the object that has the collider: this tells a pickup of those on the objects below it.
class ItemTableDropChildTriggerForwarder : public Component {
public:
    void Init(BaseDropBehavior* newOwner) { owner = newOwner; }
    void OnTriggerEntered(Collider& other) override {
        if (owner) owner->OnTouched(other);
    }

private:
    Ref<BaseDropBehavior> owner;
    BOOST_DESCRIBE_CLASS(ItemTableDropChildTriggerForwarder, (Component), (), (), ())
};

}
