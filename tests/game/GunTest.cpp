/*
 * Lets the hero fire the weapons of the game at enemies that only take notes, and checks hits,
 * ammunition, reloading, walls and the mark on the target. The fixture starts the engine, the
 * weapons and the hero. A test then adds enemies, hands out a gun with Take and lets time pass,
 * while the game itself aims and shoots. Clear empties the place between the cases of one test.
 * The last test checks nothing: it measures damage and writes it to a text file.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <set>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/ShapeRenderer.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "game/interface/input/Control.h"
#include "game/services/Pool.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/EnemyDetector.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "game/world/weapons/bullets/PlayerBulletBehavior.h"
#include "game/world/weapons/bullets/PlayerGrenadeProjectileBehavior.h"
#include "game/world/weapons/guns/PlayerGrenadeGunBehavior.h"
#include "tests/game/ContentEngine.h"
#include "tests/game/Maple.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Takes any number of hits without falling, since nothing is passed on to the base class.
class Scarecrow : public BaseEnemyBehavior {
public:
    void TakeDamage(float, Vector3, Vector3 way, bool isMiss, bool isCritical,
                    std::optional<std::int64_t> whole) override {
        // Misses count here as well, because a miss has arrived too. A critical hit of 30 adds 1
        // to hits and 30 to sum but leaves damages alone; a miss of 30 only adds to hits.
        ++hits;
        direction = way;
        if (!isMiss) sum += static_cast<float>(whole.value_or(0));
        // An empty optional is less than any number, so a hit without a value is left out too.
        if (whole > 0 && !isMiss && !isCritical) damages.push_back(static_cast<float>(whole.value_or(0)));
    }
    int hits = 0;
    Vector3 direction;  // of the last one
    float sum = 0;
    std::vector<float> damages;  // plain ones
    BOOST_DESCRIBE_CLASS(Scarecrow, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(Scarecrow)

// Always on the move.
class Keys : public Component, public IControlBehavior {
public:
    Vector3 MovementInput() const override { return Vector3::Right; }
    bool IsMovementInputNonZero() const override { return true; }
    void EnableMovementControl() override {}
    void DisableMovementControl() override {}
    void ResetControl() override {}
    BOOST_DESCRIBE_CLASS(Keys, (Component), (), (), ())
};
ENGINE_COMPONENT(Keys)

// Templates that a record names are there at once.
class RecordReader : public TemplateReader {
public:
    RecordReader() : TemplateReader("record") {}
    void WhenComplete(std::function<void()> operation) override { operation(); }
};

// An enemy kind whose template is the scarecrow.
class ScarecrowReader : public RecordReader {
public:
    // Whatever name the record asks for, it gets the scarecrow. The pointer doesn't own it: the
    // reader does, until the fixture takes it over.
    Found<SceneObject> FindNode(std::string_view) override { return {original.get()}; }
    // The capsule is 1.6 high around a centre at 0.8, so it stands on the ground. Only the body is
    // in the layer Enemy.
    std::unique_ptr<SceneObject> original =
        TemplateReader("scarecrow")
            .Read(XmlElement::Read(
                R"(<Object name="Scarecrow" layer="Untouched"><Scarecrow/><Object name="Body" layer="Enemy">
               <CapsuleCollider isTrigger="true" center="0 0.8 0" radius="0.45" height="1.6"/></Object></Object>)",
                "scarecrow"));
};

// Maple with the weapons of the game, in an empty place.
class GunTest : public testing::Test {
protected:
    GunTest() {
        StartContentEngine();
        SaveCrypto::Init();
        SaveController::Init(0, true);
        ScarecrowReader reader;
        ReadFields(&kind, FieldsOf<EnemyData>(), XmlElement::Read(R"(<Enemy templateObject="it"/>)", "kind"), reader);
        // The record still points to this template, so it has to outlive the reader, which ends
        // with the constructor.
        original = std::move(reader.original);
        // Comes before any Take, which asks the controller for weapons by their id.
        SceneObject::Create("Controller").AddComponent<WeaponsController>().Init(nullptr);
        hero = &AddMaple();
        hero->Activate();
    }
    // The room and the pools are emptied while the engine is still running, and only then is it
    // stopped.
    ~GunTest() override {
        ActiveRoom::Unload();
        PoolManager::ReturnEverything();
        Application::Stop();
    }
    Scarecrow& Add(Vector3 place) {
        EnemyEntityData entity;
        entity.Position = place;
        // The cast holds because the template of this kind is a scarecrow.
        return static_cast<Scarecrow&>(*ActiveRoom::SpawnEnemy(&kind, entity, true));
    }
    static SceneObject& AddWall(Vector3 place) {
        // Read once for all tests and then cloned. The box is 6 wide, 2.4 high and 0.6 deep, so it
        // stands on the ground when its centre is at a height of 1.2.
        static const std::unique_ptr<SceneObject> original = TemplateReader("wall").Read(
            XmlElement::Read(R"(<Object layer="Obstacle"><BoxCollider size="6 2.4 0.6"/></Object>)", "wall"));
        return Clone(*original, place, Quaternion::Identity);
    }
    // What Add returned before must not be used after this.
    static void Clear() {
        ActiveRoom::Unload();
        PoolManager::ReturnEverything();
        PassTime(0.1);
    }
    void Take(const char* id) {
        WeaponData* weapon = WeaponsController::GetWeapon(id);
        hero->SetGun(weapon, weapon->GetCurrentUpgrade());
        // Set each time, since some tests forbid attacking and then hand out the next gun.
        hero->SetAttackingAllowed(true);
    }
    // Needs a ring in the scene, so let some time pass with an enemy in reach before asking.
    static Color ColorOfTarget() {
        return Scenes::Find("Target Ring")->GetComponentInChildren<ShapeRenderer>()->ShapeColor();
    }

    LogCapture log;  // there is no scene, and no room
    // Declared before the record that points to it, so it is destroyed after it.
    std::unique_ptr<SceneObject> original;
    EnemyData kind;
    CharacterBehaviour* hero = nullptr;
};

}

TEST_F(GunTest, EveryWeaponHitsWhatItIsFiredAt) {
    for (Vector3 place : {Vector3{0.5f, 0, 4.8f}, {0, 0, 0.9f}})  // and at arm's length
        for (const Ref<WeaponData>& weapon : WeaponsController::Weapons()) {
            // A new enemy for each weapon, so its hits start from 0.
            Scarecrow& enemy = Add(place);
            Take(weapon->ID().c_str());
            PassTimeUntil([&] { return enemy.hits > 0; }, 5);
            EXPECT_GT(enemy.hits, 0) << weapon->ID() << " at " << place.z << " m";
            Clear();
        }
}

TEST_F(GunTest, ALongBarrelDoesNotShootBack) {
    // So near that the muzzle may already be behind the enemy. A shot aimed from there would fly
    // back towards the hero, with a negative z.
    Scarecrow& enemy = Add({0.2f, 0, 0.7f});
    Take("Weapon_Sniper_001");
    PassTimeUntil([&] { return enemy.hits > 0; }, 5);
    EXPECT_GT(enemy.direction.z, 0);
}

TEST_F(GunTest, AGrenadeIsThrownOnRequest) {
    Take("Weapon_Launcher_001");
    // A cast to a reference throws if the hero holds another kind of gun, so the test fails here
    // and not somewhere later.
    auto& gun = dynamic_cast<PlayerGrenadeGunBehavior&>(*hero->Weapon());
    int magazine = gun.CurrentAmmo();
    EXPECT_FALSE(gun.TryThrowAtCurrentTarget(true)) << "nobody is there";
    EXPECT_EQ(gun.CurrentAmmo(), magazine);
    // With the second argument true it is thrown without a target.
    EXPECT_TRUE(gun.TryThrowAtCurrentTarget(true, true));
    EXPECT_FALSE(gun.TryThrowAtCurrentTarget(true, true)) << "it is still in his hand";
    // One less and not two: a throw that is refused costs nothing.
    EXPECT_EQ(gun.CurrentAmmo(), magazine - 1);
}

TEST_F(GunTest, ALauncherCanHaveTheGrenadesOfEnemies) {
    Scarecrow& enemy = Add({0, 0, 5});
    auto authored = XmlElement::Read(
        R"(<WeaponData id="Weapon_Launcher_001"><upgrades>
        <Stage weaponTemplate="template:Guns/Weapon_Launcher_001" bulletTemplate="template:Bullets/Grumble Grenade"
               tableKey="Weapon_Launcher_001_0"/></upgrades></WeaponData>)",
        "launcher");
    // Resolves the named templates at once, so the launcher is complete when ReadFields returns.
    RecordReader reader;
    WeaponData launcher;
    ReadFields(&launcher, FieldsOf<WeaponData>(), authored, reader);
    hero->SetGun(&launcher, launcher.GetCurrentUpgrade());
    hero->SetAttackingAllowed(true);
    PassTimeUntil([&] { return enemy.hits > 0; }, 5);
    EXPECT_GT(enemy.hits, 0);
}

TEST_F(GunTest, AGunThatComesRightAfterARevivalBringsItsRange) {
    Take("Weapon_Pistol_001");
    // Falls between the two guns, so the detector must end up with the range of the second and
    // keep nothing of the pistol's.
    hero->ResetDetector();
    Take("Weapon_Sniper_001");
    PassTime(0.1);
    EXPECT_EQ(hero->GetComponentInChildren<EnemyDetector>()->DetectorRadius(), hero->Weapon()->RangeRadius());
}

TEST_F(GunTest, HotSoupHurtsWhomItMeets) {
    Scarecrow& enemy = Add({0, 0, 4});
    Take("Weapon_Lava_001");
    PassTime(12);
    // The average below needs enough plain hits to mean something, and at least one to divide by.
    ASSERT_GT(enemy.damages.size(), 5u);
    float sum = 0;
    for (float damage : enemy.damages) sum += damage;
    // The middle of the weapon's damage range. If that range were 10 to 20, the middle would be 15
    // and the average hit would have to be above 12.75.
    float whole = hero->Weapon()->Damage().Lerp(0.5f);
    EXPECT_GT(sum / static_cast<float>(enemy.damages.size()), 0.85f * whole);
}

// What was thrown before the reload began still arrives.
TEST_F(GunTest, TheLastShotOfAMagazineCounts) {
    for (const char* id : {"Weapon_Launcher_001", "Weapon_Lava_001"}) {
        Scarecrow& enemy = Add({0, 0, 5});
        Take(id);
        // One round is left, so the first shot also begins the reload.
        hero->Weapon()->SetCurrentAmmo(1);
        PassTimeUntil([&] { return hero->Weapon()->IsReloading(); }, 5);
        hero->Weapon()->ForceReloadState(0, false);
        // No further shot can start from here on, so a hit that comes now belongs to the last
        // round of the magazine.
        hero->SetAttackingAllowed(false);
        PassTime(4);
        EXPECT_GT(enemy.hits, 0) << id;
        Clear();
    }
}

TEST_F(GunTest, WhatIsInTheAirStaysInItsRoom) {
    auto isFlying = [] { return Scenes::FindFirst<PlayerGrenadeProjectileBehavior>() != nullptr; };
    Take("Weapon_Launcher_001");
    dynamic_cast<PlayerGrenadeGunBehavior&>(*hero->Weapon()).TryThrowAtCurrentTarget(true, true);
    // Long enough for the grenade to leave the hand before the gun is changed.
    PassTime(0.3);
    Take("Weapon_Pistol_001");
    EXPECT_TRUE(isFlying()) << "also when its launcher has been put away";
    ActiveRoom::Unload();
    // No time has passed since the room was unloaded, so the grenade must go with the room and not
    // a frame later.
    EXPECT_FALSE(isFlying());
}

TEST_F(GunTest, ARifleNeedsAStillHand) {
    Add({0, 0, 6});
    // From now on the controls report movement without a pause, and the sniper rifle has to wait
    // although an enemy is in reach.
    Control::SetControl(&SceneObject::Create("Keys").AddComponent<Keys>());
    Take("Weapon_Sniper_001");
    int magazine = hero->Weapon()->CurrentAmmo();
    PassTime(3);
    EXPECT_EQ(hero->Weapon()->CurrentAmmo(), magazine);
    Color silent = ColorOfTarget();
    // Without controls the hero stands still. The same enemy is now shot at, and the ring takes on
    // another colour.
    Control::SetControl(nullptr);
    PassTime(3);
    EXPECT_LT(hero->Weapon()->CurrentAmmo(), magazine);
    EXPECT_NE(ColorOfTarget(), silent);
}

TEST_F(GunTest, WhomASilentGunPointsAtIsMarkedOtherwise) {
    Add({0, 0, 4});
    Take("Weapon_Pistol_001");
    hero->SetAttackingAllowed(false);
    PassTime(0.5);
    // The ring is there even though the gun may not fire; only its colour tells the difference.
    Color silent = ColorOfTarget();
    hero->SetAttackingAllowed(true);
    PassTime(0.5);
    EXPECT_NE(ColorOfTarget(), silent);
}

// The others first look around until they have touched the controls.
TEST_F(GunTest, WhoSteersOnFromTheLastRoomShoots) {
    Scarecrow& enemy = Add({0, 0, 4});
    Take("Weapon_Pistol_001");
    hero->RequireOneJoystickInputBeforeAttacking();
    PassTime(3);
    // Three seconds without any input, and not one shot has arrived.
    EXPECT_EQ(enemy.hits, 0);
    Control::SetControl(&SceneObject::Create("Keys").AddComponent<Keys>());
    // Asked for again while the controls already report movement: this counts as the input, so the
    // shooting starts within a second.
    hero->RequireOneJoystickInputBeforeAttacking();
    PassTime(1);
    EXPECT_GT(enemy.hits, 0);
    // The control is set for the whole game, and the object with the keys won't outlive this test.
    Control::SetControl(nullptr);
}

TEST_F(GunTest, NoShotIsWastedOnAWall) {
    struct Case {
        const char* id;
        float enemy, wall;  // metres ahead
    };
    // The wall stands between the hero and the enemy, far off and close by. One at 1.4 is 0.6 deep
    // and reaches from 1.1 to 1.7, with the enemy behind it at 2.6.
    for (auto [id, place, cover] :
         {Case{"Weapon_Pistol_001", 6, 3}, Case{"Weapon_Pistol_001", 2.6f, 1.4f}, Case{"Weapon_Minigun_001", 6, 3},
          Case{"Weapon_Sniper_001", 6, 3}, Case{"Weapon_Sniper_001", 2.6f, 1.4f}, Case{"Weapon_Tesla_001", 2.6f, 1.4f},
          Case{"Weapon_Shotgun_001", 2.6f, 1.4f}}) {
        Add({0, 0, place});
        SceneObject& wall = AddWall({0, 1.2f, cover});
        Take(id);
        int magazine = hero->Weapon()->CurrentAmmo();
        PassTime(1);
        EXPECT_EQ(hero->Weapon()->CurrentAmmo(), magazine) << id << " at " << place << " m";
        // Now it reaches from 1.1 to 0.5 behind the hero, the way is free, and the same gun has to
        // fire.
        wall.SetPosition({0, 1.2f, -0.8f});
        PassTime(1.5);
        EXPECT_LT(hero->Weapon()->CurrentAmmo(), magazine) << id << ", with a wall at his back";
        // The wall is a clone and was not spawned by the room, so it is destroyed by hand.
        Destroy(&wall);
        Clear();
    }
}

// Guns are held out to the right, and she can lean on walls and crates.
TEST_F(GunTest, AWallAtHerSideIsNoObstacle) {
    // Half of the wall's width of 6, used to place its near side exactly at the edge of the body.
    constexpr float BodyRadius = 0.45f, WallHalf = 3;
    for (float side : {1.0f, -1.0f}) {
        // The centre is 3.45 to the side, so the near side is at 0.45 and touches her.
        SceneObject& wall = AddWall({side * (BodyRadius + WallHalf), 1.2f, 0.4f});
        // Twenty times as deep, 12 in all: it reaches from 5.6 behind her to 6.4 ahead and so past
        // the enemy at 4.5.
        wall.SetLocalScale({1, 1, 20});
        for (const Ref<WeaponData>& weapon : WeaponsController::Weapons()) {
            Scarecrow& enemy = Add({0, 0, 4.5f});
            Take(weapon->ID().c_str());
            PassTimeUntil([&] { return enemy.hits > 0; }, 5);
            EXPECT_GT(enemy.hits, 0) << weapon->ID() << " with a wall at " << (side > 0 ? "the right" : "the left");
            Clear();
        }
        Destroy(&wall);
    }
}

// She draws it in: shots that begin beside a gun look like somebody else's.
TEST_F(GunTest, AWallAtHerSideLeavesTheShotAtTheMuzzle) {
    // The near side is at 3.3 - 3 = 0.3, closer than the body's radius of 0.45 in the test above,
    // and on the side where guns are held.
    SceneObject& wall = AddWall({3.3f, 1.2f, 0.4f});
    wall.SetLocalScale({1, 1, 20});
    Scarecrow& enemy = Add({0, 0, 4.5f});
    Take("Weapon_Minigun_001");
    ASSERT_TRUE(PassTimeUntil([&] { return enemy.hits > 5; }, 5));
    const SceneObject& flash = hero->Weapon()->GetComponentInChildren<ParticleSystem>(Include::Inactive)->Object();
    // The flash may be at most 0.15 to the side of the object it hangs on. If shots began beside
    // the gun, it would be farther off.
    EXPECT_NEAR(flash.Position().x, flash.Parent()->Position().x, 0.15f);
}

TEST_F(GunTest, FastGunsKeepTheirRate) {
    Add({0, 0, 4});
    for (auto [id, shotsASecond] : {std::pair("Weapon_SMG_003", 8), std::pair("Weapon_Minigun_002", 10)}) {
        Take(id);
        // Leaves out the time until the gun is aimed and firing steadily.
        PassTime(2);
        int magazine = hero->Weapon()->CurrentAmmo();
        PassTime(3);
        // In three seconds 8 shots a second make 24 and 10 make 30, give or take one. The count is
        // what the magazine has lost, so it holds only while no reload comes in between.
        EXPECT_NEAR(magazine - hero->Weapon()->CurrentAmmo(), 3 * shotsASecond, 1) << id;
    }
}

TEST_F(GunTest, ThePelletsOfAShotFanOut) {
    Add({0, 0, 4.8f});
    Take("Weapon_Shotgun_001");
    std::vector<PlayerBulletBehavior*> pellets;
    // Assigns while it asks, so the wait ends in the first frame with pellets and the list holds
    // them before they have hit anything.
    ASSERT_TRUE(PassTimeUntil([&] { return !(pellets = Scenes::FindAll<PlayerBulletBehavior>()).empty(); }, 5));
    // A set drops what is equal, so it is as large as the list only if no two pellets have the
    // same sideways direction.
    std::set<float> ways;
    for (const PlayerBulletBehavior* pellet : pellets) ways.insert(pellet->Object().Forward().x);
    EXPECT_GT(pellets.size(), 1u);
    EXPECT_EQ(ways.size(), pellets.size()) << "some fly side by side";
}

TEST_F(GunTest, AMagazineIsEmptiedAndFilledAgain) {
    Add({0, 0, 3});
    Take("Weapon_Pistol_001");
    int shots = 0, previous = 12;
    auto isReloading = [&] {
        // From 12 to 11 adds one shot. When the magazine is filled again the difference is
        // negative, and max makes it 0.
        shots += std::max(previous - hero->Weapon()->CurrentAmmo(), 0);
        previous = hero->Weapon()->CurrentAmmo();
        return hero->Weapon()->IsReloading();
    };
    PassTimeUntil(isReloading, 10);
    EXPECT_EQ(shots, 12);
    PassTime(1);
    // A second into the reload nothing has been filled in yet.
    EXPECT_EQ(hero->Weapon()->CurrentAmmo(), 0);
    // The reload has to finish even when attacking is forbidden.
    hero->SetAttackingAllowed(false);
    PassTime(0.5);
    EXPECT_EQ(hero->Weapon()->CurrentAmmo(), 12);
    hero->Weapon()->ForceManualReload();
    EXPECT_FALSE(hero->Weapon()->IsReloading()) << "it is full";
}

// What every weapon does in a second to one who stands there, to three, and to one who runs about, for
// tests/balance/guns.py.
using GunTable = GunTest;
// The alias gives this test a suite name of its own, so a filter can run it alone or leave it out.
TEST_F(GunTable, Take) {
    constexpr float Seconds = 120, Speed = 3, Way = 2.5f;
    const auto frame = static_cast<float>(FrameSeconds);
    // The path is relative and the stream doesn't create folders, so build has to exist where the
    // test is started.
    std::ofstream out("build/guns.txt");
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons()) {
        out << weapon->ID();
        // 0 stands for the single enemy that runs about.
        for (int count : {1, 3, 0}) {
            std::vector<Scarecrow*> enemies{&Add({0, 0, 4})};
            if (count == 3) enemies.insert(enemies.end(), {&Add({-1.5f, 0, 4.6f}), &Add({1.4f, 0, 5})});
            Take(weapon->ID().c_str());
            // While the measured weapon is in his hand, this stays one firing interval ahead, 2
            // seconds at a rate of 0.5. Once another gun has replaced it, the hero is silent until
            // then and takes the weapon up again, so the other gun adds no damage.
            float nextThrow = 0;
            for (float time = 0; time < Seconds; time += frame) {
                // Runs to and fro between 2.5 and -2.5 at an even speed. At time 0 it is |0 - 5| -
                // 2.5 = 2.5, after 5/3 seconds |5 - 5| - 2.5 = -2.5, and after 10/3 seconds it is
                // back at 2.5.
                float x = std::abs(std::fmod(time * Speed, 4 * Way) - 2 * Way) - Way;
                if (count == 0) enemies[0]->Object().SetPosition({x, 0, 4});
                Application::RunFrame(frame);
                // The pocket holds one melon at a time. The gun that comes after it is silent here.
                if (hero->Weapon()->WeaponDataRef() == weapon)
                    nextThrow = time + 1 / weapon->GetCurrentUpgrade()->FireRate();
                else if (time < nextThrow) hero->SetAttackingAllowed(false);
                else Take(weapon->ID().c_str());
            }
            float sum = 0;
            for (const Scarecrow* enemy : enemies) sum += enemy->sum;
            // Damage a second for all enemies together: 3600 in 120 seconds gives 30.
            out << ' ' << sum / Seconds;
            Clear();
        }
        // Also flushes, so the finished weapons are in the file if the long run is broken off.
        out << std::endl;
    }
}

}
