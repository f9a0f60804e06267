#pragma once

#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/pages/hud/WeaponSlotUI.h"

namespace Tolvane {

using namespace Engine;

class BaseGunBehavior;

// The weapons at the lower edge of a running level. When the gun in hand runs dry, it takes the next one that can
// shoot, or whichever reloads first, until the one that the player has chosen has reloaded.
//
// Below it are "Weapon01" to "Weapon04", and "Checked", the frame around the one in hand, drawn around the first.
class WeaponBarUI : public Component {
public:
    void Init();
    // With a reset all countdowns are forgotten: a room begins.
    void RefreshBulletCount(bool resetCooldownVisuals);
    // Other weapons have come onto the bar.
    void RefreshHudSlotVisuals();

    void OnFrame() override;

private:
    using Slots = std::vector<Ref<WeaponSlotUI>>;

    void OnWeaponChanged();
    void ShowWeapons();
    void ShowBulletsOf(WeaponSlotUI& slot, int index, const BaseGunBehavior* gun) const;
    void SetSelectedSlot(int index, bool instant);
    int DisplayedSlot() const;

    void FollowGun(const BaseGunBehavior& gun);
    bool TryChangeGun(const BaseGunBehavior& gun);  // true when another one has come in its place
    void FollowStoredReload(WeaponSlotUI& slot, int index);
    void PlaceCheckedOverlay();

    Slots slots;
    Ref<RectTransform> checkedOverlay;
    Ref<CanvasGroup> checkedGroup;
    Vector2 checkedRestPosition;
    int currentSelectedSlot = -1;
    bool isHeldGunReloading = false;
    bool hasRunDry = false;
    BOOST_DESCRIBE_CLASS(WeaponBarUI, (Component), (), (), ())
};

}
