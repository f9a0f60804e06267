/*
 * Stages short fights in a real room and checks how enemies notice, chase, shoot, strike and die,
 * and what this does to the hero. The fixture loads the current level, empties its room and holds
 * the hero's fire, so a test starts with the enemies it adds itself. Nothing moves until a test
 * runs frames, mostly through PassTime and PassTimeUntil, so the order of placing, waiting and
 * checking matters. Hero, room and projectiles are shared by the rounds of a looping test, which
 * therefore clears up between them.
 */
#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/ShapeRenderer.h"
#include "engine/scene/Scenes.h"
#include "game/rules/campaign/DynamicDifficultyService.h"
#include "game/rules/campaign/LevelData.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/level/loot/HealDropBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "game/world/weapons/bullets/EnemyBulletBehavior.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"
#include "game/world/weapons/bullets/GrenadeWarning.h"
#include "game/world/weapons/bullets/ShotTargets.h"
#include "tests/game/HeroInLevels.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The first room of the game, with nobody in it but the hero and whom a test places there.
class EnemyTest : public testing::Test, protected HeroInLevels {
protected:
    EnemyTest() {
        LevelController::LoadCurrentLevel();
        LevelController::ActivateLevel();
        // Has to follow the activation, so that enemies it may have brought are gone before a test
        // adds its own.
        ActiveRoom::ClearEnemies();
        hero->SetPosition({0, 0, 5});
        hero->AllowImmediateAttacking();  // or he would shoot back at the first hit
        hero->SetAttackingAllowed(false);
    }
    // Fills in the data a level would supply for one enemy and spawns it straight into the active
    // room. The type must be one the enemy database has data for. Callers use the reference until
    // they clear or unload the room.
    static BaseEnemyBehavior& Add(EnemyType type, Vector3 place, std::vector<Vector3> path = {}, bool isElite = false) {
        EnemyEntityData entity;
        entity.Position = place;
        entity.PathPoints = std::move(path);
        entity.IsElite = isElite;
        return *ActiveRoom::SpawnEnemy(EnemyController::Database()->GetEnemyData(type), entity, true);
    }
    // Any loss of health counts, and the answer stays true until he is back at full health. A loop
    // that asks again must therefore restore him first, as Clear does.
    bool IsHurt() const { return !hero->FullHealth(); }
    // Ready for the next fight in the same room.
    void Clear() {
        ActiveRoom::ClearEnemies();
        // A shot still in the air could otherwise hit the hero in the next round and pass for the
        // new enemy's work.
        EnemyProjectilePoolService::ReturnEverything();
        hero->Reload(true);
        hero->Activate();
        // Comes last, after he has been made active again, so that he enters the next round as he
        // left the constructor: holding his fire.
        hero->SetAttackingAllowed(false);
    }

    static constexpr Vector3 BehindCrates{-3, 0, 6.2f};  // for those in the far half of the room
};

}

// Every kind starts about five metres from the hero with a path half a metre long. StartChasing is
// not called, so it has to notice him by itself, come near enough and hurt him within twelve
// seconds.
TEST_F(EnemyTest, EveryKindNoticesTheHeroAndHurtsHim) {
    for (const EnemyData& kind : EnemyController::Database()->Enemies()) {
        std::string name = kind.Template()->Name();
        BaseEnemyBehavior& enemy = Add(kind.EnemyType(), {0.5f, 0, 10}, {{0.5f, 0, 10}, {0.6f, 0, 10.5f}});
        EXPECT_TRUE(PassTimeUntil([this] { return IsHurt(); }, 12)) << name;
        // Some kinds die of their own attack, as Demo does in the blast test below. The others get
        // far more damage than they have health.
        if (!enemy.IsDead()) enemy.TakeDamage(1e6f, hero->Position(), Vector3::Forward);
        EXPECT_TRUE(enemy.IsBeaten()) << name;
        PassTime(3);
        EXPECT_FALSE(enemy.IsVisible()) << name;
        Clear();
    }
    // Asked once after the loop, so a stale reference left behind in any of the rounds shows here.
    EXPECT_FALSE(log.Contains("reference to a missing"));
}

