#pragma once

#include "game/interface/framework/UIPage.h"

namespace Tolvane {

// The first page. It makes somebody current, signs him in where that is possible, and goes on to the menu whatever
// happens: nobody is kept out by a platform that doesn't answer.
class UILogin : public UIPage {
public:
    void Init() override {}
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 500; }
    void OnDestroyed() override { StopListening(); }

private:
    void StartRuntimeLogin();
    void OnLoggedIn();
    void OnFailed(const std::string& reason);
    void CompleteLogin();
    void StopListening();
    Engine::Routine Watch();

    float initTimeoutSeconds = 20;
    float loginTimeoutSeconds = 30;  // counted from the start, initialisation included
    bool isCompleted = false;
    Engine::RoutineHandle watchdog;
    BOOST_DESCRIBE_CLASS(UILogin, (UIPage), (), (), (initTimeoutSeconds, loginTimeoutSeconds))
};

}
