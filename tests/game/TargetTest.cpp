/*
 * Checks how the detector around the hero chooses its target by distance, reach and a free line of
 * fire. Enemies and walls are cloned from templates written in the set-up, and the Listener notes
 * the names it is told. Tests move, add or destroy enemies, let time pass or force a rescan, and
 * then compare what was heard.
 */
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/bullets/ShotTargets.h"
#include "tests/engine/EngineTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

class Listener : public Component, public IEnemyDetector {
public:
    void OnCloseEnemyChanged(BaseEnemyBehavior* enemy) override {
        // A null enemy means that the target was lost and no other was found.
        heard.push_back(enemy ? enemy->Object().Name() : "nobody");
    }
    bool CanHit(const BaseEnemyBehavior& enemy) const override {
        // Looks from one unit above the origin, where the hero stands, to half a unit above the
        // enemy's position, so a wall between them counts as cover.
        return ShotTargets::IsWayFree({0, 1, 0}, enemy.Object().Position() + Vector3::Up * 0.5f);
    }
    std::vector<std::string> heard;
    BOOST_DESCRIBE_CLASS(Listener, (Component), (), (), ())
};
ENGINE_COMPONENT(Listener)

class Lurker : public BaseEnemyBehavior {
public:
    Lurker() { isDead = false; }
    BOOST_DESCRIBE_CLASS(Lurker, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(Lurker)

class TargetTest : public EngineTest {
protected:
    void SetUp() override {
        WriteContent("templates/Detector.xml", R"(<Object name="Detector" layer="PlayerSensor">
            <SphereCollider isTrigger="true"/><EnemyDetector/></Object>)");
        // The collider sits on a child in the Enemy layer, while the behaviour is on the parent,
        // so the detector has to get from the one to the other.
        WriteContent("templates/Enemy.xml", R"(<Object name="Enemy" layer="Untouched"><Lurker/>
            <Object name="Body" layer="Enemy"><CapsuleCollider isTrigger="true" center="0 1 0"/></Object></Object>)");
        WriteContent("templates/Wall.xml", R"(<Object layer="Obstacle"><BoxCollider size="4 3 0.5"/></Object>)");
        EngineTest::SetUp();
        detector = Clone(*Resources::LoadTemplate("Detector")).GetComponent<EnemyDetector>();
        listener = &SceneObject::Create("Hero").AddComponent<Listener>();
        detector->Init(listener);
        detector->SetRadius(12);
    }
    BaseEnemyBehavior& Add(const std::string& name, Vector3 position) {
        SceneObject& enemy = Clone(*Resources::LoadTemplate("Enemy"), position, Quaternion::Identity);
        enemy.SetName(name);
        return *enemy.GetComponent<BaseEnemyBehavior>();
    }
    // Empties the list as it returns it, so each check sees only what was told since the last one.
    std::vector<std::string> Heard() { return std::exchange(listener->heard, {}); }
    using Names = std::vector<std::string>;

    EnemyDetector* detector = nullptr;
    Listener* listener = nullptr;
};

}

TEST_F(TargetTest, KeepsATargetUntilAnotherIsClearlyNearer) {
    Add("first", {0, 0, 10});
    RunFrames(3);
    EXPECT_EQ(Heard(), Names{"first"});
    // At 9 it is only one unit nearer than the first at 10, too little to change the target. At 8
    // the lead is enough.
    BaseEnemyBehavior& second = Add("second", {9, 0, 0});
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{});
    second.Object().SetPosition({8, 0, 0});
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{"second"});
    // This is beyond the radius of 12, so the first enemy becomes the target again.
    second.Object().SetPosition({20, 0, 0});
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{"first"});
    Destroy(&Scenes::Find("first")->GetComponent<BaseEnemyBehavior>()->Object());
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{"nobody"});
}

TEST_F(TargetTest, PrefersWhomHeCanHit) {
    // The wall stands between the hero and the hidden enemy, who is the target only while there is
    // nobody else.
    Clone(*Resources::LoadTemplate("Wall"), {0, 0, 1.2f}, Quaternion::Identity);
    Add("hidden", {0, 0, 2.5f});
    RunFrames(3);
    EXPECT_EQ(Heard(), Names{"hidden"}) << "better than nobody";
    // Much farther away than the hidden one, 9 against 2.5, but in the open, and that counts more.
    Add("seen", {0, 0, -9});
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{"seen"}) << "cover counts near by as well";
    Add("behind him", {0, 0, -10});
    Destroy(&Scenes::Find("seen")->GetComponent<BaseEnemyBehavior>()->Object());
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{"behind him"});
    // Nearer than the wall, so it isn't covered, and it is by far the nearest.
    Add("touching", {0, 0, 0.4f});
    PassTime(0.4);
    EXPECT_EQ(Heard(), Names{"touching"});
}

TEST_F(TargetTest, ARescanFindsWhoWasPlacedInThisFrame) {
    Add("guard", {0, 0, 5});
    // Works at once, with no frame or time passing after the enemy was placed.
    detector->ForceRescan();
    EXPECT_EQ(Heard(), Names{"guard"});
    detector->ForceRescan();
    // A forced rescan reports even an unchanged target, while ordinary scans stay silent about it.
    EXPECT_EQ(Heard(), Names{"guard"}) << "told again";
    detector->SetRadius(0);
    detector->ForceRescan();
    EXPECT_EQ(Heard(), Names{"nobody"});
}

}
