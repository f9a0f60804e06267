/*
 * Drives animators, hand rigs and single-clip players through chosen stretches of time and
 * compares what shows from outside: the events heard, the names of the current states, and the
 * places and turns of bones. The fixture links the game's models and controllers into the test's
 * folder and lets tests write controllers and clips of their own beside them. A test typically
 * makes a figure, changes a parameter, weight or state, runs frames and then reads a bone. A frame
 * of zero length poses the figure anew without moving time on, so two readings differ only by what
 * was changed between them.
 */
#include <algorithm>
#include <functional>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/HandConstraint.h"
#include "engine/animation/HandRig.h"
#include "engine/animation/IClipEventReceiver.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/Figure.h"

namespace Engine {

namespace {

using Names = std::vector<std::string>;

// Writes down the events of the animator beside it.
class Listener : public Component, public IClipEventReceiver {
public:
    // The name is written down before react is called, because react may switch off or destroy the
    // very figure this listener sits on. Nothing here touches the listener after that call, and
    // additions should keep to this.
    void OnClipEvent(const std::string& name) override {
        heard.push_back(name);
        if (react) react(name);
    }
    Names heard;
    std::function<void(const std::string&)> react;
    BOOST_DESCRIBE_CLASS(Listener, (Component), (), (), ())
};
ENGINE_COMPONENT(Listener)

// The game's own figures and controllers, and room for others.
class AnimationTest : public EngineTest {
protected:
    // The links are made while the fixture is constructed, so they are in place before any SetUp
    // runs. Their targets are absolute, as a relative target would be looked up from the folder
    // that holds the link.
    AnimationTest() {
        std::filesystem::create_directory_symlink(std::filesystem::absolute("content/models"),
                                                  folder / "content/models");
        // The settings folder is a real one with only Animators linked into it. A controller
        // written by a test therefore lands in the test's folder and not among the game's own
        // files.
        std::filesystem::create_directories(folder / "content/settings");
        std::filesystem::create_directory_symlink(std::filesystem::absolute("content/settings/Animators"),
                                                  folder / "content/settings/Animators");
    }