// The same 150 seconds are played at 60 and at 15 frames a second, which makes 9000 and 2250
// frames, and must bring nearly the same number of hits. An enemy whose timers lost a part of each
// long frame would fall behind at the lower rate.
TEST_F(EnemyTest, ACheapPhoneHasNoLazierEnemies) {
    constexpr int Seconds = 150;
    auto countHits = [this](int rate) {
        // Enough health to outlast the hits of the whole run; a dead hero would end the count
        // early.
        hero->SetStats({.health = 1000000});
        int hits = 0;
        BaseEnemyBehavior& enemy = Add(EnemyType::Rifle, {0.5f, 0, 10});
        hero->WasHit.Add(&enemy, [&] { ++hits; });
        // Frames are run directly because their length is the very thing that differs between the
        // two runs.
        for (int frame = 0; frame < Seconds * rate; ++frame) Application::RunFrame(1.0 / rate);
        // Takes the rifleman away, so that the second run doesn't count the hits of two.
        ActiveRoom::Unload();
        return hits;
    };
    int usual = countHits(60);
    // More than one hit a second. This also keeps the tolerance below meaningful: above 150 hits,
    // five percent is more than seven.
    EXPECT_GT(usual, Seconds);
    EXPECT_NEAR(countHits(15), usual, 0.05 * usual);
}

// Guns stay silent until the player has touched the controls, but nobody is shot at and looks on.
TEST_F(EnemyTest, TheFirstHitEndsTheSilence) {
    WeaponsController::EnsureWeaponsInitialized();
    WeaponData* pistol = WeaponsController::GetWeapon("Weapon_Pistol_001");
    hero->SetGun(pistol, pistol->GetCurrentUpgrade());
    // Brings back the wait that the fixture has lifted. No joystick input follows in this test, so
    // the enemy's hit alone can end it.
    hero->RequireOneJoystickInputBeforeAttacking();
    BaseEnemyBehavior& enemy = Add(EnemyType::Pistol, {0, 0, 9});
    ASSERT_TRUE(PassTimeUntil([this] { return IsHurt(); }, 6));
    // Looked at in the moment of his first wound, when he must not have fired yet. Then he has two
    // seconds to answer.
    EXPECT_FALSE(enemy.HasTakenDamage());
    EXPECT_TRUE(PassTimeUntil([&] { return enemy.HasTakenDamage(); }, 2));
}

// Two crates stand between them, and each would be content with his distance.
TEST_F(EnemyTest, EveryKindComesRoundCover) {
    for (const EnemyData& kind : EnemyController::Database()->Enemies()) {
        // Relies on the order of EnemyType: BossBomber and whatever comes after it are left out.
        if (kind.EnemyType() >= EnemyType::BossBomber) continue;
        hero->SetPosition(BehindCrates);
        // The hero is at z 6.2 and the enemy at 8.6, only 2.4 m apart. One who stopped as soon as
        // the distance suited him would stay behind the crates and run out of the ten seconds.
        BaseEnemyBehavior& enemy = Add(kind.EnemyType(), BehindCrates + Vector3::Forward * 2.4f);
        enemy.StartChasing();
        EXPECT_TRUE(PassTimeUntil([this] { return IsHurt(); }, 10)) << kind.Template()->Name();
        Clear();
    }
}

// Guns are held higher than crates, and some are long.
TEST_F(EnemyTest, CoverStopsWhatIsFiredAtWhoeverHidesBehindIt) {
    for (EnemyType type :
         {EnemyType::Pistol, EnemyType::Rifle, EnemyType::Cowboy, EnemyType::Shotguner, EnemyType::Sniper}) {
        // The shorter distance is the harder one for long guns, as their muzzles come closest to
        // the crates there.
        for (float distance : {2.2f, 4.0f}) {
            // He first stands in the open at x -0.5, since an enemy without a clear shot might not
            // begin an attack at all.
            hero->SetPosition(BehindCrates + Vector3::Right * 2.5f);
            BaseEnemyBehavior& enemy = Add(type, BehindCrates + Vector3::Forward * distance);
            ASSERT_TRUE(PassTimeUntil([&] { return enemy.IsAttacking(); }, 12));
            // Back behind the crates once the attack has begun, so the shot is already on its way
            // to being fired. The 0.9 seconds that follow leave time for it to fly.
            hero->SetPosition(BehindCrates);
            PassTime(0.9f);
            EXPECT_FALSE(IsHurt()) << enemy.Object().Name() << " at " << distance << " m";
            Clear();
        }
    }
}

