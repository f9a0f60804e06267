/*
 * Detects nobody: adding enemies, rescanning and the trigger events change nothing, and both radii
 * read 0 whatever SetRadius was given. The calls therefore depend on no order, not even on Init
 * coming first.
 */
#include "game/character/EnemyDetector.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EnemyDetector)

void EnemyDetector::Init(IEnemyDetector*) {}
void EnemyDetector::SetRadius(float) {}
float EnemyDetector::DetectorRadius() const { return 0; }
float EnemyDetector::WorldRadius() const { return 0; }
void EnemyDetector::TryAddClosestEnemy(BaseEnemyBehavior*) {}
void EnemyDetector::ForceRescan() {}
void EnemyDetector::UpdateClosestEnemy() {}
void EnemyDetector::ClearZombiesList() {}
void EnemyDetector::Reload() {}
void EnemyDetector::OnFrame() {}
void EnemyDetector::OnTriggerEntered(Collider&) {}
void EnemyDetector::OnTriggerLeft(Collider&) {}
void EnemyDetector::OnDestroyed() {}

}
