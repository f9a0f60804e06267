#pragma once

#include <deque>

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// The first page. It makes somebody current, signs him in where that is possible, and goes on to the menu whatever
// happens: nobody is kept out by a platform that doesn't answer.
class UILogin : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 500; }
    void OnDestroyed() override { StopListening(); }

    // The player is known and his save is there: the menu comes in place of this page. Only when it doesn't load the
    // scene anew.
    static inline Event<> MenuWanted;

    // For developers: in place of the bar, a button that starts with an account of this device.
    void ShowEditorPanel();

private:
    void StartRuntimeLogin();
    void ShowOnly(const Ref<SceneObject>& panel);
    void OnClickRetry();
    void OnClickEditorStart();
    // Into the log, and onto the page where its label is switched on.
    void LogDes(const std::string& message);
    void OnSdkRawEvent(const std::string& json);
    Routine ProbeEndpoints();
    void OnLoggedIn();
    void OnFailed(const std::string& reason);
    void CompleteLogin();
    void StopListening();
    Routine Watch();

    bool reloadSceneOnSuccess = true;
    // 0: waits for ever
    float initTimeoutSeconds = 20;
    float loginTimeoutSeconds = 30;      // counted from the start, initialisation included
    bool probeEndpointsOnLogin = false;  // tells in the log whether the platform can be reached
    std::vector<std::string> probedAddresses;
    Ref<SceneObject> loadingPanel, editorPanel, errorPanel;
    Ref<Button> editorStartButton, retryButton;
    Ref<Label> desText;
    int maxDesLines = 20;

    std::deque<std::string> desLines;
    bool isCompleted = false;
    RoutineHandle watchdog, probe;
    BOOST_DESCRIBE_CLASS(UILogin, (UIPage), (), (),
                         (reloadSceneOnSuccess, initTimeoutSeconds, loginTimeoutSeconds, probeEndpointsOnLogin,
                          probedAddresses, loadingPanel, editorPanel, errorPanel, editorStartButton, retryButton,
                          desText, maxDesLines))
};

}