TEST_F(EnemyTest, PatrolsUntilHeIsHitFromAfar) {
    // His path runs between x -2 and 2, and passing 0.9 on either side is enough to show that he
    // walks it. In between he has to stand still, which the speed a second later tells.
    BaseEnemyBehavior& enemy = Add(EnemyType::BatMelee, {}, {{-2, 0, 14.5f}, {2, 0, 14.5f}});
    EXPECT_TRUE(PassTimeUntil([&] { return enemy.Position().x < -0.9f; }, 5));
    PassTime(1);
    EXPECT_LT(enemy.Speed(), 0.1f) << "rests";
    EXPECT_TRUE(PassTimeUntil([&] { return enemy.Position().x > 0.9f; }, 8));
    // One point of damage from more than nine metres away. With a bat he must then leave his path
    // and cross the whole distance to hurt the hero within six seconds.
    enemy.TakeDamage(1, hero->Position(), Vector3::Forward);
    EXPECT_TRUE(PassTimeUntil([this] { return IsHurt(); }, 6));
}

TEST_F(EnemyTest, FriendsNearWhoeverIsShotRunToHelp) {
    // Wounds one of three enemies and tells which of the other two have the hero in sight
    // afterwards. From the victim at x -3 it is 4.9 m to near and 5.1 m to far, so an alert
    // distance of 5 falls between them. The hero waits thirteen metres off, where they shouldn't
    // notice him by themselves.
    auto shoot = [this](bool alerts, float distance) {
        auto room = std::make_shared<RoomData>();
        room->encounter.alertNearbyEnemiesOnDamage = alerts;
        room->encounter.nearbyEnemyAlertDistance = distance;
        // Set before the enemies are added, so that they meet the rules of this round from their
        // first moment.
        ActiveRoom::SetRoomData(room);
        hero->SetPosition({0, 0, 1});
        BaseEnemyBehavior &victim = Add(EnemyType::Pistol, {-3, 0, 14}), &near = Add(EnemyType::Pistol, {1.9f, 0, 14}),
                          &far = Add(EnemyType::Pistol, {2.1f, 0, 14});
        ActiveRoom::ActivateEnemies();
        victim.TakeDamage(1, hero->Position(), Vector3::Forward);
        // No frame has passed since the hit, so the alarm must have been raised within TakeDamage
        // itself. The answers are copied as plain values before Clear removes the enemies.
        std::pair coming{near.IsTargetInVisionRange(), far.IsTargetInVisionRange()};
        Clear();
        return coming;
    };
    EXPECT_EQ(shoot(true, 5), std::pair(true, false));
    EXPECT_EQ(shoot(false, 5), std::pair(false, false));
    // A distance of zero alerts nobody, even with the alarm switched on.
    EXPECT_EQ(shoot(true, 0), std::pair(false, false));
}

// Whether a blow hits has to be decided when it falls, not when it begins. The hero stands two
// metres away as the enemy starts to strike and five metres away a moment later.
TEST_F(EnemyTest, ABlowMissesWhoeverHasSteppedBack) {
    BaseEnemyBehavior& enemy = Add(EnemyType::BatMelee, {0, 0, 7});
    ASSERT_TRUE(PassTimeUntil([&] { return enemy.IsAttacking(); }, 3));
    hero->SetPosition({0, 0, 2});
    // Kept short, as a longer wait would give the enemy time to follow and strike again.
    PassTime(0.6f);
    EXPECT_FALSE(IsHurt());
}

TEST_F(EnemyTest, HitsPushLessAndLessAndTheLastOneKillsOnce) {
    BaseEnemyBehavior& enemy = Add(EnemyType::Pistol, {0, 0, 14}, {}, true);
    EXPECT_EQ(enemy.MaxHealth(), 120) << "elites have twice as much";
    int deaths = 0;
    BaseEnemyBehavior::OnDiedEvent.Add(&enemy, [&](BaseEnemyBehavior*) { ++deaths; });
    // Returns how far a hit moves him along z. The last argument is what his health loses, not the
    // 5: two hits of 50 take him from 120 to 20.
    auto push = [&](int damage, bool isMiss = false) {
        float start = enemy.Position().z;
        enemy.TakeDamage(5, hero->Position(), Vector3::Forward, isMiss, false, damage);
        return enemy.Position().z - start;
    };
    // Neither a miss nor negative damage may move him or change his health.
    EXPECT_EQ(push(10, true), 0);
    EXPECT_EQ(push(-10), 0);
    EXPECT_EQ(enemy.CurrentHealth(), 120);
    EXPECT_NEAR(push(50), 0.15f, 1e-3f);
    // The second push has four fifths of the first one's length, 0.12 after 0.15.
    EXPECT_NEAR(push(50), 0.12f, 1e-3f);
    EXPECT_EQ(enemy.CurrentHealth(), 20);
    // Sends a ray from a metre before his chest up to its middle, on the layers that shots look
    // for. It asks what a bullet would find, whatever is still to be seen of him.
    auto stopsShots = [&] {
        Vector3 chest = enemy.Position() + Vector3::Up * 0.8f;
        return Physics::Raycast(chest + Vector3::Back, Vector3::Forward, 1, ShotTargets::Layers()).has_value();
    };
    EXPECT_TRUE(stopsShots());
    push(50);
    EXPECT_FALSE(stopsShots()) << "though he lies there";
    // This hit meets a body. Health must stay at zero instead of going below it, and his death
    // must not be announced a second time.
    push(50);
    EXPECT_EQ(enemy.CurrentHealth(), 0);
    EXPECT_EQ(deaths, 1);
}

