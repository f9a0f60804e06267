#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/interface/framework/UIController.h"

namespace Engine {
class Button;
class Image;
class Label;
}

namespace Tolvane {

using namespace Engine;

class BossBar;
class HitFlash;
class Joystick;
class OffscreenTips;
class PausePanel;
class RollingCounter;
class UIRoomIndicator;
class WeaponBarUI;

// The page over a running level: joystick, weapons, what the run has collected, the rooms, and the pause panel.
// It hears from level, hero and guns what has happened.
class UIGame : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    void OnFrame() override;

    // One mark for each room of the level, the first one reached.
    void InitRoomsUI(int rooms);
    void UpdateReachedRoomUI(int roomReachedIndex);

    // The counters roll to what the player owns and has collected in this run.
    void RefreshBalance();
    void UpdateCoinsText(int newAmount);
    void UpdateDiamondsText(int newAmount);

    // With a reset all countdowns of the weapon bar are forgotten: a room begins.
    void RefreshWeaponBarBulletCount(bool resetCooldownVisuals);
    // Other weapons have come onto the bar.
    void RefreshWeaponBarHudSlots();

    // The hero has been hit.
    void PlayHitByLightningEffect();
    // Above the hero; not more often than anybody can read it.
    void ShowNoAmmoFloatingText();

    Tolvane::Joystick* Joystick() const { return joystick.Get(); }
    Button* PauseButton() const { return pauseButton.Get(); }
    // In front of everything but the pause panel: what points at things stands here.
    SceneObject* TipsLayerRoot() const;
    // Behind joystick and buttons: texts that float over the fight.
    RectTransform* FloatingTextHolder() const { return floatingTextHolder.Get(); }

    // Covers or uncovers the whole picture, the controls included. A new fade ends the one before it, whose callback
    // is not called.
    struct Fade {
        float time = 0.3f;
        float startAlpha = 0, targetAlpha = 1;
        std::function<float(float part)> easing = {};  // evenly without one
        std::function<void()> callback = {};
        bool disableOnComplete = false;
    };
    void FadeAnimation(Fade fade);

private:
    Routine Run(Fade fade);
    void InitJoystick();
    void ListenToTheRun();
    void OnPauseButtonClicked();
    void RefreshAreaText();
    // On boss levels the boss takes the place of title and counters.
    void RefreshTopHudMode();

    Ref<Tolvane::Joystick> joystick;
    Ref<WeaponBarUI> weaponBar;
    Ref<Button> pauseButton;
    Ref<PausePanel> pausePanel;
    Ref<RollingCounter> coins, diamonds;
    Ref<Label> areaText;
    Ref<SceneObject> roomsHolder, roomIndicatorTemplate, dropHintTemplate;
    std::vector<Ref<SceneObject>> notOnBossLevels;
    Ref<BossBar> bossBar;
    Ref<HitFlash> hitFlash;
    Ref<OffscreenTips> offscreenTips;
    Ref<RectTransform> floatingTextHolder, dropHintHolder;
    Ref<Image> fadeImage;
    RoutineHandle fading;

    std::vector<Ref<UIRoomIndicator>> roomIndicators;
    float noAmmoFloatingTextCooldownEndTime = 0;
    BOOST_DESCRIBE_CLASS(UIGame, (UIPage), (), (),
                         (joystick, weaponBar, pauseButton, pausePanel, coins, diamonds, areaText, roomsHolder,
                          roomIndicatorTemplate, dropHintTemplate, notOnBossLevels, bossBar, hitFlash, offscreenTips,
                          floatingTextHolder, dropHintHolder, fadeImage))
};

}
