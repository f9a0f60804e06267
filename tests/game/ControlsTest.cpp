/*
 * Checks how touches, keys and a stick become the hero's steering, and when he may begin to shoot.
 * The FireGate tests need no engine: they pass controls and times by hand and compare the answers.
 * The others build the game's joystick in a test UI, feed InputDevices, run a few frames so that
 * the input is taken up, and read the movement. Frames have to run between an input and its check.
 */
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIPage.h"
#include "game/interface/input/Control.h"
#include "game/interface/input/ControlUtils.h"
#include "game/interface/input/Joystick.h"
#include "game/interface/input/KeyboardControl.h"
#include "game/world/character/FireGate.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The joystick of the real page, 340 units across, resting in the lower half of the screen.
class ControlsTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        std::ifstream file("content/templates/Joystick.xml");
        LogCapture thereAreNoSprites;
        joystick = Make(std::string(std::istreambuf_iterator<char>(file), {})).GetComponent<Joystick>();
        Control::Init(InputType::UIJoystick);
        joystick->Init(Ui().GetComponent<Canvas>());
        Control::EnableMovementControl();
        Look();
    }
    // Screen up and down arrive in z, left and right in x. A control must exist, so this can't be
    // asked after the joystick is destroyed.
    static Vector3 Steered() { return Control::CurrentControl()->MovementInput(); }

    Joystick* joystick = nullptr;
};

// A page without behaviour that can be laid over the joystick. The empty overrides satisfy UIPage.
class CoverPage : public UIPage {
public:
    void Init() override {}
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override {}
    BOOST_DESCRIBE_CLASS(CoverPage, (UIPage), (), (), ())
};
// Registered so that the markup in the tests can name it as an element.
ENGINE_COMPONENT(CoverPage)

}

TEST(FireGateTest, OpensAfterTheFirstTouchHasEnded) {
    struct Moment {
        float time;
        FireGate::Controls controls;
        bool isFirstTouch, isOpen;
    };
    // In letGo the press is still reported while the touch is over, which the gate sees as the
    // release.
    constexpr FireGate::Controls nothing, held{.wasPressed = true, .isTouched = true, .isMoving = true},
        letGo{.wasPressed = true}, keys{.areKeysHeld = true, .isMoving = true};
    // Each list is one room, closed at time 0. The gate opens about 0.2 seconds after the release:
    // let go at 20.1, it is shut at 20.29 and open at 20.31, even under a new touch. A very early
    // release doesn't shorten this below some 0.22 seconds from the closing: let go at 0.015, it
    // is still shut at 0.217 and open at 0.221. Held keys count like a touch.
    const std::vector<Moment> rooms[] = {
        {{0.1f, nothing, false, false},
         {9, nothing, false, false},
         {9.1f, held, true, false},
         {20, held, false, false},
         {20.1f, letGo, false, false},
         {20.29f, nothing, false, false},
         {20.31f, held, false, true}},
        {{0.01f, held, true, false},
         {0.015f, letGo, false, false},
         {0.217f, nothing, false, false},
         {0.221f, nothing, false, true}},
        {{1, keys, true, false}, {3, keys, false, false}, {3.1f, nothing, false, false}, {3.31f, keys, false, true}},
    };
    for (const auto& room : rooms) {
        FireGate gate;
        EXPECT_TRUE(gate.IsOpen(0));
        gate.Close(0, false);
        for (const Moment& moment : room) {
            EXPECT_EQ(gate.Update(moment.controls, moment.time), moment.isFirstTouch) << moment.time;
            EXPECT_EQ(gate.IsOpen(moment.time), moment.isOpen) << moment.time;
        }
    }
    FireGate gate;
    // With true, no release is needed: the thumb stays down, and the gate opens between 0.21 and
    // 0.23 seconds.
    gate.Close(0, true);
    gate.Update(held, 0.21f);
    EXPECT_FALSE(gate.IsOpen(0.21f));
    EXPECT_TRUE(gate.IsOpen(0.23f)) << "he steers on from the last room";
}

TEST(FireGateTest, MayStaySilentWhileTheHeroMoves) {
    FireGate gate;
    gate.SetOnlyWhenReleased(true);
    // Opened, but still silent: it takes an update with nothing held before IsOpen agrees.
    gate.OpenAtOnce(true);
    EXPECT_FALSE(gate.IsOpen(1));
    gate.Update({}, 1);
    EXPECT_TRUE(gate.IsOpen(1));
    // Shuts the gate for half a second from time 1; the end itself, 1.5, already counts as open.
    gate.Extend(1, 0.5f);
    EXPECT_FALSE(gate.IsOpen(1.4f));
    EXPECT_TRUE(gate.IsOpen(1.5f));
}