TEST_F(EnemyTest, TheRingLeavesWhoeverIsBeaten) {
    WeaponsController::EnsureWeaponsInitialized();
    WeaponData* pistol = WeaponsController::GetWeapon("Weapon_Pistol_001");
    hero->SetGun(pistol, pistol->GetCurrentUpgrade());
    hero->Activate(false);
    // Waits for the ring to settle on the given enemy, then kills him. ASSERT_TRUE leaves just
    // this lambda, so the test goes on to the next enemy even when the ring is missing.
    auto beatMarked = [this](BaseEnemyBehavior& enemy) {
        PassTime(0.3);
        const SceneObject* ring = Scenes::Find("Target Ring");
        ASSERT_TRUE(ring);
        EXPECT_EQ(ring->Parent(), &enemy.Object());
        enemy.TakeDamage(1e6f, hero->Position(), Vector3::Forward);
    };
    // Two metres and four metres away: the ring has to take the nearer one first and pass to the
    // other when he is dead.
    BaseEnemyBehavior &near = Add(EnemyType::Sniper, {0, 0, 7}), &far = Add(EnemyType::Sniper, {0, 0, 9});
    beatMarked(near);
    beatMarked(far);
    PassTime(0.3);
    // With nobody left to aim at, the ring must not be found, either on the last body or
    // elsewhere.
    EXPECT_FALSE(Scenes::Find("Target Ring"));
}

TEST_F(EnemyTest, LeavesAHeartAsOftenAsTheLevelSays) {
    // Kills one enemy while every random draw gives the same number, and tells whether a heart
    // came of it. A draw 0.01 below the level's chance must leave one and a draw 0.01 above it
    // none.
    auto leavesHeart = [this](float chance) {
        BaseEnemyBehavior& enemy = Add(EnemyType::Pistol, {0, 0, 14});
        // Set after the enemy has been added and taken back right after the hit, so that the fixed
        // number rules the death and not the spawning.
        Random::SetSource([chance] { return chance; });
        enemy.TakeDamage(1e6f, hero->Position(), Vector3::Forward);
        Random::SetSource(nullptr);
        const auto* heart = Scenes::FindFirst<HealDropBehaviour>();
        bool isThere = heart && heart->DropAmount() > 0;
        // Without this the heart of the first call would still be found by the second, which
        // expects none.
        Drop::ClearAway();
        return isThere;
    };
    float chance = LevelController::CurrentLevelData()->HealSpawnPercent();
    EXPECT_TRUE(leavesHeart(chance - 0.01f));
    EXPECT_FALSE(leavesHeart(chance + 0.01f));
}

// In a room without a gate the last hit ends the level, and he is gone before it is over.
TEST_F(EnemyTest, TheLastHitMayClearTheRoom) {
    // A Ref rather than a plain reference, because it can be asked later whether the enemy still
    // exists.
    Ref<BaseEnemyBehavior> enemy = &Add(EnemyType::Pistol, {0, 0, 14});
    // Runs inside TakeDamage and destroys the enemy whose method is still at work, so that method
    // must not touch him once the event has been sent. The handler is registered under the hero,
    // who outlives the room.
    BaseEnemyBehavior::OnDiedEvent.Add(hero, [](BaseEnemyBehavior*) { ActiveRoom::Unload(); });
    enemy->TakeDamage(1e6f, hero->Position(), Vector3::Forward);
    EXPECT_FALSE(enemy);
    // Gives anything that still holds on to him a second of frames in which to show up in the log.
    PassTime(1);
    EXPECT_FALSE(log.Contains("reference to a missing"));
}

