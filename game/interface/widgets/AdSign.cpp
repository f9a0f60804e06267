/*
 * Chooses between two sets of objects each time it is enabled, so a change in RewardedAd::IsNeeded
 * shows only after that.
 */
#include "game/interface/widgets/AdSign.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/shop/RewardedAd.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(AdSign)

void AdSign::OnEnabled() {
    bool isNeeded = RewardedAd::IsNeeded();
    for (const Ref<SceneObject>& part : film) part->SetActive(isNeeded);
    for (const Ref<SceneObject>& part : otherwise) part->SetActive(!isNeeded);
}

}
