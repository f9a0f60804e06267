/*
 * Fires the shot at the animation's hit moment and ends the attack at a later one.
 */
#include "game/enemies/kinds/RangeEnemyBehaviour.h"

#include "engine/scene/ComponentType.h"
#include "game/enemies/kinds/RangeStateMachine.h"

namespace Tolvane {

ENGINE_COMPONENT(RangeEnemyBehaviour)
ENGINE_COMPONENT(RangeStateMachine)

void RangeEnemyBehaviour::OnAnimatorCallback(EnemyCallbackType moment) {
    if (moment == EnemyCallbackType::Hit) {
        Shoot(*shootPointTransform, Object().Forward());
        ShowShot(*shootPointTransform, AudioController::AudioClips().enemyShot);
    }
    // With canReload the attack lasts through the reload: HitFinish is then ignored and
    // ReloadFinished ends it.
    if (moment == (canReload ? EnemyCallbackType::ReloadFinished : EnemyCallbackType::HitFinish)) EndAttack();
}

}