TEST_F(EnemyTest, ABlastHurtsFriendAndFoeButNotThroughDistance) {
    // The bomb starts three metres from the hero, with one friend 1.5 m beside it and another
    // eight metres behind. It has to die of its own blast, hurting hero and near friend but
    // leaving the far one at full health.
    BaseEnemyBehavior &bomb = Add(EnemyType::Demo, {0, 0, 8}), &near = Add(EnemyType::Shotguner, {1.5f, 0, 8}),
                      &far = Add(EnemyType::Shotguner, {0, 0, 16});
    EXPECT_TRUE(PassTimeUntil([&] { return bomb.IsDead(); }, 6));
    EXPECT_TRUE(IsHurt());
    EXPECT_LT(near.CurrentHealth(), near.MaxHealth());
    EXPECT_EQ(far.CurrentHealth(), far.MaxHealth());
}

// Nobody is hurt outside it, nor sent farther away than he must go.
TEST_F(EnemyTest, ABlastReachesAsFarAsItsCircle) {
    // Added to the circle's radius to get the hero's distance from its centre: with a radius of 2
    // m he stands at 1.6 or at 2.1.
    constexpr float Inside = -0.4f, Outside = 0.1f;  // his feet may stand on the line
    // Gives the circle being shown at the moment, or null while there is none, which is what the
    // wait below keeps asking for.
    auto findCircle = []() -> const ShapeRenderer* {
        for (const GrenadeWarning* warning : Scenes::FindAll<GrenadeWarning>())
            if (const SceneObject* sign = warning->Object().FindChild("Reach"); sign->IsActive())
                return sign->GetComponent<ShapeRenderer>();
        return nullptr;
    };
    struct Case {
        const char* what;
        EnemyType type;
        float distance;
        bool isElite = false;
    };
    for (const Case& blast : {Case{"grenade", EnemyType::Grenader, 6},
                              Case{"gold grenade", EnemyType::Grenader, 6, true}, Case{"toad", EnemyType::Demo, 3},
                              Case{"kick", EnemyType::BossBomber, 2}, Case{"bomb", EnemyType::BossBomber, 6}})
        for (float step : {Inside, Outside}) {
            // The round before has moved him to the edge of a circle, and Clear doesn't put him
            // back.
            hero->SetPosition({0, 0, 5});
            Add(blast.type, hero->Position() + Vector3::Forward * blast.distance, {}, blast.isElite).StartChasing();
            const ShapeRenderer* circle = nullptr;
            ASSERT_TRUE(PassTimeUntil([&] { return (circle = findCircle()) != nullptr; }, 8)) << blast.what;
            PassTime(0.1);
            const Bounds drawn = circle->WorldBounds();
            // Goes by the circle as it is drawn, so picture and harm are compared with each other
            // and not with a number kept elsewhere. Half its width is the radius, and he is set
            // down on the side facing away from the attacker.
            hero->SetPosition(drawn.center.WithY(0) - Vector3::Forward * (drawn.extents.x + step));
            // The circle is switched off when the blast comes. His health is read at once, before
            // another attack can blur the result.
            ASSERT_TRUE(PassTimeUntil([&] { return !circle->Object().IsActive(); }, 4)) << blast.what;
            EXPECT_EQ(IsHurt(), step == Inside) << blast.what << " with a circle of " << drawn.extents.x << " m";
            Clear();
        }
}

// He can't be hurt until he has landed, but the way out stays shut as well.
TEST_F(EnemyTest, ABossWhoHasNotAppearedIsNotBeaten) {
    hero->SetPosition({0, 0, 1});
    BaseEnemyBehavior& boss = Add(EnemyType::BossBomber, {0, 0, 15.5f});
    EXPECT_FALSE(ActiveRoom::AreAllEnemiesDead());
    EXPECT_FALSE(ActiveRoom::IsBossClearRequirementSatisfied());
    // Sent before he has appeared, so even this much damage must leave him at full health.
    boss.TakeDamage(1e6f, {}, Vector3::Forward);
    EXPECT_EQ(boss.CurrentHealth(), boss.MaxHealth());
    // From 8.4 it is 7.1 m to the boss and from 8.6 it is 6.9, so the two places lie on either
    // side of the distance at which he appears. The two seconds are the same in both, leaving the
    // step as the only difference.
    hero->SetPosition({0, 0, 8.4f});
    PassTime(2);
    EXPECT_FALSE(boss.HasAppeared());
    hero->SetPosition({0, 0, 8.6f});
    PassTime(2);
    boss.TakeDamage(1e6f, {}, Vector3::Forward);
    EXPECT_TRUE(ActiveRoom::AreAllEnemiesDead());
    EXPECT_TRUE(ActiveRoom::IsBossClearRequirementSatisfied());
}

