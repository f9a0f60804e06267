/*
 * Fires the game's bullets and grenades at simple targets and checks who is hurt, by how much and
 * when the projectile is gone. The templates are small ones written by the fixture. Add spawns an
 * enemy through ActiveRoom, Take fetches a player's projectile from its pool, and the test then
 * starts it and lets time pass. Enemies keep a list of their hits, while the hero is judged by his
 * health. Pooled projectiles are switched off, not destroyed, so a test can still ask them
 * afterwards.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "game/services/Pool.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/weapons/bullets/EnemyBulletBehavior.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"
#include "game/world/weapons/bullets/GrenadeBehavior.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"
#include "game/world/weapons/bullets/MinigunBulletBehavior.h"
#include "game/world/weapons/bullets/TeslaBulletBehavior.h"
#include "tests/engine/EngineTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Notes its hits and loses no health, so it stands until a test says otherwise. A miss is noted as
// -1, and a hit without a whole number as 0.
class Target : public BaseEnemyBehavior {
public:
    void TakeDamage(float, Vector3, Vector3, bool displayAsMiss, bool, std::optional<std::int64_t> whole) override {
        hits.push_back(displayAsMiss ? -1 : static_cast<int>(whole.value_or(0)));
    }
    void Die() { isDead = true; }
    std::vector<int> hits;
    BOOST_DESCRIBE_CLASS(Target, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(Target)

// Templates that a record names are there at once.
class RecordReader : public TemplateReader {
public:
    RecordReader() : TemplateReader("record") {}
    void WhenComplete(std::function<void()> operation) override { operation(); }
};

class BulletTest : public EngineTest {
protected:
    void SetUp() override {
        // The collider sits on a child in the Enemy layer, while the component is on the root. The
        // capsule reaches from the ground to 1.6, so a shot at the height of 0.8 meets its middle.
        WriteContent("templates/Enemy.xml", R"(<Object name="Enemy" layer="Untouched"><Target/>
            <Object name="Body" layer="Enemy"><CapsuleCollider isTrigger="true" center="0 0.8 0" radius="0.4" height="1.6"/></Object></Object>)");
        WriteContent("templates/Wall.xml", R"(<Object layer="Obstacle"><BoxCollider size="4 3 0.5"/></Object>)");
        WriteContent("templates/Shot.xml",
                     R"(<Object name="Shot" layer="PlayerBullet"><MinigunBulletBehavior/><RigidBody/>
            <SphereCollider isTrigger="true" radius="0.1"/></Object>)");
        WriteContent("templates/Lightning.xml",
                     R"(<Object name="Lightning" layer="PlayerBullet"><TeslaBulletBehavior/><RigidBody/>
            <SphereCollider isTrigger="true" radius="0.1"/></Object>)");
        WriteContent("templates/Foe.xml", R"(<Object name="Foe" layer="EnemyBullet"><EnemyBulletBehavior/>
            <SphereCollider isTrigger="true" radius="0.1"/></Object>)");
        WriteContent("templates/Hero.xml", R"(<Object name="Hero" layer="Player"><CharacterBehaviour/>
            <CapsuleCollider isTrigger="true" center="0 0.8 0" radius="0.4" height="1.6"/></Object>)");
        WriteContent("templates/Grenade.xml",
                     R"(<Object name="Grenade" layer="Untouched"><GrenadeBehavior explosionRadius="2"/>
            <GrenadeWarning/><Object name="Reach"/><Object name="Model"><MeshRenderer/></Object></Object>)");
        EngineTest::SetUp();
        RecordReader source;
        // Comes after the engine's own set-up, because the record names a template.
        ReadFields(&kind, FieldsOf<EnemyData>(),
                   XmlElement::Read(R"(<Enemy templateObject="template:Enemy"/>)", "kind"), source);
    }
    // ActiveRoom is used through static calls and isn't part of the fixture, so the enemies
    // spawned there are cleared away here.
    void TearDown() override { ActiveRoom::Unload(); }

    Target& Add(Vector3 position) {
        EnemyEntityData entity;
        entity.Position = position;
        // The cast holds because the template that kind names carries a Target.
        return static_cast<Target&>(*ActiveRoom::SpawnEnemy(&kind, entity, true));
    }
    // T must be on the template's root object, since the result is dereferenced unchecked. The
    // place is set before the caller starts the projectile, which may touch somebody at once.
    template <class T>
    T& Take(const char* name, Vector3 position = {0, 0.8f, 0}) {
        SceneObject* bullet = PoolManager::PoolOf(*Resources::LoadTemplate(name)).GetPooledObject();
        bullet->SetPositionAndRotation(position, Quaternion::Identity);
        return *bullet->GetComponent<T>();
    }
    static constexpr DamageSample Hit{.damage = 10, .damageRoundedWhole = 10};

    LogCapture log;  // effects are missing
    EnemyData kind;
};

}

TEST_F(BulletTest, MeetsWhatStandsInItsWay) {
    using Hits = std::vector<int>;
    Target& enemy = Add({0, 0, 5});
    auto shoot = [&](const DamageSample& sample) {
        auto& bullet = Take<MinigunBulletBehavior>("Shot");
        bullet.Init(sample, 20, &enemy, 2, true);
        PassTime(0.6);
        // The shot was given 2 seconds, so being gone after 0.6 means that something other than
        // its age has ended it.
        EXPECT_FALSE(bullet.Object().IsActive());
        // Hands over the hits and leaves an empty list for the next shot.
        return std::exchange(enemy.hits, {});
    };
    EXPECT_EQ(shoot(Hit), Hits{10});
    EXPECT_EQ(shoot({.attackMissed = true}), Hits{-1});
    SceneObject& wall = Clone(*Resources::LoadTemplate("Wall"), {0, 1, 3}, Quaternion::Identity);
    EXPECT_EQ(shoot(Hit), Hits{});
    // The wall now reaches from -0.25 to 0.25 and the enemy from -0.1 to 0.7, so the shot starts
    // inside both.
    wall.SetPosition({0, 1, 0});
    enemy.Object().SetPosition({0, 0, 0.3f});
    EXPECT_EQ(shoot(Hit), Hits{10}) << "an enemy at the muzzle comes before the wall";
    Destroy(&wall);
    enemy.Object().SetPosition({0, 0, 5});
    enemy.Die();
    EXPECT_EQ(shoot(Hit), Hits{});
}

TEST_F(BulletTest, AReusedOneLivesItsWholeTime) {
    Target& enemy = Add({0, 0, 2});
    auto& bullet = Take<MinigunBulletBehavior>("Shot");
    bullet.Init(Hit, 20, &enemy, 1, true);
    PassTime(0.4);
    ASSERT_EQ(enemy.hits.size(), 1u);
    // Out of the way: the second flight covers 5 * 0.8 = 4 metres and would meet it at 2.
    Destroy(&enemy.Object());
    auto& again = Take<MinigunBulletBehavior>("Shot");
    ASSERT_EQ(&again, &bullet);
    again.Init(Hit, 5, nullptr, 1, true);
    // The first life of 1 second began 0.4 seconds before this one. If its end were still pending,
    // it would come after 0.6 seconds and switch the bullet off too early.
    PassTime(0.8);
    EXPECT_TRUE(again.Object().IsActive());
    PassTime(0.3);
    EXPECT_FALSE(again.Object().IsActive());
}

TEST_F(BulletTest, LightningJumpsToTheNearestUntilItHasItsHits) {
    Target &first = Add({0, 0, 3}), &far = Add({-9, 0, 3}), &near = Add({4, 0, 4});
    auto& lightning = Take<TeslaBulletBehavior>("Lightning");
    lightning.Init(Hit, 15, &first, 5, false);
    lightning.SetTargetsHitGoal(2);
    PassTime(1.2);
    EXPECT_EQ(first.hits, std::vector<int>{10});
    // The jump goes to the enemy about 4.1 metres from the first, not to the one 9 metres away,
    // and does 3 damage where the direct hit does 10.
    EXPECT_EQ(near.hits, std::vector<int>{3});
    EXPECT_TRUE(far.hits.empty());
    EXPECT_FALSE(lightning.Object().IsActive());

    // Through the first to whoever stands behind him.
    Target& behind = Add({0, 0, 5});
    first.hits.clear();
    auto& through = Take<TeslaBulletBehavior>("Lightning");
    through.Init(Hit, 15, &first, 5, false);
    through.SetTargetsHitGoal(2);
    PassTime(1.2);
    EXPECT_EQ(first.hits, std::vector<int>{10});
    EXPECT_EQ(behind.hits, std::vector<int>{3});
    Destroy(&behind.Object());

    // Fired into somebody who touches the muzzle, with the goal told only afterwards.
    auto& touching = Take<TeslaBulletBehavior>("Lightning", {0, 0.8f, 2.8f});
    touching.Init(Hit, 15, &first, 5, false);
    // No frame has run since Init, so Init itself has dealt this hit. The goal of 1 is then
    // already met when it is told, and the lightning must end within that call.
    EXPECT_EQ(first.hits.size(), 2u);
    touching.SetTargetsHitGoal(1);
    EXPECT_FALSE(touching.Object().IsActive());
}

TEST_F(BulletTest, AGrenadeHurtsEverybodyAroundIt) {
    auto& hero =
        *Clone(*Resources::LoadTemplate("Hero"), {0, 0, 4}, Quaternion::Identity).GetComponent<CharacterBehaviour>();
    hero.SetStats({.health = 100});
    hero.Init();
    hero.Activate();
    Target &near = Add({1, 0, 4}), &far = Add({0, 0, 9});
    // Thrown over 6 metres, and dropped where it shall lie.
    for (Vector3 start : {Vector3{0, 1, -2}, {0, 0.2f, 4}}) {
        // Both throws aim at the hero, so he loses 2 * 30 of his 100. The near enemy, 1 metre from
        // the blast, is hit twice as well; the far one is 5 metres away, beyond the radius of 2.
        auto& grenade = Take<GrenadeBehavior>("Grenade");
        grenade.Throw(start, {0, 0, 4}, 30);
        PassTime(0.4);
        EXPECT_TRUE(grenade.Object().IsActive()) << "there is time to run";
        Vector3 warning = grenade.Object().FindChild("Reach")->Position();
        PassTime(1.4);
        EXPECT_FALSE(grenade.Object().IsActive());
        EXPECT_LT(Distance(warning, grenade.Object().Position()), 0.2f) << "it goes off elsewhere";
    }
    EXPECT_EQ(hero.CurrentHealth(), 40);
    EXPECT_EQ(near.hits.size(), 2u);
    // His feet are 1.9 metres from the target, inside the radius of 2, but the middle of his body,
    // 0.8 higher, is about 2.06 away.
    hero.SetPosition({0, 0, 2.1f});
    auto& reused = Take<GrenadeBehavior>("Grenade");
    // Leaves the grenade as if it had been put away in the middle of flashing; Throw has to clear
    // the glow.
    reused.GetComponent<GrenadeWarning>()->StartFlashing();
    reused.Object().SetActive(false);
    reused.Throw({0, 0.2f, 4}, {0, 0, 4}, 30);
    const auto& model = *reused.GetComponentInChildren<MeshRenderer>();
    EXPECT_EQ(model.ValueOf("_EmissionColor", Color::White), Color::Black) << "it still glows from the last time";
    PassTime(1.8);
    EXPECT_EQ(hero.CurrentHealth(), 40) << "only his feet are on the rim";
    EXPECT_TRUE(far.hits.empty());
}

TEST_F(BulletTest, OfEnemiesHurtTheHeroAndStopAtWalls) {
    auto& hero =
        *Clone(*Resources::LoadTemplate("Hero"), {0, 0, 4}, Quaternion::Identity).GetComponent<CharacterBehaviour>();
    hero.SetStats({.health = 100});
    hero.Init();
    hero.Activate();
    // In 0.6 seconds a shot at speed 10 covers 6 metres, enough to reach the hero at 4. An endless
    // one that is gone by then has met something.
    auto shoot = [&](float distance) {
        auto* shot = EnemyProjectilePoolService::Spawn<EnemyBulletBehavior>(Resources::LoadTemplate("Foe"),
                                                                            {0, 0.8f, 0}, Quaternion::Identity);
        shot->Init(30, 10, distance);
        PassTime(0.6);
        return shot->Object().IsActive();
    };
    EXPECT_FALSE(shoot(EnemyBulletBehavior::Endless));
    EXPECT_EQ(hero.CurrentHealth(), 70);
    EXPECT_FALSE(shoot(2)) << "ends before it reaches him";
    hero.SetInvulnerable(true);
    // The shot is used up although it does no harm: the health is still 70 at the end.
    EXPECT_FALSE(shoot(EnemyBulletBehavior::Endless));
    hero.SetInvulnerable(false);
    // The hero can be hurt again by now, so it is the wall that keeps his health at 70.
    Clone(*Resources::LoadTemplate("Wall"), {0, 1, 2}, Quaternion::Identity);
    EXPECT_FALSE(shoot(EnemyBulletBehavior::Endless));
    EXPECT_EQ(hero.CurrentHealth(), 70);
}

}
