#include "game/pages/login/UILogin.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Slider.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/login/LoginFlowController.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UILogin)

void UILogin::PlayShowAnimation() {
    if (PlayerProfileManager::HasCurrent()) return UIController::HidePage<UILogin>();
    StartRuntimeLogin();
}

void UILogin::PlayHideAnimation() {
    watchdog.Stop();
    StopListening();
    Object().SetActive(false);
}

void UILogin::StartRuntimeLogin() {
    PlayerProfileManager::EnsureLocalProfile();
    LoginFlowController::OnLoggedIn.Add(this, &UILogin::OnLoggedIn);
    LoginFlowController::OnFailed.Add(this, &UILogin::OnFailed);
    HalvaneBootstrap::OnInitFailed.Add(this, &UILogin::OnFailed);
    if (!HalvaneBootstrap::IsRequested()) HalvaneBootstrap::Initialize(HalvaneSdkConfig::Load());
    if (isCompleted) return;
    watchdog = StartRoutine(Watch());
    LoginFlowController::LoginAsGuest();
}

Routine UILogin::Watch() {
    auto* bar = GetComponentInChildren<Slider>();
    for (float waited = 0; waited < loginTimeoutSeconds; waited += Time::UnscaledDelta()) {
        // Quick at first and never full: nobody can tell how long it takes.
        if (bar) bar->SetValue(1 - 1 / (1 + waited * 2));
        if (waited >= initTimeoutSeconds && !HalvaneBootstrap::IsInitialized()) break;
        co_await NextFrame();
    }
    OnFailed("the platform does not answer");
}

void UILogin::OnLoggedIn() { CompleteLogin(); }

void UILogin::OnFailed(const std::string& reason) {
    if (isCompleted) return;
    Log::Warning("[UILogin] Login failed, continue with local profile: {}", reason);
    CompleteLogin();
}

void UILogin::CompleteLogin() {
    if (std::exchange(isCompleted, true)) return;
    watchdog.Stop();
    StopListening();
    LoginFlowController::StopWaiting();
    SaveController::ReloadFromCurrentProfile(true);
    Scenes::Load(Scenes::ActiveIndex());
}

void UILogin::StopListening() {
    LoginFlowController::OnLoggedIn.RemoveAll(this);
    LoginFlowController::OnFailed.RemoveAll(this);
    HalvaneBootstrap::OnInitFailed.RemoveAll(this);
}

}
