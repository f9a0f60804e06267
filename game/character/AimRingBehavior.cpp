/*
 * Keeps the radius of the ring as it was last given to SetRadius. The other calls leave it alone,
 * and the ring colour reads as white whatever was set.
 */
#include "game/character/AimRingBehavior.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(AimRingBehavior)

void AimRingBehavior::Init(SceneObject*) {}
void AimRingBehavior::OnPlayerDestroyed() {}
void AimRingBehavior::SetRadius(float newRadius) { radius = newRadius; }
void AimRingBehavior::UpdatePosition() {}
void AimRingBehavior::Show() {}
void AimRingBehavior::Hide() {}
void AimRingBehavior::SetRingColor(const Color&) {}
Color AimRingBehavior::GetCurrentRingColor() const { return Color::White; }
void AimRingBehavior::PlayReloadColorTransition() {}
void AimRingBehavior::StopReloadColorTransition() {}

}