TEST_F(ControlsTest, StickAppearsUnderTheFingerAndTiltsWithIt) {
    struct Pull {
        Vector2 way, input;
    };
    // The full tilt is reached about 152 units from the press: 85 / 152 is 0.56 and 12 / 152 is
    // 0.079, so small pulls aren't swallowed. A pull of 300 is cut to 1.
    for (auto [way, input] :
         {Pull{{0, 0}, {0, 0}}, {{85, 0}, {0.56f, 0}}, {{12, 0}, {0.079f, 0}}, {{0, -300}, {0, -1}}}) {
        Vector2 press{300, 1500};
        InputDevices::Touch(1, press);
        RunFrames(1);
        EXPECT_TRUE(joystick->IsTouchActive());
        EXPECT_TRUE(joystick->AttackGateJoystickPressReceived());
        InputDevices::MoveTouch(1, press + way);
        // Long enough for the fade and for the ring's way, both after the press and after the
        // release.
        PassTime(0.4);
        EXPECT_NEAR(Steered().x, input.x, 1e-3f);
        EXPECT_NEAR(Steered().z, input.y, 1e-3f);
        EXPECT_EQ(joystick->GetComponent<CanvasGroup>()->Alpha(), 1);
        EXPECT_NEAR(Place(RectOf(joystick->Object(), "Ring")).Center().y, press.y, 0.1f);
        InputDevices::Lift(1);
        PassTime(0.4);
        EXPECT_EQ(Steered(), Vector3::Zero);
        EXPECT_EQ(joystick->GetComponent<CanvasGroup>()->Alpha(), 0);
        EXPECT_LT(Place(RectOf(joystick->Object(), "Ring")).Center().y, 500);
    }
}

TEST_F(ControlsTest, AThumbHeldBetweenTwoRoomsGoesOnSteering) {
    InputDevices::Touch(1, {300, 800});
    InputDevices::MoveTouch(1, {300, 900});
    RunFrames(2);
    float steered = Steered().z;
    EXPECT_GT(steered, 0);
    // The finger stays on the screen. Steering must stop during the pause and return with the same
    // value afterwards, without a new touch or movement.
    Control::DisableMovementControl();
    // Forgets the press made in the former room, so that what is received at the end can come only
    // from the release.
    joystick->ResetAttackGateJoystickPress();
    RunFrames(2);
    EXPECT_EQ(Steered(), Vector3::Zero);
    Control::EnableMovementControl();
    RunFrames(2);
    EXPECT_EQ(Steered().z, steered);
    InputDevices::Lift(1);
    RunFrames(2);
    EXPECT_EQ(Steered(), Vector3::Zero);
    EXPECT_TRUE(joystick->AttackGateJoystickPressReceived()) << "letting go is enough to shoot";

    Destroy(&joystick->Object());
    EXPECT_FALSE(Control::IsControlValid());
    // Has to be harmless although the control is already gone.
    Control::DisableMovementControl();
}

TEST_F(ControlsTest, OfSeveralThumbsTheOneThatWasPushedLastSteers) {
    // Finger 1 moves along x 400 and finger 2 along x 800. The way is measured from the height of
    // 800 where they are put down, not from their last position.
    auto push = [](int finger, float way) {
        InputDevices::MoveTouch(finger, Vector2{400.0f * static_cast<float>(finger), 800 + way});
        RunFrames(2);
        return Steered().z;
    };
    InputDevices::Touch(1, {400, 800});
    float steered = push(1, 100);
    ASSERT_GT(steered, 0);
    InputDevices::Touch(2, {800, 800});
    // Thirty units are too little to take over, so finger 1 still steers. At a hundred, finger 2
    // takes its place.
    EXPECT_EQ(push(2, -30), steered) << "a tap that slips";
    EXPECT_LT(push(2, -100), 0);
    // Finger 1 moves by ten units, from 100 to 90, and doesn't win the stick back. Once finger 2
    // is lifted, it steers again with the pull it has.
    EXPECT_LT(push(1, 90), 0) << "the first one trembles";
    InputDevices::Lift(2);
    EXPECT_GT(push(1, 80), 0);

    InputDevices::Touch(2, {800, 800});
    RunFrames(2);
    InputDevices::Lift(1);
    RunFrames(2);
    EXPECT_FALSE(joystick->IsTouchActive()) << "who only rests a finger on the screen has let go";
    // The resting finger wasn't promoted when the other left, but a real push still makes it
    // steer.
    EXPECT_LT(push(2, -100), 0);
    InputDevices::Lift(2);
    RunFrames(2);
    EXPECT_EQ(Steered(), Vector3::Zero);

    InputDevices::Touch(1, {400, 800});
    ASSERT_GT(push(1, 100), 0);
    // Its page vanishes under the finger: nobody tells it about the release.
    joystick->Object().SetActive(false);
    InputDevices::Lift(1);
    RunFrames(2);
    joystick->Object().SetActive(true);
    Look();
    // A new finger has to get the stick, although the joystick was hidden when finger 1 was
    // lifted.
    InputDevices::Touch(3, {300, 800});
    InputDevices::MoveTouch(3, {300, 900});
    RunFrames(2);
    EXPECT_GT(Steered().z, 0);
}