// Half of a life, whatever one wears, and less for those who have lost to him before.
TEST_F(EnemyTest, TheCaptainsKickLeavesTimeToLearn) {
    const LevelData level;
    // The fresh player comes first because defeats add up. Without any, the kick leaves half of
    // his health; after five, it takes 0.15 instead of 0.5.
    for (auto [defeats, left] : {std::pair{0, 0.5f}, {5, 0.85f}}) {
        for (int i = 0; i < defeats; ++i) {
            // One defeat is an entry followed by a failure. The entry after this loop begins the
            // attempt in which the kick is measured.
            DynamicDifficultyService::OnLevelEnter(&level);
            DynamicDifficultyService::OnLevelFailed();
        }
        DynamicDifficultyService::OnLevelEnter(&level);
        Add(EnemyType::BossBomber, hero->Position() + Vector3::Forward * 2);
        EXPECT_TRUE(PassTimeUntil([this] { return IsHurt(); }, 8));
        // Read as soon as he is hurt, so that a single kick is measured.
        EXPECT_FLOAT_EQ(hero->CurrentHealth() / hero->MaxHealth(), left) << "after " << defeats << " defeats";
        Clear();
    }
}

// Whoever stands in front of the captain and walks off half a second after the ring has appeared.
TEST_F(EnemyTest, TheCaptainsKickCanBeEscaped) {
    BaseEnemyBehavior& boss = Add(EnemyType::BossBomber, hero->Position() + Vector3::Forward);
    const SceneObject& ring = *boss.Object().FindChild("Reach");
    ASSERT_TRUE(PassTimeUntil([&] { return ring.IsActive(); }, 8));
    PassTime(0.5f);
    // Moves the hero one step back each time it is asked and tells whether the ring has gone. It
    // relies on being asked once a frame: at 60 frames a second a step is about 0.07 m.
    auto walkOff = [&] {
        constexpr float Speed = 4.4f;
        hero->Object().SetPosition(hero->Position() - Vector3::Forward * (Speed * Time::Delta()));
        return !ring.IsActive();
    };
    EXPECT_TRUE(PassTimeUntil(walkOff, 2));
    EXPECT_FALSE(IsHurt());
}

// What still flies when the last enemy falls hurts nobody.
TEST_F(EnemyTest, WhoeverHasWonIsSafe) {
    BaseEnemyBehavior& enemy = Add(EnemyType::Pistol, hero->Position() + Vector3::Forward * 4);
    ASSERT_TRUE(PassTimeUntil([] { return Scenes::FindFirst<EnemyBulletBehavior>() != nullptr; }, 5));
    // The bullet has just been found in the air when its shooter, the last enemy in the room,
    // falls. Two seconds are plenty for it to cross the four metres to the hero.
    enemy.TakeDamage(1e6f, hero->Position(), Vector3::Forward);
    PassTime(2);
    EXPECT_FALSE(IsHurt());
}

TEST_F(EnemyTest, ASnipersLineShowsUntilHeShoots) {
    for (EnemyType type : {EnemyType::Sniper, EnemyType::BossSniper}) {
        BaseEnemyBehavior& enemy = Add(type, {0.5f, 0, 10}, {{0.5f, 0, 10}, {0.6f, 0, 10.5f}});
        // The line is switched off until he aims, so the search has to include inactive objects.
        const SceneObject& line = enemy.GetComponentInChildren<LineRenderer>(Include::Inactive)->Object();
        ASSERT_TRUE(PassTimeUntil([&] { return line.IsActive(); }, 8)) << enemy.Object().Name();
        ASSERT_TRUE(PassTimeUntil([&] { return !line.IsActive(); }, 5)) << enemy.Object().Name();
        // Asked in the very moment the line goes out: the shot must already be there, with no gap
        // in which the player sees neither.
        EXPECT_TRUE(Scenes::FindFirst<EnemyBulletBehavior>()) << enemy.Object().Name();
        Clear();
    }
}

