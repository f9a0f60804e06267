/*
 * Puts a table item into the inventory when its pickup is taken, and reports it to the reward
 * session of the level. Init prepares the contacts: child objects with a trigger get a forwarder
 * that passes touches on to this pickup.
 */
#include "game/world/level/loot/ItemTableSceneDropBehavior.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/rules/campaign/ChestRewardGenerator.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/world/signs/GameDropHintService.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ItemTableSceneDropBehavior)
ENGINE_COMPONENT(ItemTableDropChildTriggerForwarder)

void ItemTableSceneDropBehavior::Init(const Tolvane::DropData& drop, float availableToPickDelay) {
    if (!itemCollider) itemCollider = GetComponentInChildren<Collider>(Include::Inactive);
    BaseDropBehavior::Init(drop, availableToPickDelay);
    // The pickup's own object needs no forwarder. Since an existing one is reused, a second Init
    // adds no more of them and only sets their owner again.
    for (Collider* collider : GetComponentsInChildren<Collider>(Include::Inactive))
        if (collider->IsTrigger() && &collider->Object() != &Object())
            collider->Object().GetOrAddComponent<ItemTableDropChildTriggerForwarder>().Init(this);
}

void ItemTableSceneDropBehavior::ApplyReward(bool) {
    int itemId = DropData().ItemTableItemId, count = DropAmount();
    if (itemId <= 0 || count <= 0) return;
    {
        // The reason lives until the block ends, so it covers AddItem and nothing after it.
        auto reason = RoleItemTrackRuntime::UseAction(EventAction::LevelDrop);
        // A level below 1 goes in as 1.
        InventoryFlowRuntime::Model().AddItem(itemId, count, std::max(DropData().Level, 1));
    }
    GameDropHintService::ShowObtainedItem(itemId, count);
    if (ChestRewardGenerator::IsParcel(itemId)) LevelRewardSessionService::RegisterParcel(itemId);
    // Currency is not counted among the collected items. The parcel check stands apart from this
    // one, so a parcel can be registered in both ways.
    bool isCurrency = ItemTableGameCurrencyItemIds::TryGetCurrencyType(itemId).has_value();
    if (DropType() == DropableItemType::Drop && !isCurrency)
        LevelRewardSessionService::RegisterCollectedItem(itemId, count);
}

// The base class goes first, while the object still exists.
void ItemTableSceneDropBehavior::Unload() {
    BaseDropBehavior::Unload();
    if (destroyObjectOnUnload) Destroy(&Object());
}

}
