/*
 * Puts the hero into a world with almost nothing else in it and plays him frame by frame. Tests
 * write the thumb's input or name a close enemy, let frames run, and read his health, position,
 * facing, animator values and bones. The fixture starts the engine before it adds the hero, and
 * activates him after the thumb is attached. Enemies are bare objects that do not report
 * themselves, so each test hands them over through OnCloseEnemyChanged.
 */
#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/render/Rendering.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/world/character/AimRingBehavior.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/game/ContentEngine.h"
#include "tests/game/Maple.h"

namespace Tolvane {

using namespace Engine;

namespace {

// An enemy with the base behaviour alone. It is marked as alive here, because AddEnemy does no
// further setup on it.
class Foe : public BaseEnemyBehavior {
public:
    Foe() { isDead = false; }
    BOOST_DESCRIBE_CLASS(Foe, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(Foe)

// Maple as she is, with the game's own content and nobody around her.
class HeroTest : public testing::Test {
protected:
    explicit HeroTest(Display display = Display::None) {
        StartContentEngine(display);
        hero = &AddMaple();
        thumb = &SteerByThumb(*hero);
        hero->Activate();
    }
    ~HeroTest() override { Application::Stop(); }
    static void RunFrames(int count) {
        for (int i = 0; i < count; ++i) Application::RunFrame(FrameSeconds);
    }
    BaseEnemyBehavior& AddEnemy(Vector3 position) {
        SceneObject& object = SceneObject::Create("Enemy");
        object.SetPosition(position);
        return object.AddComponent<Foe>();
    }

    LogCapture log;  // there is no scene
    CharacterBehaviour* hero = nullptr;
    Thumb* thumb = nullptr;
};

}

TEST_F(HeroTest, DiesOnceAndIsAliveAgainAfterAReload) {
    int deaths = 0;
    CharacterBehaviour::OnDied.Add(hero, [&] { ++deaths; });
    // He gets a target first, so that the check after his death can show that dying drops it.
    hero->OnCloseEnemyChanged(&AddEnemy({0, 0, 4}));
    EXPECT_TRUE(hero->TakeDamage(150));
    hero->Heal(30);
    // From 200, the hit of 150 leaves 50, and 30 more make 80. The next 150 would make 230 and
    // stop at 200.
    EXPECT_EQ(hero->CurrentHealth(), 80);
    hero->Heal(150);
    EXPECT_EQ(hero->CurrentHealth(), 200) << "no heart makes more than whole";
    EXPECT_TRUE(hero->TakeDamage(200));
    EXPECT_TRUE(CharacterBehaviour::IsDead());
    EXPECT_FALSE(hero->HasCloseEnemy());

    hero->Heal(50);  // a heart that was on its way
    // The dead take no hit: the call answers false and OnDied is not raised a second time.
    EXPECT_FALSE(hero->TakeDamage(10));
    EXPECT_EQ(hero->CurrentHealth(), 0);
    EXPECT_EQ(deaths, 1);

    SceneObject* head = hero->Object().FindDeep("Head");
    // No frame has run since the deadly hit, so this is still the height of a standing hero. The
    // fall and the recovery are both measured against it.
    float height = head->Position().y;
    PassTime(0.6);
    EXPECT_LT(head->Position().y, 0.6f) << "she lies when the next page opens, though the world is in slow motion";
    PassTime(2);
    EXPECT_LT(head->Position().y, height - 0.5f) << "there is no floor here";

    hero->Reload(true);
    EXPECT_FALSE(CharacterBehaviour::IsDead());
    EXPECT_TRUE(hero->FullHealth());
    RunFrames(1);
    EXPECT_NEAR(head->Position().y, height, 0.1f);
}

TEST_F(HeroTest, InvulnerabilityLastsAsLongAsTheLatestGrant) {
    hero->MakeInvulnerable(1);
    PassTime(0.8);
    hero->MakeInvulnerable(1);
    PassTime(0.8);
    // The second grant came at 0.8 seconds and lasts until 1.8. Now it is 1.6, when the first
    // would have run out; 0.3 seconds later both have.
    EXPECT_FALSE(hero->TakeDamage(10));
    PassTime(0.3);
    EXPECT_TRUE(hero->TakeDamage(10));
    hero->MakeInvulnerable(1);
    hero->Reload(false);
    EXPECT_TRUE(hero->TakeDamage(10));
    // Two hits of 10 have counted, one before the reload and one after. Reload(false) ends the
    // invulnerability but does not refill his health, while Reload(true) does in the test above.
    EXPECT_EQ(hero->CurrentHealth(), 180);
}

TEST_F(HeroTest, AnswersTheThumbAtOnce) {
    thumb->input = {1, 0, 0};
    RunFrames(1);
    EXPECT_GT(hero->Position().x, 0) << "in the same frame";
    // The first second brings him up to full speed, so that the next one covers exactly what
    // MoveSpeed promises.
    PassTime(1);
    float start = hero->Position().x;
    PassTime(1);
    EXPECT_NEAR(hero->Position().x - start, hero->Graphics()->WalkingSettings().MoveSpeed, 0.02f);
    EXPECT_NEAR(hero->Object().Forward().x, 1, 0.01f);
    thumb->input = {0, 0, 0.05f};
    start = hero->Position().x;
    PassTime(0.1);
    // The start was read before this input had a frame, so equality also means that he stops
    // without gliding on.
    EXPECT_EQ(hero->Position(), (Vector3{start, 0, 0})) << "a trembling thumb moves nobody";
}

TEST_F(HeroTest, FacesHisTargetAndWalksSidewaysRoundIt) {
    // The enemy is so far away that its direction hardly changes while he walks. Facing +x, he has
    // +z on his left, which is why MovementX goes towards -1.
    BaseEnemyBehavior& enemy = AddEnemy({100, 0, 0});
    thumb->input = {0, 0, 1};
    PassTime(0.5);
    hero->OnCloseEnemyChanged(&enemy);
    RunFrames(1);
    EXPECT_GT(hero->Graphics()->CharacterAnimator()->Float("MovementX"), -0.7f)
        << "not from one step to another at once";
    PassTime(1);
    EXPECT_GT(hero->Object().Forward().x, 0.99f);
    EXPECT_GT(hero->Position().z, 3);
    EXPECT_LT(hero->Graphics()->CharacterAnimator()->Float("MovementX"), -0.9f);
    // Nobody tells him that the target is gone. He has to notice the destroyed object himself and
    // turn back to his way.
    Destroy(&enemy.Object());
    PassTime(0.6);
    EXPECT_FALSE(hero->HasCloseEnemy());
    EXPECT_GT(hero->Object().Forward().z, 0.9f) << "looks where he goes again";
}

// At 30 frames a second the chest moves far in one of them.
TEST_F(HeroTest, HisHandsStayOnTheGun) {
    WeaponsController::EnsureWeaponsInitialized();
    hero->OnCloseEnemyChanged(&AddEnemy({1, 0, 5}));
    const Animator& body = *hero->Graphics()->CharacterAnimator();
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons()) {
        hero->SetPosition(Vector3::Zero);
        hero->SetGun(weapon.Get(), weapon->GetCurrentUpgrade());
        const SceneObject& gun = hero->Weapon()->Object();
        float farthest = 0;
        auto measure = [&](const char* grip, HumanBone hand) {
            // A gun without a grip of this name is not measured for that hand.
            if (const SceneObject* place = gun.FindDeep(grip))
                farthest = std::max(farthest, Distance(place->Position(), body.Bone(hand)->Position()));
        };
        for (int frame = 0; frame < 60; ++frame) {
            // He runs for 15 frames and stands for 15, in turn, so starts and stops are measured
            // as well as the steady run.
            thumb->input = frame / 15 % 2 == 0 ? Vector3::Right : Vector3::Zero;
            Application::RunFrame(1 / 30.0);
            measure("Right Hand", HumanBone::RightHand);
            measure("Left Hand", HumanBone::LeftHand);
        }
        EXPECT_LT(farthest, 0.02f) << weapon->ID();
    }
}

TEST_F(HeroTest, EveryGunHasTheSameSizeInTheWorld) {
    SceneObject &holder = SceneObject::Create("Holder"), &gun = SceneObject::Create("Gun", &holder);
    CharacterBehaviour::ApplyUniformGunScale(&gun);
    // The size under an unscaled holder is the measure for the others. Under a holder of 2, for
    // instance, the gun's own scale has to be halved.
    Vector3 size = gun.AccumulatedScale();
    for (Vector3 scale : {Vector3{2, 2, 2}, {0.5f, 1, 3}}) {
        holder.SetLocalScale(scale);
        CharacterBehaviour::ApplyUniformGunScale(&gun);
        EXPECT_LT(Distance(gun.AccumulatedScale(), size), 1e-4f);
    }
    holder.SetLocalScale(0);
    CharacterBehaviour::ApplyUniformGunScale(&gun);
    // A holder of size 0 cannot be divided by. It counts as a thousandth, so the gun's own scale
    // becomes a thousand times its size and stays finite.
    EXPECT_NEAR(gun.LocalScale().x, size.x * 1000, 1);
}

// The same hero with a display that can make pictures, which the other tests do without.
class HeroPictureTest : public HeroTest {
protected:
    HeroPictureTest() : HeroTest(Display::Pictures) {}
};

TEST_F(HeroPictureTest, RunsRoundAnEnemyInTheFirstRoom) {
    Clone(*Resources::LoadTemplate("room:scenery:W1_L1_R1"));
    Clone(*Resources::LoadTemplate("Cameras"));
    Scenes::FindFirst<CameraController>()->Initialise();
    CameraController::GetCamera(CameraType::Gameplay)->SetTarget(&hero->Object());
    hero->AimRing()->SetRadius(5);
    hero->SetPosition({0, 0, 3});
    hero->OnCloseEnemyChanged(&AddEnemy({0, 0, 7}));
    thumb->input = {1, 0, 0};
    // Half a second in coarse steps brings him into his stride before the picture is taken.
    for (int i = 0; i < 5; ++i) Application::RunFrame(0.1);
    EXPECT_TRUE(Rendering::SavePicture("build/pictures/hero.png"));
}

}
