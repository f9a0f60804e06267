#include "game/pages/login/UILogin.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/device/WebRequest.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Slider.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/login/LoginFlowController.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/services/platform/CallbackText.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSDK.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UILogin)

void UILogin::Init() {
    if (retryButton) retryButton->Clicked.Add(this, &UILogin::OnClickRetry);
    if (editorStartButton) editorStartButton->Clicked.Add(this, &UILogin::OnClickEditorStart);
}

void UILogin::PlayShowAnimation() {
    if (PlayerProfileManager::HasCurrent()) return UIController::HidePage<UILogin>();
    StartRuntimeLogin();
}

void UILogin::PlayHideAnimation() {
    watchdog.Stop();
    probe.Stop();
    StopListening();
    Object().SetActive(false);
}

void UILogin::StartRuntimeLogin() {
    PlayerProfileManager::EnsureLocalProfile();
    ShowOnly(loadingPanel);
    StopListening();
    LoginFlowController::OnLoggedIn.Add(this, &UILogin::OnLoggedIn);
    LoginFlowController::OnFailed.Add(this, &UILogin::OnFailed);
    HalvaneBootstrap::OnInitFailed.Add(this, &UILogin::OnFailed);
    HalvaneBridge::OnRawEvent.Add(this, &UILogin::OnSdkRawEvent);
    if (!HalvaneBootstrap::IsRequested()) HalvaneBootstrap::Initialize(HalvaneSdkConfig::Load());
    if (isCompleted) return;
    watchdog.Stop();
    watchdog = StartRoutine(Watch());
    probe.Stop();
    if (probeEndpointsOnLogin) probe = StartRoutine(ProbeEndpoints());
    LogDes("Calling LoginFlowController.LoginAsGuest()...");
    LoginFlowController::LoginAsGuest();
}

Routine UILogin::Watch() {
    auto* bar = GetComponentInChildren<Slider>();
    auto isOver = [](float limit, float waited) { return limit > 0 && waited >= limit; };
    for (float waited = 0; !isOver(loginTimeoutSeconds, waited); waited += Time::UnscaledDelta()) {
        // Quick at first and never full: nobody can tell how long it takes.
        if (bar) bar->SetValue(1 - 1 / (1 + waited * 2));
        if (isOver(initTimeoutSeconds, waited) && !HalvaneBootstrap::IsInitialized()) break;
        co_await NextFrame();
    }
    OnFailed("the platform does not answer");
}

void UILogin::OnLoggedIn() { CompleteLogin(); }

void UILogin::OnFailed(const std::string& reason) {
    if (isCompleted) return;
    LogDes("Login failed, continue with local profile: " + reason);
    CompleteLogin();
}

void UILogin::CompleteLogin() {
    if (std::exchange(isCompleted, true)) return;
    watchdog.Stop();
    probe.Stop();
    StopListening();
    LoginFlowController::StopWaiting();
    SaveController::ReloadFromCurrentProfile(true);
    if (reloadSceneOnSuccess) return Scenes::Load(Scenes::ActiveIndex());
    UIController::HidePage<UILogin>();
    MenuWanted.Raise();
}

// ---- for developers ----

void UILogin::ShowOnly(const Ref<SceneObject>& panel) {
    for (const Ref<SceneObject>& each : {loadingPanel, editorPanel, errorPanel})
        if (each) each->SetActive(each == panel);
}

void UILogin::ShowEditorPanel() { ShowOnly(editorPanel); }

void UILogin::OnClickRetry() {
    LogDes("Retry clicked.");
    StartRuntimeLogin();
}

void UILogin::OnClickEditorStart() {
    PlayerProfileManager::AttachSdkAccount("editor-" + Device::Id(), HalvaneSDK::TOURIST, "EditorPlayer");
    CompleteLogin();
}

void UILogin::LogDes(const std::string& message) {
    Log::Info("[UILogin] {}", message);
    if (!desText) return;
    desLines.push_back(fmt::format("[{:05.2f}] {}", Time::UnscaledNow(), message));
    while (static_cast<int>(desLines.size()) > std::max(maxDesLines, 1)) desLines.pop_front();
    desText->SetText(fmt::format("{}", fmt::join(desLines, "\n")));
}

void UILogin::OnSdkRawEvent(const std::string& json) {
    constexpr std::size_t MostShown = 200;
    std::string text = CallbackText::WithoutSecrets(json);
    if (text.size() > MostShown) text = text.substr(0, MostShown) + "...";
    LogDes("native <= " + text);
}

Routine UILogin::ProbeEndpoints() {
    for (const std::string& address : probedAddresses) {
        WebRequest request(address, 10);
        co_await request.Finished();
        LogDes(request.Result() == WebResult::NoAnswer ? fmt::format("Probe {}: FAIL '{}'", address, request.Error())
                                                       : fmt::format("Probe {}: HTTP {}", address, request.Status()));
    }
}

void UILogin::StopListening() {
    LoginFlowController::OnLoggedIn.RemoveAll(this);
    LoginFlowController::OnFailed.RemoveAll(this);
    HalvaneBootstrap::OnInitFailed.RemoveAll(this);
    HalvaneBridge::OnRawEvent.RemoveAll(this);
}

}
