/*
 * Turns wishes such as tapping a named button or steering into touches and gamepad input, and runs
 * the game frame by frame so that it can answer them. Names are resolved to shown objects, objects
 * to the middle of their rectangle, and that point is pressed once nothing covers it. All time
 * passes through one function, which also tells listeners that a frame has ended. Window, input
 * devices and drawing are shared by the process, so one player at a time owns them from
 * constructor to destructor.
 */
#include "tests/play/GamePlayer.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

#include "engine/input/InputDevices.h"
#include "engine/render/Rendering.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Sight.h"
#include "game/flow/Startup.h"
#include "game/interface/framework/Overlay.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/lobby/WeaponTryOutPanelPage.h"
#include "game/pages/login/UIAdCountdown.h"
#include "game/world/level/LevelController.h"
#include "tests/FrameRate.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Two separate contacts, so the thumb can hold the stick while the finger presses something else.
constexpr std::int64_t Thumb = 1, Finger = 2;
constexpr float StickReach = 0.12f;  // of the screen's width

Vector2 MiddleOf(const RectTransform& rect) {
    Vector3 middle = rect.WorldCenter();
    return {middle.x, middle.y};
}

}

GamePlayer::GamePlayer(const std::filesystem::path& dataFolder, int width, int height) {
    ApplicationSettings settings = GameApplication();
    settings.dataFolder = dataFolder;
    settings.display = Display::Pictures;
    SetWindow(settings, width, height);
    InputDevices::Connect(InputDevice::Touch);
    // Frames are computed without drawing, which makes them quick; only Picture turns it on for a
    // moment. Drawing and touch are set before the start, so they hold from the first frame on.
    Application::SetDrawing(false);
    Application::Start(std::move(settings));
}

void GamePlayer::SetWindow(ApplicationSettings& settings, int width, int height) {
    if (const char* wanted = std::getenv("WINDOW"))
        std::sscanf(wanted, "%dx%d+%f", &width, &height, &settings.notch.top);
    settings.width = width;
    settings.height = height;
}

GamePlayer::~GamePlayer() {
    Application::Stop();
    // Given back because the setting outlives this player and later tests may want to draw.
    Application::SetDrawing(true);
}

void GamePlayer::Frame() {
    Application::RunFrame(FrameSeconds);
    FrameEnded.Raise();
}

void GamePlayer::Wait(float seconds) {
    // Runs whole frames, so the wait may last a little longer than asked; zero seconds run none.
    for (double waited = 0; waited < seconds; waited += FrameSeconds) Frame();
}

bool GamePlayer::WaitUntil(const std::function<bool()>& condition, float atMostSeconds) {
    for (double waited = 0; waited < atMostSeconds; waited += FrameSeconds) {
        if (condition()) return true;
        Frame();
    }
    // Asked once more, because the last frame may have made it true. With a limit of zero this is
    // the only time it is asked.
    return condition();
}

bool GamePlayer::WaitForLobby() {
    // A displayed menu is not enough: while an overlay catches presses, a tap would be lost.
    return WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>() && !Overlay::CatchesPresses(); }, 20);
}

bool GamePlayer::StartLevel() {
    if (!WaitForLobby() || !Tap("StarBtn")) return false;
    // With his own weapons.
    if (UIController::IsDisplayed<WeaponTryOutPanelPage>()) {
        Wait(0.5f);
        // The result does not matter here; whether the level begins is decided below.
        Tap("WeaponTryOutPanel/Panel/Close");
    }
    return WaitUntil([] { return LevelController::IsGameplayActive(); }, 1);
}

bool GamePlayer::LeaveLevel() {
    if (!Tap("PauseBtn")) return false;
    Wait(0.5f);
    if (!Tap("LeaveBtn")) return false;
    Wait(0.5f);
    Tap("UIBtnsConfirmTips/Cancel/abandonbg");  // asked only who would lose something
    return WaitForLobby();
}

void GamePlayer::CloseAdvertisement() {
    const auto* advertisement = Scenes::FindFirst<UIAdCountdown>();
    // ADD_FAILURE gives void, so it can be returned from a function without a result.
    if (!advertisement) return ADD_FAILURE() << "no advertisement is open";
    Press(*RectTransform::Of(*advertisement->Object().FindChild("Close")));
}

SceneObject* GamePlayer::FindShown(std::string_view name) {
    for (RectTransform* rect : Scenes::FindAll<RectTransform>()) {
        SceneObject& object = rect->Object();
        // A plain name has to equal the object's own. A path is followed from the object's root
        // and has to end at this very object, so others of the same name are skipped. The first
        // match on a shown canvas wins.
        if (name.find('/') == name.npos ? object.Name() != name : object.Root().FindChild(name) != &object) continue;
        Canvas* canvas = Canvas::Of(object);
        if (canvas && canvas->IsShown()) return &object;
    }
    return nullptr;
}