TEST_F(ControlsTest, AFingerThatHasPressedNothingSteersOnceTheStickIsInReach) {
    struct Cover {
        const char *name, *handler;
        bool steersLater;
    };
    // The plain ground takes no press, so the finger is free to steer once the cover is gone. The
    // button has taken the press and keeps it until the finger is lifted.
    for (auto [name, handler, steersLater] : {Cover{"a dark ground", "", true}, {"a button", "<Button/>", false}}) {
        SceneObject& cover = Make(std::string(R"(<Object rect="fill"><CoverPage/><Image/>)") + handler + "</Object>");
        Look();
        InputDevices::Touch(1, {300, 800});
        RunFrames(2);
        InputDevices::MoveTouch(1, {300, 900});
        RunFrames(2);
        EXPECT_EQ(Steered(), Vector3::Zero) << name;
        cover.SetActive(false);
        RunFrames(2);
        EXPECT_EQ(Steered().z > 0, steersLater) << name;
        InputDevices::MoveTouch(1, {300, 700});
        RunFrames(2);
        EXPECT_EQ(Steered().z < 0, steersLater) << name;
        InputDevices::Lift(1);
        RunFrames(2);
        EXPECT_EQ(Steered(), Vector3::Zero) << name;
    }
}

TEST_F(ControlsTest, WhoeverIsPressedInTheRoomKeepsThePress) {
    int presses = 0;
    Joystick::Pressed.Add(joystick, [&](Joystick::FreePress& press) {
        ++presses;
        // The listener claims presses on the left, below x 400. A claimed press doesn't steer,
        // while the one at 500 does.
        press.isTaken = press.position.x < 400;
    });
    auto drag = [&](int finger, Vector2 from) {
        InputDevices::Touch(finger, from);
        InputDevices::MoveTouch(finger, from + Vector2{0, 100});
        RunFrames(2);
        float steered = Steered().z;
        InputDevices::Lift(finger);
        RunFrames(2);
        return steered;
    };
    EXPECT_EQ(drag(1, {300, 800}), 0);
    EXPECT_GT(drag(2, {500, 800}), 0);
    EXPECT_EQ(presses, 2);
    Control::DisableMovementControl();
    // With movement disabled the listeners aren't asked at all, so the count stays at 2.
    drag(3, {300, 800});
    EXPECT_EQ(presses, 2) << "in a pause";
}

TEST_F(ControlsTest, KeysAndStickSteerWhereverTheJoystickCould) {
    InputDevices::Press(Key::W);
    InputDevices::Press(Key::Right);
    RunFrames(1);
    // Up and right together are scaled to length 1, giving 1 / √2 = 0.7071 on both axes, so
    // walking diagonally isn't faster.
    Vector3 diagonal = KeyboardControl::SampleWasdArrowMovementXZ();
    EXPECT_NEAR(diagonal.x, 0.7071f, 1e-3f);
    EXPECT_NEAR(diagonal.z, 0.7071f, 1e-3f);
    // Now four keys are held and opposite ones cancel out. They stay down while the stick is
    // pushed, so the 1 in z comes from the stick alone.
    InputDevices::Press(Key::S);
    InputDevices::Press(Key::A);
    RunFrames(1);
    EXPECT_EQ(KeyboardControl::SampleWasdArrowMovementXZ(), Vector3::Zero);
    InputDevices::MoveLeftStick({0, 1});
    RunFrames(1);
    EXPECT_NEAR(KeyboardControl::SampleWasdArrowMovementXZ().z, 1, 1e-3f);
    Control::DisableMovementControl();
    EXPECT_EQ(KeyboardControl::SampleWasdArrowMovementXZ(), Vector3::Zero);
}

TEST_F(ControlsTest, KeysSteerWhereverThereAreAny) {
    InputDevices::Connect(InputDevice::Touch);
    EXPECT_FALSE(ControlUtils::SupportsKeyboardWasdAlongsideJoystick());
    // The touch screen stays connected; the keyboard is enough to turn the answer.
    InputDevices::Connect(InputDevice::Keyboard);
    EXPECT_TRUE(ControlUtils::SupportsKeyboardWasdAlongsideJoystick()) << "a laptop with a touch screen";
}

}
