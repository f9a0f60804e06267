#include "engine/Application.h"

#include <chrono>
#include <csignal>
#include <thread>

#include "engine/animation/Animation.h"
#include "engine/audio/Audio.h"
#include "engine/core/Routine.h"
#include "engine/core/Time.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Device.h"
#include "engine/device/StoredSettings.h"
#include "engine/input/Input.h"
#include "engine/input/InputDevices.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/Rendering.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Interface.h"

namespace Engine {

namespace {

volatile std::sig_atomic_t wasAskedToEnd = 0;
bool isQuitting = false;
int frameRateLimit = 0;
double backgroundSeconds = 0;
std::vector<std::function<void()>> afterFirstScene;

void RunHooks(const std::vector<std::function<void()>>& hooks) {
    for (const auto& hook : hooks) hook();
}

template <class Notice>
void TellEveryone(const char* name, const Notice& notice) {
    for (Component* component : Scenes::FindAll<Component>(Include::Inactive))
        if (component->HasBeenCreated()) Lifecycle::Guard(*component, name, [&] { notice(*component); });
}

}

void Application::Start(ApplicationSettings settings) {
    isQuitting = false;
    wasAskedToEnd = 0;
    Time::Reset();
    InputDevices::Reset();
    Resources::SetFolder(settings.contentFolder);
    Device::SetIdentity(std::move(settings.packageIdentifier), std::move(settings.dataFolder));
    StoredSettings::Read();
    Layers::Read();
    if (Window::Open(settings.title, settings.display, settings.width, settings.height) != Display::None) Rendering::Start();
    if (settings.display == Display::Window) {
        Audio::Start();
        std::signal(SIGTERM, [](int) { wasAskedToEnd = 1; });
        std::signal(SIGINT, [](int) { wasAskedToEnd = 1; });
    }
    RunHooks(settings.atProcessStart);
    Scenes::SetBuildScenes(std::move(settings.scenes));
    RunHooks(settings.beforeFirstScene);
    Scenes::Load(0);
    Scenes::CarryOutLoad();
    RunHooks(settings.afterFirstScene);
}

void Application::RunFrame(double realSeconds) {
    Time::BeginFrame(realSeconds, std::exchange(backgroundSeconds, 0));
    Window::ReadEvents();
    Device::DeliverMessages();
    Input::Sample();
    if (!Scenes::IsLoadRequested()) Interface::DeliverPointerEvents();

    for (int steps = Time::DueSteps(); steps > 0; --steps) {
        Time::BeginStep();
        FrameCalls::RunFirstFrames();
        FrameCalls::RunPhysicsStep();
        Physics::Simulate();
        Routines::ResumeAfterPhysicsStep();
    }
    Time::EndSteps();

    FrameCalls::RunFirstFrames();
    FrameCalls::RunFrame();
    Routines::ResumeAfterFrameCalls();
    Navigation::MoveAgents();
    Animation::WritePoses();
    Animation::BendHands();
    FrameCalls::RunAfterFrame();

    Rendering::UpdateParticles();
    Interface::UpdateLayout();
    if (Window::Mode() != Display::None) Rendering::DrawFrame();
    Routines::ResumeAtEndOfFrame();
    Lifecycle::BuryTheDead();
    Scenes::CarryOutLoad();
}

void Application::Run() {
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    while (!isQuitting) {
        auto now = Clock::now();
        RunFrame(std::chrono::duration<double>(now - last).count());
        last = now;
        Window::Present();
        if (wasAskedToEnd) Quit();
        if (frameRateLimit > 0)
            std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(
                                                    std::chrono::duration<double>(1.0 / frameRateLimit)));
    }
}

void Application::Stop() {
    Quit();
    Scenes::UnloadEverything();
    StoredSettings::WriteChanges();
    BackgroundWriter::Finish();
    Rendering::Stop();
    Audio::Stop();
    Window::Close();
}

void Application::Quit() {
    if (isQuitting) return;
    isQuitting = true;
    TellEveryone("OnQuit", [](Component& component) { component.OnQuit(); });
}

bool Application::IsQuitting() { return isQuitting; }
void Application::SetFrameRateLimit(int framesPerSecond) { frameRateLimit = framesPerSecond; }

void Application::ChangeFocus(bool hasFocus) {
    TellEveryone("OnFocusChanged", [=](Component& component) { component.OnFocusChanged(hasFocus); });
    if (!hasFocus) StoredSettings::WriteChanges();
}

void Application::ChangePause(bool isPaused) {
    TellEveryone("OnPauseChanged", [=](Component& component) { component.OnPauseChanged(isPaused); });
    if (isPaused) StoredSettings::WriteChanges();
}

void Application::AddBackgroundTime(double seconds) { backgroundSeconds += seconds; }

}
