#include "game/ui/hud/UIGame.h"

#include "engine/scene/ComponentType.h"
#include "game/weapons/bar/WeaponBarUI.h"

namespace Tolvane {

ENGINE_COMPONENT(UIGame)

void UIGame::Init() {
    if (weaponBar) weaponBar->Init();
}

void UIGame::RefreshWeaponBarBulletCount(bool resetCooldownVisuals) {
    if (weaponBar) weaponBar->RefreshBulletCount(resetCooldownVisuals);
}

void UIGame::RefreshWeaponBarHudSlots() {
    if (weaponBar) weaponBar->RefreshHudSlotVisuals();
}

}
