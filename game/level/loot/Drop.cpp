/*
 * Stores the drop that a pickup stands for and answers questions about pickups with fixed values:
 * each may be picked, the ground lies at 0 and the summary of unpicked things is empty. Spawning,
 * throwing and collecting leave activeObjects as it is.
 */
#include "game/level/loot/Drop.h"

#include "game/level/loot/BaseDropBehavior.h"

namespace Tolvane {

void Drop::Init(DropableItemSettings*) {}
void Drop::Unload() {}
void Drop::SpawnDropItem(const DropData&, Engine::Vector3, bool, const SpawnCallback&) {}
void Drop::ThrowItem(BaseDropBehavior&, DropFallingStyle) {}
void Drop::RemoveObject(BaseDropBehavior*) {}
float Drop::GetPlayerGroundY() { return 0; }
void Drop::AutoCollect() {}
void Drop::OnRoomLoaded() {}
void Drop::OnLevelUnloading() {}
LevelRewardSessionService::UnpickedSummary Drop::GetUnpickedSummary() { return {}; }
void Drop::ResetUnpickedAccumulation() {}

// Only the drop is kept; neither delay has an effect here.
void BaseDropBehavior::Init(const Tolvane::DropData& drop, float, float) { dropData = drop; }
void BaseDropBehavior::Throw(Engine::Vector3, const DropAnimation&, float) {}
void BaseDropBehavior::ThrowArc(Engine::Vector3, float, float) {}
bool BaseDropBehavior::IsPickable(CharacterBehaviour*) const { return true; }
void BaseDropBehavior::Pick(bool) {}
void BaseDropBehavior::Unload() {}
void BaseDropBehavior::PlayPickupFeedbackSound(bool) {}

}
