#pragma once

#include "engine/ui/Button.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// The big button that starts the level. Once the tower is open, it shares its row with the way there. A player who does
// nothing for a while sees its words jump: the button itself would jump over the screen's edges. Before some levels a
// weapon is lent, and offered for good after the victory.
class MainMenuStart : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void RefreshDisplay(const MainMenuDisplayState& state, bool isAnimated) override;
    void OnMenuShown() override { TryShowWeaponTryOutVictoryPanel(); }
    void OnMainTabOpened() override { TryShowWeaponTryOutVictoryPanel(); }
    void OnMenuHidden() override { ResetStartIdleHintState(); }
    bool CoversMenu() const override;
    void OnFrame() override;

    Button* GetChallengeButton() const { return challengeButton.Get(); }
    static inline Event<> TrialChallengeClicked;

private:
    bool CanStart() const;
    void OnMainMenuStartGameClicked();
    void TryShowWeaponTryOutVictoryPanel();
    void OnStart01TrialChallengeClicked();

    bool DidMainMenuReceiveInteractionThisFrame() const;
    void ResetStartIdleHintState();
    Routine CoPlayStartIdleHint();
    SceneObject& ShownStartWords() const;

    Ref<SceneObject> start, start01;  // alone, and beside the tower's button
    Ref<Button> startButton, start01Button, challengeButton;

    float startIdleHintIdleSeconds = 0;
    RoutineHandle startIdleHint;
    BOOST_DESCRIBE_CLASS(MainMenuStart, (MainMenuArea), (), (),
                         (start, start01, startButton, start01Button, challengeButton))
};

}
