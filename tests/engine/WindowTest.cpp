/*
 * Starts the application on SDL's offscreen driver and plays the part of the operating system:
 * events go into SDL's queue, and the tests ask the listener, Input, Time or SDL itself what
 * became of them. Some tests step single frames with RunFrames. Those about hiding, quitting and
 * speed give the main thread to Application::Run, so a second thread has to push the event or
 * raise the signal that ends it, and is joined afterwards.
 */
#include <SDL2/SDL.h>

#include <csignal>
#include <thread>

#include "engine/core/Time.h"
#include "engine/device/Window.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Screen.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

// Adds a word with a trailing space for each notice, so one string comparison checks both which
// notices came and in what order.
class NoticeListener : public Component {
public:
    void OnFocusChanged(bool hasFocus) override { heard += hasFocus ? "focus " : "no-focus "; }
    void OnPauseChanged(bool isPaused) override { heard += isPaused ? "pause " : "go-on "; }
    void OnQuit() override { heard += "quit "; }
    void OnFrame() override { secondsOfFrames += Time::UnscaledDelta(); }
    std::string heard;
    float secondsOfFrames = 0;
    BOOST_DESCRIBE_CLASS(NoticeListener, (Component), (), (), ())
};
ENGINE_COMPONENT(NoticeListener)

// A real window on a screen that nobody sees.
class WindowTest : public EngineTest {
protected:
    void SetUp() override {
        // SDL reads these variables while it starts, so they must be set before
        // Application::Start. The last one lets joystick input through when no window has the
        // keyboard focus; SDL drops it otherwise.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        setenv("SDL_JOYSTICK_ALLOW_BACKGROUND_EVENTS", "1", 1);
        ApplicationSettings settings;
        settings.packageIdentifier = "test";
        settings.contentFolder = folder / "content";
        settings.dataFolder = folder / "data";
        settings.display = Display::Window;
        settings.width = 400;
        settings.height = 600;
        settings.notch = {.top = 50};
        settings.scenes = {"Start"};
        try {
            Application::Start(settings);
        } catch (const std::runtime_error& error) {
            // The macro returns from SetUp, so the listener stays unset and googletest doesn't run
            // the test's body.
            GTEST_SKIP() << error.what();
        }
        listener = &SceneObject::Create("Listener").AddComponent<NoticeListener>();
    }
    static void Push(Uint32 type, auto change) {
        SDL_Event event{};
        event.type = type;
        change(event);
        SDL_PushEvent(&event);
    }
    static void PushWindow(Uint8 what) {
        Push(SDL_WINDOWEVENT, [=](SDL_Event& event) { event.window.event = what; });
    }
    // The game reads no events while it is hidden: the second one lies there until it waits for its window.
    static void Hide() {
        PushWindow(SDL_WINDOWEVENT_MINIMIZED);
        Push(SDL_USEREVENT, [](SDL_Event&) {});
    }
    // Hide must have been called before: with no such event in the queue, the wait is over at
    // once.
    static void WaitUntilHidden() {
        while (SDL_HasEvent(SDL_USEREVENT)) SDL_Delay(1);
    }
    Ref<NoticeListener> listener;
};

TEST_F(WindowTest, NoticesReachTheComponents) {
    // The notch comes off the height, 600 - 50 = 550, and y stays 0 because the engine counts from
    // the bottom edge.
    EXPECT_EQ(Screen::SafeArea(), (Rect{0, 0, 400, 550}));
    RunFrames(1);
    listener->heard.clear();
    PushWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    PushWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    Hide();
    std::thread player([] {
        WaitUntilHidden();
        SDL_Delay(100);
        PushWindow(SDL_WINDOWEVENT_RESTORED);
        Push(SDL_QUIT, [](SDL_Event&) {});
    });
    double before = Time::PreciseUnscaledNow();
    auto start = std::chrono::steady_clock::now();
    Application::Run();
    std::chrono::duration<double> real = std::chrono::steady_clock::now() - start;
    player.join();
    EXPECT_EQ(listener->heard, "no-focus focus pause go-on quit ");
    // The game is hidden for at least 0.1 seconds. The clock has to include them and the sum of
    // the frame deltas must not, so the two differ by more than 0.09.
    EXPECT_GT(Time::UnscaledNow() - listener->secondsOfFrames, 0.09f) << "a frame has the time in the background";
    EXPECT_LE(Time::PreciseUnscaledNow() - before, real.count()) << "it counts twice";
}

// This window's driver waits for no screen.
TEST_F(WindowTest, TheGameIsNoFasterThanTheScreen) {
    std::thread player([] {
        SDL_Delay(500);
        Push(SDL_QUIT, [](SDL_Event&) {});
    });
    std::int64_t before = Time::Frame();
    auto start = std::chrono::steady_clock::now();
    Application::Run();
    std::chrono::duration<double> real = std::chrono::steady_clock::now() - start;
    player.join();
    // The allowance is ten percent and three frames: at a rate of 60 and half a second, 0.5 * 1.1
    // * 60 + 3 = 36 frames.
    EXPECT_LE(Time::Frame() - before, real.count() * 1.1 * Window::FrameRate() + 3);
}

class SignalTest : public WindowTest, public testing::WithParamInterface<int> {};