    static SceneObject& MakeListeningFigure(const std::string& name, const std::string& controller) {
        SceneObject& figure = MakeFigure(name, controller);
        figure.AddComponent<Listener>();
        return figure;
    }
    // The file goes under settings/ with the ending .xml but is loaded by its bare name. Messages
    // about a controller start with that same name, which the test of misspelt controllers relies
    // on.
    AnimatorController* WriteController(const std::string& name, const std::string& text) {
        WriteContent("settings/" + name + ".xml", text);
        return Resources::Load<AnimatorController>(name);
    }
    // Gives the bone's place in the figure's own space, so that the result doesn't depend on where
    // the figure stands or faces. The bone must exist under the figure.
    static Vector3 PlaceOf(SceneObject& figure, const char* bone) {
        return figure.WorldToLocal(figure.FindDeep(bone)->Position());
    }
};

}

// The same two seconds are cut into frames of 7, 33 and 100 ms. An event must come exactly once
// whether many frames lie between two events or a single long frame steps right over one.
TEST_F(AnimationTest, EachEventIsHeardOncePerPass) {
    SceneObject& enemy = MakeListeningFigure("figures/pistol", "Animators/Enemy");
    Animator& animator = *enemy.GetComponent<Animator>();
    Listener& listener = *enemy.GetComponent<Listener>();

    animator.SetFlag("Aim", true);
    // Gives the figure time to get into Aim, so that each round below starts from the same state
    // and can be expected to come back to it.
    PassTime(0.4);
    EXPECT_EQ(animator.CurrentState(0), "Aim");
    for (double frame : {0.007, 0.033, 0.1}) {
        listener.heard.clear();
        animator.SetTrigger("Shoot");
        animator.SetTrigger("Hit");
        for (double time = 0; time < 2; time += frame) RunFrames(1, frame);
        EXPECT_EQ(listener.heard, (Names{"Hit", "HitFinish", "ReloadFinished"})) << frame;
        EXPECT_EQ(animator.CurrentState(0), "Aim");
    }

    // A pause holds them back.
    listener.heard.clear();
    animator.SetTrigger("Shoot");
    // Three frames of 20 ms bring the shot to 0.06 s, which is still before its first event. The
    // full second at time scale 0 must add nothing to that, and the 0.12 s afterwards carry the
    // shot past the event.
    RunFrames(3, 0.02);
    Time::SetScale(0);
    PassTime(1);
    EXPECT_EQ(listener.heard, Names{});
    Time::SetScale(1);
    PassTime(0.12);
    EXPECT_EQ(listener.heard, Names{"Hit"});
}

TEST_F(AnimationTest, LoopsRepeatTheirEventsAndFadesLoseNone) {
    SceneObject& boss = MakeListeningFigure("figures/bomber-boss", "Animators/Bomber Boss");
    Animator& animator = *boss.GetComponent<Animator>();
    Listener& listener = *boss.GetComponent<Listener>();
    // The states name no clips, so each plays the figure's clip of the same name. speedBy ties the
    // pace of Walk to the parameter Rate, which starts at 1.
    animator.SetController(WriteController("Walk", R"(<AnimatorController floats="Rate=1"><layers><Layer><states>
        <State name="Walk" speedBy="Rate"/><State name="Idle"/></states></Layer></layers></AnimatorController>)"));
    for (float rate : {1.0f, 2.5f, 0.3f}) {
        animator.Play("Walk");
        animator.SetFloat("Rate", rate);
        listener.heard.clear();
        // Nearly five and a half passes of 1.1 seconds each.
        for (double time = 0; time < 5.4 * 1.1 / rate; time += 0.03) RunFrames(1, 0.03);
        // The left step falls early in a pass and the right step later. After about 5.4 passes the
        // sixth has begun, which makes six left steps, but its right step is still to come, which
        // leaves five. The last frame may overshoot: at rate 2.5 by up to 0.03 * 2.5 = 0.075 s of
        // the clip, or 0.07 of a pass, so the count ends below 5.5 passes at the worst.
        EXPECT_EQ(std::ranges::count(listener.heard, "BossLeftStep"), 6) << rate;
        EXPECT_EQ(std::ranges::count(listener.heard, "BossRightStep"), 5) << rate;
    }

    animator.SetFloat("Rate", 1);
    animator.Play("Walk");
    listener.heard.clear();
    PassTime(0.08);
    animator.CrossFade("Idle", 0.2f);
    // During a fade the state being left is still the current one and the state being entered is
    // the next one. Only when the fade is over does Idle become current, and the name of the next
    // state is empty again.
    EXPECT_TRUE(animator.IsInTransition(0));
    EXPECT_EQ(animator.CurrentState(0), "Walk");
    EXPECT_EQ(animator.NextState(0), "Idle");
    PassTime(1.2);
    // The left step is heard once although the fade begins early in the pass. The right step stays
    // out, because Walk has faded away before reaching it.
    EXPECT_EQ(listener.heard, Names{"BossLeftStep"});
    EXPECT_EQ(animator.CurrentState(0), "Idle");
    EXPECT_EQ(animator.NextState(0), "");
}

// Each ending is called from inside the first event, while the animator still has two more events
// of the same frame to send. It has to notice after every call that it was stopped, or it would go
// on with a controller or a figure that is gone.
TEST_F(AnimationTest, NothingIsHeardAfterAnEventThatEndsTheAnimation) {
    // So fast that one frame passes all three shots.
    AnimatorController* hasty = WriteController("Hasty", R"(<AnimatorController><layers><Layer><states>
        <State name="Idle"/><State name="Shoot" speed="9"/></states></Layer></layers></AnimatorController>)");
    // The first ending does nothing and shows that all three events do arrive in one frame. The
    // other four must each cut the row off after one.
    const std::function<void(Animator&)> endings[] = {
        [](Animator&) {},
        [](Animator& animator) { animator.SetEnabled(false); },
        [](Animator& animator) {
            // By the time the callback returns the figure is active again, so asking only whether
            // it is active would not be enough to stop the remaining events.
            animator.Object().SetActive(false);
            animator.Object().SetActive(true);
        },
        [](Animator& animator) { animator.SetController(nullptr); },
        [](Animator& animator) { Destroy(&animator.Object()); },
    };
    std::vector<std::size_t> counts;
    for (const auto& end : endings) {
        SceneObject& enemy = MakeListeningFigure("figures/cowboy", "Animators/Enemy");
        Animator& animator = *enemy.GetComponent<Animator>();
        animator.SetController(hasty);
        std::size_t heard = 0;
        enemy.GetComponent<Listener>()->react = [&](const std::string&) {
            ++heard;
            end(animator);
        };
        animator.Play("Shoot");
        // At speed 9 this one frame of 0.1 s covers 0.9 s of the clip.
        RunFrames(1, 0.1);
        counts.push_back(heard);
    }
    EXPECT_EQ(counts, (std::vector<std::size_t>{3, 1, 1, 1, 1}));
}

TEST_F(AnimationTest, UpperLayersCoverOnlyTheUpperBody) {
    SceneObject& hero = MakeFigure("figures/hero", "Animators/Hero");
    Animator& animator = *hero.GetComponent<Animator>();
    int shooting = animator.FindLayer("Shooting Layer");
    ASSERT_EQ(shooting, 1);
    EXPECT_EQ(animator.CurrentState(shooting), "Shot Idle");
    EXPECT_LT(PlaceOf(hero, "Hand L").x, -0.1f);
    // The right hand is read while the upper layer has its full weight. Taking the weight away
    // must move this hand but leave the foot exactly as it was, since the layer covers no legs.
    Vector3 aiming = PlaceOf(hero, "Hand R");
    Quaternion foot = hero.FindDeep("Foot L")->Rotation();
    animator.SetLayerWeight(shooting, 0);
    RunFrames(1, 0);
    EXPECT_GT(Distance(PlaceOf(hero, "Hand R"), aiming), 0.05f);
    EXPECT_EQ(hero.FindDeep("Foot L")->Rotation(), foot);

    // Half the weight is half the way, and recoil on top of the pose doesn't pile up in a pause.
    SceneObject& spine = *animator.Bone(HumanBone::Spine);
    Quaternion calm = spine.LocalRotation();
    // Each round turns the spine by a further 20 degrees, as recoil would, and then runs a frame
    // of no length. If the animator skipped posing while time stands still, the spine would end up
    // 60 degrees off instead of back at calm.
    for (int i = 0; i < 3; ++i) {
        spine.SetLocalRotation(spine.LocalRotation() * Quaternion::Euler(-20, 0, 0));
        RunFrames(1, 0);
    }
    EXPECT_LT(Angle(spine.LocalRotation(), calm), 0.1f);
    // A figure without a certain bone gives null for it, so callers have to check before using
    // one.
    EXPECT_EQ(animator.Bone(HumanBone::UpperChest), nullptr);
}

TEST_F(AnimationTest, MovementIsBlendedFromItsDirections) {
    SceneObject& hero = MakeFigure("figures/hero", "Animators/Hero");
    Animator& animator = *hero.GetComponent<Animator>();
    animator.SetFlag("IsRunning", true);
    // Each direction is paired with the clip that must be seen alone there. The last row goes
    // beyond the unit range: 2 to the right has to look just like 1.
    struct {
        float x, y;
        const char* clip;
    } cases[] = {
        {0, 1, "Run Forward"}, {0, -1, "Run Back"}, {-1, 0, "Run Left"}, {1, 0, "Run Right"}, {2, 0, "Run Right"}};
    for (const auto& [x, y, clip] : cases) {
        animator.SetFloat("MovementX", x);
        animator.SetFloat("MovementY", y);
        // The third argument is a share of the pass and not a number of seconds. The comparison
        // below multiplies the same 0.25 by the clip's length to reach the same moment.
        animator.Play("Run", 0, 0.25f);
        RunFrames(1, 0);
        Quaternion posed = hero.FindDeep("UpperLeg L")->LocalRotation();
        AnimationClip* alone = Resources::Load<AnimationClip>(std::string("figures/hero/") + clip);
        // PutOn poses the hero himself, overwriting what the animator made. That is why the
        // blended rotation is read before this call.
        alone->PutOn(hero, 0.25f * alone->Length());
        EXPECT_LT(Angle(posed, hero.FindDeep("UpperLeg L")->LocalRotation()), 0.1f) << clip;
    }
    // Straight on into a diagonal: neither one clip nor the other.
    animator.SetFloat("MovementX", 0.7f);
    animator.SetFloat("MovementY", 0.7f);
    // Run is not started again and no time has passed, so the blend is still a quarter into its
    // pass, as are the single clips it is compared with. The frame is needed to replace the pose
    // that PutOn left behind.
    RunFrames(1, 0);
    Quaternion between = hero.FindDeep("UpperLeg L")->LocalRotation();
    for (const char* clip : {"figures/hero/Run Forward", "figures/hero/Run Right"}) {
        AnimationClip* alone = Resources::Load<AnimationClip>(clip);
        alone->PutOn(hero, 0.25f * alone->Length());
        EXPECT_GT(Angle(between, hero.FindDeep("UpperLeg L")->LocalRotation()), 1);
    }
}

// Blending steps that are out of phase can make a foot spin round between two moments. To find
// such places, every figure is tried in 24 directions, 15 degrees apart, at 41 moments of the pass
// each.
TEST_F(AnimationTest, NoMixtureOfStepsFlicksABoot) {
    for (const char* name : {"hero", "bat", "pistol", "demolition", "sniper", "rifle", "cowboy", "grenader",
                             "shotgunner", "bomber-boss", "sniper-boss"}) {
        bool isHero = name == std::string_view("hero");
        SceneObject& figure = MakeFigure(std::string("figures/") + name, isHero ? "Animators/Hero" : "Animators/Enemy");
        Animator& animator = *figure.GetComponent<Animator>();
        for (int degrees = 0; degrees < 360; degrees += 15) {
            // Turns the forward direction by the angle and splits it into the two movement
            // parameters. At 0 degrees this is straight ahead, MovementX 0 and MovementY 1.
            Vector3 way = Quaternion::Euler(0, static_cast<float>(degrees), 0) * Vector3::Forward;
            animator.SetFloat("MovementX", way.x);
            animator.SetFloat("MovementY", way.z);
            animator.SetFloat("Movement Speed", static_cast<float>(degrees) / 360);
            Quaternion last;
            float quickest = 0;
            for (int part = 0; part <= 40; ++part) {
                animator.Play(isHero ? "Run" : "Move", 0, static_cast<float>(part) / 40);
                RunFrames(1, 0);
                Quaternion boot = figure.FindDeep("Foot L")->Rotation();
                // The first sample has no predecessor to compare with. After it, the largest turn
                // between neighbours counts, and these lie 1/40 of a pass apart.
                if (part > 0) quickest = std::max(quickest, Angle(last, boot));
                last = boot;
            }
            EXPECT_LT(quickest, 30) << name << ", " << degrees;
        }
    }
}

TEST_F(AnimationTest, OverridesOutliveTheControllerAndParametersDoNot) {
    SceneObject& hero = MakeFigure("figures/hero", "Animators/Hero");
    Animator& animator = *hero.GetComponent<Animator>();
    AnimatorController* controller = animator.Controller();
    Vector3 light = PlaceOf(hero, "Hand L");
    AnimationClip* heavy = Resources::Load<AnimationClip>("figures/hero/Shot Idle Heavy");
    // The override is stored under the clip's name and swaps in the heavy clip wherever Shot Idle
    // would play. The left hand shows the difference, as it holds the two weapons in different
    // places.
    animator.SetOverride("Shot Idle", heavy);
    RunFrames(1, 0);
    Vector3 held = PlaceOf(hero, "Hand L");
    EXPECT_GT(Distance(light, held), 0.1f);

    animator.SetFloat("MovementX", 0.5f);
    animator.SetTrigger("Jump");
    animator.SetLayerWeight(1, 0.3f);
    // Names that the controller doesn't know must do no harm. Jump is still set afterwards because
    // no frame has run that could have used the trigger up.
    animator.SetFloat("no such thing", 1);
    animator.Play("no such state");
    EXPECT_TRUE(animator.Flag("Jump"));

    animator.SetController(nullptr);
    // Without a controller there are no parameters and no layers, and asking for a parameter gives
    // 0. Setting the controller again starts from its own defaults, here MovementY 1 and a full
    // layer weight, and not from the values set above.
    EXPECT_EQ(animator.Float("MovementX"), 0);
    EXPECT_EQ(animator.LayerCount(), 0);
    animator.SetController(controller);
    EXPECT_EQ(animator.Float("MovementX"), 0);
    EXPECT_EQ(animator.Float("MovementY"), 1);
    EXPECT_FALSE(animator.Flag("Jump"));
    EXPECT_EQ(animator.LayerWeight(1), 1);
    RunFrames(1, 0);
    // The heavy pose is back although the override was not set again. A null clip then takes the
    // override away.
    EXPECT_LT(Distance(PlaceOf(hero, "Hand L"), held), 0.001f);
    animator.SetOverride("Shot Idle", nullptr);
    RunFrames(1, 0);
    EXPECT_LT(Distance(PlaceOf(hero, "Hand L"), light), 0.001f);
}

// The flag is on for four frames and off for three, 40 ms and 30 ms, so new fades start while old
// ones are unfinished. Each has to set out from the pose that is showing, or the leg would leap by
// more than the 12 degrees allowed per frame.
TEST_F(AnimationTest, AFadeThatIsInterruptedDoesNotJump) {
    SceneObject& hero = MakeFigure("figures/hero", "Animators/Hero");
    Animator& animator = *hero.GetComponent<Animator>();
    SceneObject& leg = *hero.FindDeep("UpperLeg L");
    Quaternion last = leg.LocalRotation();
    for (int frame = 0; frame < 120; ++frame) {
        // The stick is pushed and let go again, faster than the fades.
        animator.SetFlag("IsRunning", frame % 7 < 4);
        RunFrames(1, 0.01);
        EXPECT_LT(Angle(last, leg.LocalRotation()), 12) << frame;
        last = leg.LocalRotation();
    }
}

// With both movement parameters at 0 the directions give the blend nothing to go by, yet Run is
// still visible while it fades out. It has to hold on to its last step, so after 1 ms the leg may
// have turned by less than 2 degrees.
TEST_F(AnimationTest, WhoStopsKeepsTheStepHeWasIn) {
    SceneObject& hero = MakeFigure("figures/hero", "Animators/Hero");
    Animator& animator = *hero.GetComponent<Animator>();
    animator.SetFlag("IsRunning", true);
    animator.Play("Run", 0, 0.25f);
    RunFrames(1, 0);
    SceneObject& leg = *hero.FindDeep("UpperLeg L");
    Quaternion running = leg.LocalRotation();
    animator.SetFlag("IsRunning", false);
    animator.SetFloat("MovementY", 0);  // no direction any more
    RunFrames(1, 0.001);
    EXPECT_LT(Angle(running, leg.LocalRotation()), 2);
}

TEST_F(AnimationTest, HandsReachTheirTargets) {
    SceneObject& hero = MakeFigure("figures/hero", "Animators/Hero");
    // The hero is moved, turned and scaled, so that mixing up local and world space can't go
    // unnoticed.
    hero.SetPositionAndRotation({3, 0, 2}, Quaternion::Euler(0, 130, 0));
    hero.SetLocalScale(1.18f);
    Animator& animator = *hero.GetComponent<Animator>();
    HandRig& rig = hero.FindDeep("Main Rig")->AddComponent<HandRig>();
    SceneObject& target = *hero.FindDeep("Left Hand Rig")->FindChild("Controller");
    HandConstraint& constraint = hero.FindDeep("Left Hand Rig")->AddComponent<HandConstraint>();
    SceneObject& upperArm = *animator.Bone(HumanBone::LeftUpperArm);
    SceneObject& hand = *animator.Bone(HumanBone::LeftHand);
    constraint.SetArm(&upperArm, animator.Bone(HumanBone::LeftLowerArm), &hand);
    constraint.SetTarget(&target);
    // A squashed body, as clips make it.
    WriteContent("clips/Squash.xml", R"(<Clip><Part name="Root" scale="0 1.2 0.7 1.2"/></Clip>)");
    // The clip scales the root unevenly, 1.2, 0.7 and 1.2 along its axes. Turned bones under such
    // a root are skewed, which makes this the harder case for a hand that must match both place
    // and rotation.
    animator.SetOverride("Idle", Resources::Load<AnimationClip>("Squash"));

    // The places are in the hero's space. The third is by far the farthest out, and the hand must
    // come as close to it as to the others.
    for (Vector3 place :
         {Vector3{-0.4f, 0.5f, 0.4f}, Vector3{-0.2f, 0.9f, 0.2f}, Vector3{-1.5f, 1, 1}, Vector3{0.2f, 0.2f, -0.3f}}) {
        target.SetPosition(hero.LocalToWorld(place));
        target.SetEulerAngles({10, 50, 20});
        // Kept to show that the frames leave the target where it was put within its rig. The hand
        // is measured against the target's place after the frames.
        Vector3 inRig = target.LocalPosition();
        RunFrames(2);
        EXPECT_EQ(target.LocalPosition(), inRig);
        EXPECT_LT(Distance(hand.Position(), target.Position()), 0.005f) << place.x;
        EXPECT_LT(Angle(hand.Rotation(), target.Rotation()), 0.5f);
    }
    // Weight 0 gives the hand as the clips alone place it. Half the weight must then put it midway
    // between that place and the target, which holds because no time passes between the two
    // readings.
    rig.SetWeight(0);
    RunFrames(1, 0);
    Vector3 animated = hand.Position();
    EXPECT_GT(Distance(animated, target.Position()), 0.1f);
    rig.SetWeight(0.5f);
    RunFrames(1, 0);
    EXPECT_LT(Distance(hand.Position(), Lerp(animated, target.Position(), 0.5f)), 0.01f);

    // A figure that has fallen keeps its arms where they fell.
    animator.SetEnabled(false);
    // The rig still has its weight of one half here. With the animator off it must leave the arm
    // alone, or the hand would be pulled back towards the target.
    hand.SetPosition({0, 0, 0});
    RunFrames(1);
    EXPECT_LT(hand.Position().Length(), 0.001f);
}

TEST_F(AnimationTest, SingleClipsPlayBothWaysAndStandStill) {
    // Every key is a time followed by three values. Within one second the lid goes from 0 to 2
    // along x, while the box itself, named by the dot, turns by 90 degrees about y.
    WriteContent(
        "clips/ui/Box.xml",
        R"(<Clip><Part name="Lid" position="0 0 0 0; 1 2 0 0"/><Part name="." rotation="0 0 0 0; 1 0 90 0"/></Clip>)");
    WriteContent(
        "templates/Box.xml",
        "<Object><ClipPlayer clips='ui/Box' playsAtOnce='true'/><Object name='Lid' position='1 1 1'/></Object>");
    SceneObject& box = Clone(*Resources::LoadTemplate("Box"));
    SceneObject& lid = *box.FindChild("Lid");
    ClipPlayer& player = *box.GetComponent<ClipPlayer>();
    // No frame has run yet. The lid was placed at 1 1 1 by the template, so a zero here means that
    // playsAtOnce poses the object as soon as it is made.
    EXPECT_EQ(lid.LocalPosition(), Vector3::Zero);
    // The clip goes by the last part of its path. Five frames of 0.05 s at speed 2 make 0.5 s of
    // the clip, which is half the way: x is 1 and the turn is 45 degrees.
    player.Play("Box", 2);
    RunFrames(5, 0.05);
    EXPECT_NEAR(lid.LocalPosition().x, 1, 1e-4f);
    EXPECT_NEAR(box.LocalEulerAngles().y, 45, 1e-2f);
    // Eleven frames make 0.55 * 2 = 1.1 s, past the end of the clip. The lid must stop exactly on
    // the last key instead of overshooting or starting again.
    RunFrames(6, 0.05);
    EXPECT_EQ(lid.LocalPosition().x, 2);
    EXPECT_FALSE(player.IsPlaying());
    // A player that has finished no longer writes to its parts, so others may move them.
    lid.SetLocalPosition({7, 0, 0});
    RunFrames(1);
    EXPECT_EQ(lid.LocalPosition().x, 7);
    // A negative speed starts from the end. Half a second back from 1 s is the middle again.
    player.Play("Box", -1);
    RunFrames(10, 0.05);
    EXPECT_NEAR(lid.LocalPosition().x, 1, 1e-4f);
    // Pose works at once, without a frame, and ends the playing. Had the clip gone on backwards
    // from its middle, three more frames would have left the lid at 0.7.
    player.Pose("Box", 0);
    EXPECT_EQ(lid.LocalPosition().x, 0);
    RunFrames(3);
    EXPECT_EQ(lid.LocalPosition().x, 0);
    player.Play("nothing");
    EXPECT_EQ(lid.LocalPosition().x, 0);
}

TEST_F(AnimationTest, MisspeltControllersAreReportedAndStillPlay) {
    // The capture has to start before the controller is loaded, because the mistakes are reported
    // while loading and not when the controller is used.
    LogCapture log;
    AnimatorController* controller = WriteController("Wrong", R"(<AnimatorController triggers="Go">
        <layers><Layer name="Body"><states><State name="Idle" speedBy="Sped"/><State name="Run Forward"/></states>
        <transitions><Transition to="Rum" when="Go"/><Transition to="Run Forward" when="Gone"/></transitions>
        </Layer></layers></AnimatorController>)");
    EXPECT_TRUE(log.Contains("Wrong: no parameter is called \"Sped\""));
    EXPECT_TRUE(log.Contains("Wrong: layer \"Body\" has no state \"Rum\""));
    EXPECT_TRUE(log.Contains("Wrong: no parameter is called \"Gone\""));
    Animator& animator = *MakeFigure("figures/hero", "Animators/Hero").GetComponent<Animator>();
    animator.SetController(controller);
    // Go fires the transition whose target doesn't exist, so the figure must simply stay in Idle.
    animator.SetTrigger("Go");
    RunFrames(3);
    EXPECT_EQ(animator.CurrentState(0), "Idle");
}

TEST_F(AnimationTest, TheGamesFiguresHaveTheClipsOfTheirStates) {
    // The rows list what each figure must be able to play, so figures that share a controller can
    // differ: the grenader has no Reload, and the bat has Attack in place of Aim and Shoot. A new
    // figure or state needs an entry here to be covered.
    struct {
        const char *controller, *model;
        Names states;
    } cases[] = {
        {"Hero", "figures/hero", {"Idle", "Run", "Shot Idle", "Shot", "Hit", "Grunt", "Jump"}},
        {"Enemy", "figures/pistol", {"Move", "Aim", "Shoot", "Reload", "Hit 0", "Hit 1"}},
        {"Enemy", "figures/grenader", {"Move", "Aim", "Shoot", "Hit 0", "Hit 1"}},
        {"Enemy", "figures/sniper-boss", {"Move", "Aim", "Shoot", "Hit 0", "Hit 1"}},
        {"Enemy", "figures/bat", {"Move", "Attack", "Hit 0", "Hit 1"}},
        {"Demolition Enemy", "figures/demolition", {"Move", "Attack", "Hit 0", "Hit 1"}},
        {"Bomber Boss", "figures/bomber-boss", {"Enter", "Move", "Kick", "Throw", "Death", "Hit 0", "Hit 1"}},
        {"Chest", "pieces/common/chest-rewarded", {"Idle", "Shake", "Open"}},
        {"Gate", "pieces/fair/gate", {"Idle", "Open"}},
    };
    for (const auto& [controller, model, states] : cases) {
        Animator& animator = *MakeFigure(model, std::string("Animators/") + controller).GetComponent<Animator>();
        for (const std::string& state : states) {
            animator.Play(state);
            bool isPlaying = false;
            // Play is given no layer, and a state such as Shot Idle belongs to an upper one, so
            // every layer is asked. The new state is current at once, without a frame in between.
            for (int layer = 0; layer < animator.LayerCount(); ++layer)
                isPlaying |= animator.CurrentState(layer) == state;
            EXPECT_TRUE(isPlaying) << model << ": " << state;
        }
    }
}

}