// Or he would stand there, pushed out of the ring by the first hits, and go on shooting.
TEST_F(EnemyTest, WhoeverIsHitComesIntoReachAgain) {
    WeaponsController::EnsureWeaponsInitialized();
    WeaponData* pistol = WeaponsController::GetWeapon("Weapon_Pistol_001");
    hero->SetGun(pistol, pistol->GetCurrentUpgrade());
    const float reach = hero->Weapon()->RangeRadius();
    for (EnemyType type :
         {EnemyType::Pistol, EnemyType::Rifle, EnemyType::Sniper, EnemyType::Cowboy, EnemyType::Grenader}) {
        // Placed exactly at the edge of the hero's range, so the three hits of one point each push
        // him out of it.
        BaseEnemyBehavior& enemy = Add(type, hero->Position() + Vector3::Forward * reach);
        for (int hit = 0; hit < 3; ++hit) enemy.TakeDamage(1, hero->Position(), Vector3::Forward);
        // The 0.3 m keep an enemy who merely stands on the edge from counting as within reach.
        auto isInReach = [&] { return Distance(enemy.Position(), hero->Position()) < reach - 0.3f; };
        EXPECT_TRUE(PassTimeUntil(isInReach, 8)) << enemy.Object().Name();
        // Coming in once isn't enough; three seconds later he must still be there.
        PassTime(3);
        EXPECT_TRUE(isInReach()) << enemy.Object().Name() << " has left again";
        ActiveRoom::ClearEnemies();
    }
}

TEST_F(EnemyTest, GunmenShootFromWhereTheyCanBeShot) {
    WeaponsController::EnsureWeaponsInitialized();
    WeaponData* shotgun = WeaponsController::GetWeapon("Weapon_Shotgun_001");
    hero->SetGun(shotgun, shotgun->GetCurrentUpgrade());
    // The rounds follow each other without Clear, so his wounds would add up and could kill him.
    hero->SetInvulnerable(true);
    for (auto [type, outranges] : {std::pair{EnemyType::Pistol, false},
                                   {EnemyType::Rifle, false},
                                   {EnemyType::Cowboy, false},
                                   {EnemyType::Shotguner, false},
                                   {EnemyType::Sniper, true},
                                   {EnemyType::Grenader, true}}) {
        BaseEnemyBehavior& enemy = Add(type, hero->Position() + Vector3::Forward * 6);
        enemy.StartChasing();
        EXPECT_TRUE(PassTimeUntil([&] { return enemy.IsAttacking(); }, 8)) << enemy.Object().Name();
        // Measured as the attack begins. Sniper and grenadier must be beyond the shotgun's range
        // by then, the other four within it.
        float distance = Distance(enemy.Position(), hero->Position());
        EXPECT_EQ(distance > hero->Weapon()->RangeRadius(), outranges) << enemy.Object().Name() << " at " << distance;
        ActiveRoom::ClearEnemies();
    }
}

TEST_F(EnemyTest, NobodyAttacksFromOutsideThePicture) {
    constexpr float HalfOfIt = 4.5f;
    hero->SetPosition({-4.5f, 0, 9});
    hero->SetInvulnerable(true);
    for (EnemyType type : {EnemyType::Sniper, EnemyType::Grenader}) {
        // They are 7.5 m apart along x. To attack from less than 4.5 he has to come to the left of
        // x 0 first.
        BaseEnemyBehavior& enemy = Add(type, {3, 0, 9});
        enemy.StartChasing();
        EXPECT_TRUE(PassTimeUntil([&] { return enemy.IsAttacking(); }, 8)) << enemy.Object().Name();
        EXPECT_LT(enemy.Position().x - hero->Position().x, HalfOfIt) << enemy.Object().Name();
        ActiveRoom::ClearEnemies();
    }
}

TEST_F(EnemyTest, ShotsStayInTheirRoom) {
    Add(EnemyType::Pistol, {0, 0, 11});
    auto flying = [] { return Scenes::FindFirst<EnemyBulletBehavior>() != nullptr; };
    ASSERT_TRUE(PassTimeUntil(flying, 5));
    ActiveRoom::Unload();
    // No frame is run after the unloading, so the bullet has to go together with the room and not
    // some time later.
    EXPECT_FALSE(flying());
}

}
