#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

// The gift after a certain level. It comes into the middle of the lobby once, flies to its place at the side and counts
// down there until the player may have it.
class MainMenuGiftPack : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void OnFrame() override;

private:
    void Place();
    void SnapToDockedState();
    Engine::Routine PlayIntroAnimation();
    void RefreshClaimState();
    void OnClaimClicked();
    void PlayRewardFlyAnimation();
    Engine::Routine FadeAway();

    Engine::Ref<Engine::CanvasGroup> giftPack;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> description;
    Engine::Ref<Engine::SceneObject> time;
    Engine::Ref<Engine::Label> timeText;
    Engine::Ref<Engine::SceneObject> claim, selection;

    Engine::RoutineHandle intro, fading;
    BOOST_DESCRIBE_CLASS(MainMenuGiftPack, (MainMenuArea), (), (),
                         (giftPack, button, icon, description, time, timeText, claim, selection))
};

}
