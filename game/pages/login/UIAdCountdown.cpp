#include "game/pages/login/UIAdCountdown.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIAdCountdown)

void UIAdCountdown::Show(float seconds, std::function<void(bool)> onClosed) {
    SceneObject* stored = Resources::LoadTemplate("Pages/Ad Countdown");
    if (!stored) return onClosed(false);
    SceneObject& page = Clone(*stored);
    page.SurviveSceneLoads();
    auto& countdown = *page.GetComponent<UIAdCountdown>();
    countdown.onClosed = std::move(onClosed);
    countdown.closeButton->Clicked.Add(&countdown, &UIAdCountdown::OnCloseClicked);
    countdown.StartRoutine(countdown.Run(seconds));
}

Routine UIAdCountdown::Run(float seconds) {
    for (float left = seconds; left > 0; left -= Time::UnscaledDelta()) {
        secondsText->SetText(std::to_string(static_cast<int>(std::ceil(left))));
        co_await NextFrame();
    }
    Close(true);
}

void UIAdCountdown::Close(bool isWatched) {
    if (auto callback = std::exchange(onClosed, nullptr)) callback(isWatched);
    Destroy(&Object());
}

}
