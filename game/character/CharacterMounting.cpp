#include "game/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

void CharacterBehaviour::SetGun(WeaponData*, const WeaponUpgrade*, bool, bool, bool) {}
void CharacterBehaviour::SetCustomGun(SceneObject*, bool, bool, bool) {}
void CharacterBehaviour::SetGraphics(SceneObject*, bool, bool) {}
void CharacterBehaviour::OnGunShooted() {}
void CharacterBehaviour::Jump() {}
void CharacterBehaviour::SpawnWeapon() {}
void CharacterBehaviour::ApplyUniformGunScale(SceneObject*) {}

}
