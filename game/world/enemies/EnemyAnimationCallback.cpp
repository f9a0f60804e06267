/*
 * Turns the name of a clip event into an EnemyCallbackType and hands it to the enemy among the
 * parents. Names that the enum lacks are ignored.
 */
#include "game/world/enemies/EnemyAnimationCallback.h"

#include <boost/describe/enum_from_string.hpp>

#include "engine/scene/ComponentType.h"
#include "game/world/enemies/BaseEnemyBehavior.h"

namespace Tolvane {

ENGINE_COMPONENT(EnemyAnimationCallback)

void EnemyAnimationCallback::OnClipEvent(const std::string& name) {
    EnemyCallbackType moment;
    auto* enemy = GetComponentInParents<BaseEnemyBehavior>();
    if (enemy && boost::describe::enum_from_string(name.c_str(), moment)) enemy->OnAnimatorCallback(moment);
}

}
