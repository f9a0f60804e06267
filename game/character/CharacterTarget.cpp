/*
 * Reports no target: GetClosestEnemy and Target give null, and the calls about enemies change
 * nothing. Whoever asks for a target has to be ready for null.
 */
#include "game/character/CharacterBehaviour.h"

namespace Tolvane {

BaseEnemyBehavior* CharacterBehaviour::GetClosestEnemy() { return nullptr; }
void CharacterBehaviour::OnCloseEnemyChanged(BaseEnemyBehavior*) {}
Engine::SceneObject* CharacterBehaviour::Target() const { return nullptr; }
void CharacterBehaviour::TryAddClosestEnemy(BaseEnemyBehavior*) {}
void CharacterBehaviour::ResetDetector() {}
void CharacterBehaviour::SetTargetActive() {}
void CharacterBehaviour::SetTargetUnreachable() {}

}
