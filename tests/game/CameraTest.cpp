/*
 * Runs the game's real camera template and measures how the view follows, shakes and travels. The
 * fixture points the gameplay camera at an empty object, and the tests move that object, set off
 * shakes or ask for previews while frames pass. Lag and Tilt turn the result into two numbers: how
 * far the view is from its resting place and how far it is turned away. An exact 0 means that it
 * is fully at rest.
 */
#include "engine/scene/Resources.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/character/camera/PreviewCamera.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"
#include "tests/engine/EngineTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The game's own cameras, following a target of no interest.
class CameraTest : public EngineTest {
protected:
    void SetUp() override {
        std::filesystem::create_directories(folder / "content/templates");
        // The source path is relative, so the tests must be run from the directory that holds the
        // game's content.
        std::filesystem::copy_file("content/templates/Cameras.xml", folder / "content/templates/Cameras.xml");
        EngineTest::SetUp();
        Clone(*Resources::LoadTemplate("Cameras"));
        Scenes::FindFirst<CameraController>()->Initialise();
        gameplay = CameraController::GetCamera(CameraType::Gameplay);
        target = &SceneObject::Create("Target");
        gameplay->SetTarget(target);
        // The view reaches its new target in this frame; the tests count on starting without any
        // lag.
        RunFrames(1);
    }
    // How far the view is from where it wants to be.
    float Lag() const {
        // The active camera is asked each time, so during a preview the distance is to the
        // preview's target.
        VirtualCamera& active = *CameraController::ActiveVirtualCamera();
        return Distance(View().Position(), active.Target()->Position() + active.CameraData().followOffset);
    }
    float Tilt() const { return Angle(View().Rotation(), Quaternion::Euler(gameplay->CameraData().simpleRotation)); }
    static SceneObject& View() { return CameraController::MainCamera()->Object(); }

    VirtualCamera* gameplay = nullptr;
    SceneObject* target = nullptr;
};

}

TEST_F(CameraTest, OnlyNearBlastsAreFelt) {
    LogCapture thereAreNoEffects;
    auto strongestShake = [&](float distance) {
        GrenadeWarning::ShowExplosion({distance, 0, 0},
                                      {.duration = 0.3f, .gain = 12, .roll = 3, .aftershockDecay = 0.5f});
        float strongest = 0;
        for (double time = 0; time < 1; time += FrameSeconds) {
            RunFrames(1);
            strongest = std::max(strongest, Lag());
        }
        return strongest;
    };
    float beside = strongestShake(1);
    EXPECT_GT(beside, 0.05f);
    EXPECT_LT(strongestShake(7), beside / 2);
    // Exactly 0, so the blast is too far away and the earlier shakes have left nothing behind
    // either.
    EXPECT_EQ(strongestShake(12), 0);
}

TEST_F(CameraTest, FollowsSoftlyAndJumpsOnlyWhenTold) {
    EXPECT_EQ(Lag(), 0);
    float last = 0;
    for (double time = 0; time < 2; time += FrameSeconds) {
        target->SetPosition({5 * static_cast<float>(time), 0, 0});
        RunFrames(1);
        EXPECT_GE(Lag(), last - 1e-3f) << "never jerks back while the target walks on";
        last = Lag();
    }
    // At 5 metres per second these bounds mean that the view trails by 0.06 to 0.3 seconds.
    EXPECT_GT(last, 0.3f);
    EXPECT_LT(last, 1.5f) << "the hero stays near the middle";
    PassTime(2);
    EXPECT_LT(Lag(), 0.05f);

    target->SetPosition({0, 0, 60});
    RunFrames(1);
    // One frame may not cover even half of the 60 metres; only SnapToTarget does it at once.
    EXPECT_GT(Lag(), 30);
    gameplay->SnapToTarget();
    RunFrames(1);
    EXPECT_EQ(Lag(), 0);
}

TEST_F(CameraTest, ShakesAndComesToRest) {
    gameplay->ShakeExplosion(0.3f, 12, 4, 2, 0.5f);
    float farthest = 0, roll = 0;
    for (int i = 0; i < 40; ++i) {
        RunFrames(1, 0.02);  // a few long ones may miss the roll
        farthest = std::max(farthest, Lag());
        roll = std::max(roll, Tilt());
    }
    EXPECT_GT(farthest, 0.05f);
    EXPECT_LT(farthest, 0.3f);
    EXPECT_GT(roll, 0.3f);
    // The third argument, 4, is the most the view may tilt.
    EXPECT_LE(roll, 4);
    EXPECT_EQ(Lag(), 0);

    // This one would last 10 seconds, so the quiet further down can only come from the new shake
    // taking its place. The wait makes sure that there is a tilt to lose.
    gameplay->ShakeExplosion(10, 12, 4, 0, 0);
    ASSERT_TRUE(PassTimeUntil([this] { return Tilt() > 0.3f; }, 5));
    gameplay->Shake(0.05f, 0.05f, 0.1f, 0.8f);
    RunFrames(1);
    EXPECT_LT(Tilt(), 0.1f) << "a shot after an explosion only knocks";
    PassTime(0.2);
    EXPECT_EQ(Lag(), 0) << "a new shake replaces the old one";
}

