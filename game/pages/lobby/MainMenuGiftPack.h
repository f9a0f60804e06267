#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// The gift after a certain level. It comes into the middle of the lobby once, flies to its place at the side and counts
// down there until the player may have it.
class MainMenuGiftPack : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void OnFrame() override;

private:
    void ShowName();
    void Place();
    void SnapToDockedState();
    Routine PlayIntroAnimation();
    void RefreshClaimState();
    void OnClaimClicked();
    void ShowReward();
    void PlayRewardFlyAnimation();
    Routine FadeAway();

    Ref<CanvasGroup> giftPack;
    Ref<Button> button;
    Ref<Image> icon;
    Ref<Label> description;
    Ref<SceneObject> time;
    Ref<Label> timeText;
    Ref<SceneObject> claim, selection;

    RoutineHandle intro, fading;
    BOOST_DESCRIBE_CLASS(MainMenuGiftPack, (MainMenuArea), (), (),
                         (giftPack, button, icon, description, time, timeText, claim, selection))
};

}
