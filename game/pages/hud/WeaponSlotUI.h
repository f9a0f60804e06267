#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

class TutorialDialogBoxBehaviour;
class WeaponData;

// One weapon on the bar: its picture, its bullets, and the countdown while it reloads. A tap takes it in hand; a long
// press reloads it.
//
// Found by name below it: "WeaponBG" with "WeaponIcon" and "Quality", "Statistics" with the bullets, "LatencyTime" over
// a weapon that reloads, "SwitchBullets" for the long press. What is missing is left out.
class WeaponSlotUI : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    void Init(int index);
    void Show(WeaponData* newWeapon);  // none: an empty slot
    const WeaponData* ShownWeapon() const { return weapon.Get(); }
    // Unlimited and 0 as the largest number mean a weapon without a magazine.
    void ShowBullets(int current, int maximum);
    static float GetBulletFillAmount(int current, int maximum);

    // The one in hand stands higher.
    void SetSelected(bool isSelected, bool instant);
    Vector2 Position() const { return rect->AnchoredPosition(); }
    Vector2 RestPosition() const { return restPosition; }
    float Scale() const { return Object().LocalScale().x; }
    bool IsMoving() const;

    // Over a weapon that reloads. The full one, for the magazine that has just run dry, also makes the slot smaller.
    void StartCooldown(float duration);
    void StartCooldownLight(float duration);
    void StopCooldown();
    void ResetCooldown();  // at once
    bool IsCooling() const { return cooling != Cooling::None; }
    bool IsLightCooldown() const { return cooling == Cooling::Light; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnFrame() override;

private:
    enum class Cooling { None, Light, Full, Ending };

    void Cover(Cooling kind, float duration);
    void UpdateCountdown();
    void UpdateScale();
    void SetPressed(bool isFingerOnIt);
    void UpdatePress();
    void ShowPressBar(float progress);
    bool IsMagazineFull() const;
    void ReloadByHand() const;
    void TellHowToReload();
    static void SetFill(SceneObject* fill, float amount);

    Ref<Sprite> slotSprite, heldSlotSprite;

    int slotIndex = 0;
    Ref<WeaponData> weapon;
    Ref<RectTransform> rect;
    Ref<Image> background, weaponIcon, quality;
    Ref<SceneObject> statistics, bulletFill, latency, sliderFill, pressBar, pressFill;
    Ref<Label> bulletCountText, countdownText;
    int shownCurrent = -2, shownMaximum = -2;

    Vector2 restPosition, goal;
    Cooling cooling = Cooling::None;
    float coolEndTime = 0, coolDuration = 0;  // on the clock of the game
    bool isPressed = false, isLongPress = false;
    float pressTime = 0;
    Ref<TutorialDialogBoxBehaviour> reloadTip;
    BOOST_DESCRIBE_CLASS(WeaponSlotUI, (Component), (), (), (slotSprite, heldSlotSprite))
};

}