bool GamePlayer::Press(std::string_view objectName, float seconds) {
    SceneObject* object = FindShown(objectName);
    if (object) Press(*RectTransform::Of(*object), seconds);
    // True means that the object was shown and pressed, not that the press had any effect.
    return object;
}

Vector2 GamePlayer::PlaceOf(std::string_view objectName) {
    SceneObject* object = FindShown(objectName);
    EXPECT_TRUE(object) << objectName;
    return object ? MiddleOf(*RectTransform::Of(*object)) : Vector2();
}

void GamePlayer::Press(const RectTransform& rect, float seconds) { Press(MiddleOf(rect), seconds); }

void GamePlayer::Look(Vector2 pixel) {
    // Waits until no overlay catches presses and the control at that point, if there is one, can
    // be meant. The result is dropped: after 1.5 s the press is made anyway.
    WaitUntil(
        [pixel] {
            const SceneObject* control = EventSystem::PressedAt(pixel);
            return !Overlay::CatchesPresses() && (!control || Sight::IsMeant(*control, pixel));
        },
        1.5f);
}

void GamePlayer::Press(Vector2 pixel, float seconds) {
    Look(pixel);
    PressAtOnce(pixel, seconds);
}

void GamePlayer::PressAtOnce(Vector2 pixel, float seconds) {
    constexpr double QuickTap = 0.05;
    InputDevices::Touch(Finger, pixel);
    // With frames of 0.02 s even a tap is held for one frame; with frames of 0.1 s it is pressed
    // and lifted before the next one.
    if (seconds > 0 || FrameSeconds < QuickTap) Frame();  // else it has begun and ended within one
    Wait(seconds);
    InputDevices::Lift(Finger);
    Frame();
}

void GamePlayer::Flick(Vector2 from, Vector2 way, float seconds) {
    InputDevices::Touch(Finger, from);
    // With frames of 0.02 s and 0.08 s in all, the finger is seen at a quarter, half and three
    // quarters of the way; the end comes below together with the lift.
    for (double time = FrameSeconds; time < seconds; time += FrameSeconds) {
        Frame();
        InputDevices::MoveTouch(Finger, from + way * (static_cast<float>(time) / seconds));
    }
    Frame();
    InputDevices::MoveTouch(Finger, from + way);
    InputDevices::Lift(Finger);
    Frame();
}

bool GamePlayer::Drag(std::string_view objectName, std::string_view targetName) {
    SceneObject *object = FindShown(objectName), *target = FindShown(targetName);
    if (!object || !target) return false;
    constexpr int Steps = 10;
    Vector2 from = MiddleOf(*RectTransform::Of(*object)), to = MiddleOf(*RectTransform::Of(*target));
    InputDevices::Touch(Finger, from);
    // Ten even steps, the last of them exactly on the target. The frame after it lets the finger
    // rest there before it lifts, unlike in a flick.
    for (int step = 1; step <= Steps; ++step) {
        Frame();
        InputDevices::MoveTouch(Finger, from + (to - from) * (static_cast<float>(step) / Steps));
    }
    Frame();
    InputDevices::Lift(Finger);
    Frame();
    return true;
}

void GamePlayer::Press(GamepadButton button) {
    InputDevices::Press(button);
    // A frame between press and release, or the game would see both at once.
    Frame();
    InputDevices::Release(button);
    Frame();
}

void GamePlayer::Steer(Vector2 direction) {
    if (hasGamepad) return InputDevices::MoveLeftStick(direction);
    if (direction == Vector2::Zero) {
        // Lifts only a thumb that is down, so letting go twice does no harm.
        if (std::exchange(isSteering, false)) InputDevices::Lift(Thumb);
        return;
    }
    auto width = static_cast<float>(Window::Width());
    if (!isSteering) {
        isSteering = true;
        // The stick is where the thumb first lands, and later directions count from there. In a
        // window of 1080x1920 it lands at (540, 480), and (0, 1) moves it to (540, 609.6).
        thumb = {width * 0.5f, static_cast<float>(Window::Height()) * 0.25f};
        InputDevices::Touch(Thumb, thumb);
    }
    InputDevices::MoveTouch(Thumb, thumb + direction * (width * StickReach));
}

void GamePlayer::Picture(const std::string& name) {
    Application::SetDrawing(true);
    // The picture needs one drawn frame, so taking it moves the game on by that frame.
    Frame();
    Application::SetDrawing(false);
    if (std::getenv("GALLIUM_NOOP")) return;  // a run of all tests draws without pixels
    EXPECT_TRUE(Rendering::SavePicture("build/pictures/play/" + name + ".png"));
}

}