TEST_F(CameraTest, ShakesAlikeAtEveryFrameRate) {
    auto farthest = [&](int rate) {
        gameplay->ShakeExplosion(0.4f, 18, 5, 0, 0);
        float way = 0;
        for (int frame = 0; frame < rate; ++frame) {
            // Each rate plays one second. At 15 frames the 0.4 seconds of shaking are seen about
            // six times, so the peak may fall between two frames; hence the wide tolerance.
            RunFrames(1, 1.0 / rate);
            way = std::max(way, Lag());
        }
        return way;
    };
    float usual = farthest(60);
    for (int rate : {15, 30, 144}) EXPECT_NEAR(farthest(rate), usual, 0.5f * usual) << rate;
}

TEST_F(CameraTest, PreviewsWaitForEachOtherAndReturnTheView) {
    auto watch = [](double seconds) {
        for (double time = 0; time < seconds; time += 0.02) {
            Vector3 last = View().Position();
            RunFrames(1, 0.02);
            EXPECT_LT(Distance(View().Position(), last), 2) << "the view travels, it doesn't jump";
        }
    };
    std::vector<std::string> calls;
    auto wish = [&](const std::string& name, float freezeTime) {
        // The inner lambda copies the name, because it is called after wish has returned. The list
        // belongs to the test and can be referred to.
        auto note = [&calls, name](const char* what) { return [&calls, name, what] { calls.push_back(name + what); }; };
        PreviewCamera::Focus(
            {{10, 0, 0}, freezeTime, note(" start"), note(" focused"), note(" ended"), note(" finished")});
    };
    // A negative time holds the view until Unfreeze is called.
    wish("gate", -1);
    wish("chest", 0.5f);
    watch(0.3);
    EXPECT_TRUE(CameraController::IsBlending());
    EXPECT_EQ(calls, (std::vector<std::string>{"gate start"}));
    watch(0.3);
    EXPECT_LT(Lag(), 0.1f);
    EXPECT_GT(View().Position().x, 9);
    PreviewCamera::Unfreeze();
    watch(0.8);
    PreviewCamera::Unfreeze();  // on the way back, too late
    watch(1);
    // The view goes on from the gate to the chest, and only the chest is told "ended". The
    // "finished" calls come in reverse order, the first wish last.
    EXPECT_EQ(calls, (std::vector<std::string>{"gate start", "gate focused", "chest start", "chest focused",
                                               "chest ended", "chest finished", "gate finished"}));
    EXPECT_FALSE(PreviewCamera::IsActive());
    EXPECT_EQ(View().Position().x, 0);

    wish("gate", -1);
    watch(0.2);
    PreviewCamera::Unload();
    // Not through watch, which would take the jump home for an error.
    RunFrames(1);
    EXPECT_EQ(Lag(), 0) << "at once, also on the way there";
    EXPECT_EQ(View().Position().x, 0);
}

TEST_F(CameraTest, BlendsAreKnownByTheirCameras) {
    auto time = [](CameraType first, CameraType second) {
        return CameraController::GetBlendData(first, second).BlendTime;
    };
    EXPECT_EQ(time(CameraType::Gameplay, CameraType::Preview), 0.5f);
    CameraController::OverrideBlend(CameraType::Gameplay, CameraType::Preview, 2, CameraEase::CubicInOut);
    CameraController::OverrideBlend(CameraType::Gameplay, CameraType::Preview, 3, CameraEase::SineInOut);
    const CameraBlendData& blend = CameraController::GetBlendData(CameraType::Gameplay, CameraType::Preview);
    EXPECT_EQ(blend.BlendTime, 3);
    EXPECT_EQ(blend.BlendEaseType, CameraEase::CubicInOut) << "only the time is new";
    // An override holds for one direction; the way back keeps its time.
    EXPECT_EQ(time(CameraType::Preview, CameraType::Gameplay), 0.5f);
    // Six times the way takes less than four times as long.
    for (auto [place, seconds] : {std::pair{10.0f, 0.4f}, {60.0f, 1.5f}}) {
        PreviewCamera::CameraCase wish;
        wish.targetPosition = {place, 0, 0};
        wish.UpdateMoveTime({});
        EXPECT_FLOAT_EQ(wish.moveTime, seconds);
    }
}

}
