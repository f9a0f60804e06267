#include "engine/Application.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <thread>

#include "engine/animation/Animation.h"
#include "engine/audio/Audio.h"
#include "engine/core/Routine.h"
#include "engine/core/Time.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/device/Messages.h"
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
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sight.h"

namespace Engine {

namespace {

using SteadyClock = std::chrono::steady_clock;

volatile std::sig_atomic_t wasAskedToEnd = 0;
bool isQuitting = false;
bool isInFrame = false;
bool isDrawing = true;
bool runsInBackground = false;
int frameRateLimit = 0;
double backgroundSeconds = 0;
std::vector<std::function<void()>> afterFirstScene;

void AskToEnd(int) { wasAskedToEnd = 1; }

double SecondsSince(SteadyClock::time_point start) {
    return std::chrono::duration<double>(SteadyClock::now() - start).count();
}

void RunHooks(const std::vector<std::function<void()>>& hooks) {
    for (const auto& hook : hooks) hook();
}

// Hidden objects too: what writes the save is one.
template <class Notice>
void TellEveryone(const char* name, const Notice& notice) {
    std::vector<Component*> everyone;
    for (const auto& root : World::Get().roots) {
        std::vector<Component*> below = root->GetComponentsInChildren<Component>(Include::Inactive);
        everyone.insert(everyone.end(), below.begin(), below.end());
    }
    for (Component* component : everyone)
        if (component->HasBeenCreated()) Lifecycle::Guard(*component, name, [&] { notice(*component); });
}

}

void Application::Start(ApplicationSettings settings) {
#ifdef __GLIBC__
    // Every thread that has baked a room would keep free memory of its own, in a long session as much as the game
    // needs.
    mallopt(M_ARENA_MAX, 2);
#endif
    isQuitting = isInFrame = false;
    wasAskedToEnd = 0;
    runsInBackground = settings.runsInBackground;
    Time::Reset();
    InputDevices::Reset();
    Sight::Reset();
    Resources::SetFolder(settings.contentFolder);
    Device::SetIdentity(std::move(settings.packageIdentifier), std::move(settings.dataFolder),
                        std::move(settings.applicationDataFolder));
    if (settings.display == Display::Window) Device::ClaimDataFolder();
    StoredSettings::Read();
    Layers::Read();
    if (Window::Open(settings.title, settings.display, settings.width, settings.height) != Display::None)
        Rendering::Start();
    if (!settings.icon.empty()) Window::SetIcon((settings.contentFolder / settings.icon).string());
    Screen::SetNotch(settings.notch);
    if (settings.display == Display::Window) {
        Audio::Start();
        for (int signal : {SIGTERM, SIGINT}) std::signal(signal, &AskToEnd);
        // The terminal is closed. A game started with nohup goes on.
        if (std::signal(SIGHUP, &AskToEnd) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    }
    RunHooks(settings.atProcessStart);
    Scenes::SetBuildScenes(std::move(settings.scenes));
    RunHooks(settings.beforeFirstScene);
    Scenes::Load(0);
    Scenes::CarryOutLoad();
    RunHooks(settings.afterFirstScene);
}

void Application::RunFrame(double realSeconds) {
    isInFrame = true;
    Time::BeginFrame(realSeconds, std::exchange(backgroundSeconds, 0));
    Window::ReadEvents();
    Device::DeliverMessages();
    Audio::Update();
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
    if (isDrawing && Window::Mode() != Display::None) Rendering::DrawFrame();
    Routines::ResumeAtEndOfFrame();
    Lifecycle::BuryTheDead();
    Scenes::CarryOutLoad();
    isInFrame = false;
}

namespace {

// A hidden game stands still until its window is back.
void WaitWhileHidden() {
    if (!Window::IsHidden()) return;
    auto start = SteadyClock::now();
    while (Window::IsHidden() && !isQuitting) {
        Window::WaitForEvents(0.25);
        if (wasAskedToEnd) Application::Quit();
    }
    Application::AddBackgroundTime(SecondsSince(start));
}

// Not every driver waits for the screen. Where it does, the pace is the screen's, and nothing waits here.
void KeepPace() {
    constexpr double FasterThanTheScreen = 1.1;
    static SteadyClock::time_point due;
    double rate = frameRateLimit > 0 ? frameRateLimit : Window::FrameRate() * FasterThanTheScreen;
    auto length = std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(1 / rate));
    due = std::max(due + length, SteadyClock::now());
    std::this_thread::sleep_until(due);
}

}

void Application::Run() {
    auto last = SteadyClock::now();
    while (!isQuitting) {
        double seconds = SecondsSince(last);
        last = SteadyClock::now();
        RunFrame(std::max(seconds - backgroundSeconds, 0.0));
        if (!Rendering::IsStill()) Window::Present();
        if (wasAskedToEnd) Quit();
        WaitWhileHidden();
        KeepPace();
    }
}

void Application::Stop() {
    Quit();
    Scenes::UnloadEverything();
    StoredSettings::WriteChanges();
    BackgroundWriter::Finish();
    Device::LeaveDataFolder();
    Rendering::Stop();
    Audio::Stop();
    Window::Close();
    Messages::Forget();
    Java::SetBridge(nullptr);
}

void Application::Quit() {
    if (isQuitting) return;
    isQuitting = true;
    TellEveryone("OnQuit", [](Component& component) { component.OnQuit(); });
}

void Application::LeaveAtOnce() {
    Quit();
    StoredSettings::WriteChanges();
    BackgroundWriter::Finish();
    Device::LeaveDataFolder();
    std::_Exit(EXIT_SUCCESS);
}

void Application::SetDrawing(bool isOn) { isDrawing = isOn; }
bool Application::IsInFrame() { return isInFrame; }
bool Application::RunsInBackground() { return runsInBackground; }
void Application::SetFrameRateLimit(int framesPerSecond) { frameRateLimit = framesPerSecond; }

void Application::ChangeFocus(bool hasFocus) {
    TellEveryone("OnFocusChanged", [=](Component& component) { component.OnFocusChanged(hasFocus); });
    if (!hasFocus) StoredSettings::WriteChanges();
}

void Application::ChangePause(bool isPaused) {
    TellEveryone("OnPauseChanged", [=](Component& component) { component.OnPauseChanged(isPaused); });
    if (!isPaused) {
        Rendering::DrawAgain();
        return Audio::Resume();
    }
    Audio::Pause();
    StoredSettings::WriteChanges();
    BackgroundWriter::Finish();  // a phone may end a hidden game without a word
}

void Application::AddBackgroundTime(double seconds) { backgroundSeconds += seconds; }

}
