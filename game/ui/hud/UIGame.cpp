/*
 * Passes Init and two kinds of refresh on to the weapon bar. The calls about rooms, coins,
 * diamonds, lightning and missing ammunition have empty bodies and change nothing.
 */
#include "game/ui/hud/UIGame.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/character/input/Joystick.h"
#include "game/weapons/bar/WeaponBarUI.h"

namespace Tolvane {

ENGINE_COMPONENT(UIGame)

void UIGame::Init() {
    // The bar may be absent: this call and both refreshes below then do nothing.
    if (weaponBar) weaponBar->Init();
}

void UIGame::PlayShowAnimation() {}
void UIGame::PlayHideAnimation() {}

void UIGame::InitRoomsUI(int /*rooms*/) {}
void UIGame::UpdateReachedRoomUI(int /*roomReachedIndex*/) {}
void UIGame::UpdateCoinsText(int /*newAmount*/) {}
void UIGame::UpdateDiamondsText(int /*newAmount*/) {}

void UIGame::RefreshWeaponBarBulletCount(bool resetCooldownVisuals) {
    if (weaponBar) weaponBar->RefreshBulletCount(resetCooldownVisuals);
}

void UIGame::RefreshWeaponBarHudSlots() {
    if (weaponBar) weaponBar->RefreshHudSlotVisuals();
}

void UIGame::PlayHitByLightningEffect() {}
void UIGame::ShowNoAmmoFloatingText() {}

}