TEST_P(SignalTest, EndsAHiddenGameProperly) {
    Hide();
    std::thread system([] {
        WaitUntilHidden();
        std::raise(GetParam());
    });
    Application::Run();
    system.join();
    // No "go-on" may stand between the two: the game quits while it is hidden, without coming back
    // first. Only the end is compared, so notices from the start don't matter.
    EXPECT_TRUE(listener->heard.ends_with("pause quit ")) << listener->heard;
}
INSTANTIATE_TEST_SUITE_P(Termination, SignalTest, testing::Values(SIGTERM, SIGHUP));

// While text is wanted, an input method may keep keys for itself.
TEST_F(WindowTest, TextIsTypedOnlyIntoFields) {
    EXPECT_FALSE(SDL_IsTextInputActive());
    Input::BeginTyping();
    Input::BeginTyping();  // the next field, before the last one has noticed
    Input::EndTyping();
    // Two begins and one end leave one field open, so the calls have to be counted, not just
    // switched.
    EXPECT_TRUE(SDL_IsTextInputActive());
    Input::EndTyping();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(WindowTest, MouseTouchAndKeysArriveInPixels) {
    EXPECT_TRUE(Input::IsConnected(InputDevice::Keyboard));
    auto mouse = [](Uint32 type, Uint32 device, int x, int y) {
        Push(type, [=](SDL_Event& event) {
            event.button.which = device;
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        });
    };
    auto finger = [](Uint32 type, float x, float y) {
        Push(type, [=](SDL_Event& event) {
            event.tfinger.fingerId = 3;
            event.tfinger.x = x;
            event.tfinger.y = y;
        });
    };
    mouse(SDL_MOUSEBUTTONDOWN, 0, 100, 200);
    mouse(SDL_MOUSEBUTTONUP, 0, 100, 200);
    RunFrames(1);
    // Press and release fall into one frame, and neither may be lost. SDL counts y from the top,
    // the engine from the bottom: 600 - 200 = 400.
    ASSERT_EQ(Input::Pointers().size(), 1u);
    EXPECT_TRUE(Input::WasPrimaryPressed() && Input::WasPrimaryReleased());
    EXPECT_EQ(Input::PrimaryPosition(), (Vector2{100, 400}));

    finger(SDL_FINGERDOWN, 0.5f, 0.25f);
    // Its y of 200 would become 400, while the finger's 0.25 * 600 = 150 becomes 600 - 150 = 450,
    // so the position checked below tells which of the two was used.
    mouse(SDL_MOUSEBUTTONDOWN, SDL_TOUCH_MOUSEID, 200, 200);  // the same touch once more
    Push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.scancode = SDL_SCANCODE_KP_7; });
    RunFrames(1);
    ASSERT_EQ(Input::Pointers().size(), 1u);
    EXPECT_EQ(Input::Pointers()[0].device, InputDevice::Touch);
    EXPECT_EQ(Input::PrimaryPosition(), (Vector2{200, 450}));
    EXPECT_TRUE(Input::WasPressed(Key::Keypad7));

    finger(SDL_FINGERUP, 0.5f, 0.5f);
    RunFrames(1);
    EXPECT_EQ(Input::PrimaryPosition(), (Vector2{200, 300}));
    EXPECT_TRUE(Input::WasPrimaryReleased());

    EXPECT_TRUE(Input::IsHeld(Key::Keypad7));
    PushWindow(SDL_WINDOWEVENT_FOCUS_LOST);  // nobody will tell of its release
    RunFrames(1);
    EXPECT_FALSE(Input::IsHeld(Key::Keypad7));
}

TEST_F(WindowTest, ARestingGamepadIsSilent) {
    int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                          SDL_CONTROLLER_BUTTON_MAX, 0);
    ASSERT_GE(index, 0) << SDL_GetError();
    RunFrames(1);
    ASSERT_TRUE(Input::IsConnected(InputDevice::Gamepad));
    SDL_Joystick* gamepad = SDL_JoystickOpen(index);
    auto frameWith = [&](Sint16 x, Sint16 y) {
        SDL_JoystickSetVirtualAxis(gamepad, SDL_CONTROLLER_AXIS_LEFTX, x);
        SDL_JoystickSetVirtualAxis(gamepad, SDL_CONTROLLER_AXIS_LEFTY, y);
        RunFrames(1);
    };
    // About 6 and 5 percent of the full 32767, like the drift of a stick that nobody touches.
    frameWith(2000, -1500);
    EXPECT_FALSE(Input::GaveInput(InputDevice::Gamepad));
    EXPECT_TRUE(Input::IsAtRest(InputDevice::Gamepad));
    frameWith(0, -32767);  // away from the player
    EXPECT_TRUE(Input::GaveInput(InputDevice::Gamepad));
    EXPECT_EQ(Input::LeftStick(), (Vector2{0, 1}));
    SDL_JoystickSetVirtualButton(gamepad, SDL_CONTROLLER_BUTTON_A, 1);
    RunFrames(1);
    EXPECT_TRUE(Input::WasPressed(GamepadButton::South));

    SDL_JoystickClose(gamepad);
    SDL_JoystickDetachVirtual(index);
    RunFrames(1);
    EXPECT_FALSE(Input::IsConnected(InputDevice::Gamepad));
    // The stick was last pushed all the way, so this fails if its value outlives the device.
    EXPECT_EQ(Input::LeftStick(), Vector2::Zero);
}

}
