#pragma once

#include "game/ui/framework/UIController.h"

namespace Tolvane {

class WeaponBarUI;

// The page over a running level, as far as the hero and the level speak to it.
class UIGame : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override {}
    void PlayHitByLightningEffect() {}
    void RefreshWeaponBarBulletCount(bool resetCooldownVisuals);
    void RefreshWeaponBarHudSlots();
    void ShowNoAmmoFloatingText() {}
    void InitRoomsUI(int /*rooms*/) {}
    void UpdateReachedRoomUI(int /*roomIndex*/) {}
    void UpdateCoinsText(int /*coins*/) {}
    void UpdateDiamondsText(int /*diamonds*/) {}

private:
    Engine::Ref<WeaponBarUI> weaponBar;
    BOOST_DESCRIBE_CLASS(UIGame, (UIPage), (), (), (weaponBar))
};

}
