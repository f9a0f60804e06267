/*
 * Equips the hero with one weapon after another in a running engine and saves numbered pictures to
 * be judged by eye. The fixture starts the engine, clones the room and the cameras, sets the hero
 * under the gameplay camera and stops the engine when it is destroyed. Game time passes only when
 * frames are run by hand, so each picture shows a chosen moment. Dummies serve as targets, and
 * their hit count tells when a shot has landed.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/render/Rendering.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "game/world/weapons/bullets/EnemyBulletBehavior.h"
#include "game/world/weapons/bullets/EnemyProjectilePoolService.h"
#include "game/world/weapons/bullets/GrenadeBehavior.h"
#include "tests/game/ContentEngine.h"
#include "tests/game/Maple.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Stands there and is shot at.
class Dummy : public BaseEnemyBehavior {
public:
    Dummy() { isDead = false; }
    // Damage is counted and nothing more, so a strong weapon can't remove the target before the
    // last picture, and Show can wait on the count.
    void TakeDamage(float, Vector3, Vector3, bool, bool, std::optional<std::int64_t>) override { ++hits; }
    int hits = 0;
    BOOST_DESCRIBE_CLASS(Dummy, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(Dummy)

// Maple with every weapon, in slow motion: build/pictures/weapons. WEAPONS=Pistol shows only those with that in their
// id, HELD=1 how they are held.
class WeaponPictures : public testing::Test {
protected:
    WeaponPictures() {
        LogCapture thereIsNoScene;
        StartContentEngine(Display::Pictures, 480);
        Clone(*Resources::LoadTemplate("room:scenery:W1_L1_R1"));
        Clone(*Resources::LoadTemplate("Cameras"));
        Scenes::FindFirst<CameraController>()->Initialise();

        hero = &AddMaple();
        thumb = &SteerByThumb(*hero);
        hero->SetPosition({-0.4f, 0, 4});
        hero->Activate();
        VirtualCamera& camera = *CameraController::GetCamera(CameraType::Gameplay);
        camera.SetFollowOffset({0.8f, 16.5f, -7.8f});
        camera.SetFov(17);
        camera.SetTarget(&hero->Object());
        WeaponsController::EnsureWeaponsInitialized();
    }
    ~WeaponPictures() override { Application::Stop(); }

    static Dummy& AddDummy(Vector3 place, const char* figure) {
        // Read once, on the first call, then cloned for each dummy. Centre 0.8 and height 1.6 let
        // the capsule reach from the ground up to 1.6.
        static const std::unique_ptr<SceneObject> original = TemplateReader("dummy").Read(XmlElement::Read(
            R"(<Object name="Dummy" layer="Untouched"><Dummy/>
                   <Object name="Hit" layer="Enemy"><CapsuleCollider isTrigger="true" center="0 0.8 0" radius="0.45" height="1.6"/></Object>
               </Object>)",
            "dummy"));
        SceneObject& dummy = Clone(*original, place, Quaternion::Euler({0, 200, 0}));
        Clone(*Resources::LoadTemplate(std::string("model:figures/") + figure), &dummy);
        return *dummy.GetComponent<Dummy>();
    }

    // Runs whole frames, so it can overshoot: 0.4 seconds in steps of 0.03 take 14 frames, or 0.42
    // seconds. The step must be above zero or the loop never ends.
    void Run(float seconds, float frame = 0.01f) {
        for (float time = 0; time < seconds; time += frame) Application::RunFrame(frame);
    }

    // Carried, running, the shot, its flight, the hit.
    void Show(WeaponData& weapon) {
        const std::string path = "build/pictures/weapons/" + weapon.ID();
        hero->OnCloseEnemyChanged(nullptr);
        hero->SetGun(&weapon, weapon.GetCurrentUpgrade());
        // A failed assertion leaves only this method; Take still goes on to the next weapon.
        ASSERT_TRUE(hero->Weapon()) << weapon.ID();
        Run(0.4f);
        EXPECT_TRUE(Rendering::SavePicture(path + "_0.png"));

        Dummy& front = AddDummy({1.6f, 0, 6.6f}, "bat");
        hero->OnCloseEnemyChanged(&front);
        // Fire is held back for 0.3 seconds with the enemy already set. The ammo is then read
        // before another frame runs, so the loop below stops at the first round spent. It gives up
        // after 300 frames, about 3 seconds, and the pictures are taken all the same.
        hero->SetAttackingAllowed(false);
        Run(0.3f);
        hero->SetAttackingAllowed(true);
        int ammo = hero->Weapon()->CurrentAmmo();
        for (int i = 0; i < 300 && hero->Weapon()->CurrentAmmo() == ammo; ++i) Application::RunFrame(0.01);
        for (int picture = 1; picture <= 5; ++picture) {
            EXPECT_TRUE(Rendering::SavePicture(path + "_" + std::to_string(picture) + ".png"));
            Run(0.03f);
        }
        // A fast shot may have hit during the five pictures; then the count is no longer zero and
        // the wait is skipped.
        for (int i = 0; i < 300 && front.hits == 0; ++i) Application::RunFrame(0.01);
        Application::RunFrame(0.02);
        EXPECT_TRUE(Rendering::SavePicture(path + "_6.png"));
        Destroy(&front.Object());
        Run(0.1f);
    }

    // Walking, standing and aiming: up, right, down and left on the screen.
    void ShowHeld(WeaponData& weapon) {
        hero->SetGun(&weapon, weapon.GetCurrentUpgrade());
        ASSERT_TRUE(hero->Weapon()) << weapon.ID();
        hero->SetAttackingAllowed(false);
        int number = 0;
        // The camera is snapped to the hero after the walk, and a frame of only 0.001 seconds
        // follows, so he has hardly moved when the picture is saved. Each direction takes three
        // pictures, so right gets numbers 3 to 5 and the last is 11.
        auto take = [&](float seconds) {
            Run(seconds, 0.03f);
            CameraController::GetCamera(CameraType::Gameplay)->SnapToTarget();
            Application::RunFrame(0.001);
            EXPECT_TRUE(Rendering::SavePicture("build/pictures/weapons/held/" + weapon.ID() + "_" +
                                               std::to_string(number++) + ".png"));
        };
        for (Vector3 way : {Vector3::Forward, Vector3::Right, Vector3::Back, Vector3::Left}) {
            thumb->input = way;
            take(0.4f);
            thumb->input = Vector3::Zero;
            take(0.4f);
            Dummy& target = AddDummy(hero->Position() + way * 4, "bat");
            hero->OnCloseEnemyChanged(&target);
            take(0.5f);
            hero->OnCloseEnemyChanged(nullptr);
            Destroy(&target.Object());
        }
    }

    CharacterBehaviour* hero = nullptr;
    Thumb* thumb = nullptr;
};

}

TEST_F(WeaponPictures, WhatTheGrumblesFire) {
    // T appears only in the return type and can't be deduced, so the calls below have to name it
    // through operator().
    auto spawn = []<class T>(const char* name, Vector3 place) {
        return EnemyProjectilePoolService::Spawn<T>(Resources::LoadTemplate(std::string("Bullets/") + name), place,
                                                    Quaternion::Euler({0, 180, 0}));
    };
    spawn.operator()<EnemyBulletBehavior>("Grumble Shot", {0.4f, 0.7f, 8})->Init(10, 8, 30);
    spawn.operator()<EnemyBulletBehavior>("Owl Shot", {1.6f, 0.7f, 8})->Init(10, 8, 30);
    spawn.operator()<GrenadeBehavior>("Grumble Grenade", {3, 1, 7})->Throw({3, 1, 7}, {1, 0, 4}, 10);
    // The pictures fall at about 0.25, 0.45 and so on up to 1.45 seconds after the spawn.
    for (int picture = 0; picture < 7; ++picture) {
        Run(picture == 0 ? 0.25f : 0.2f);
        EXPECT_TRUE(
            Rendering::SavePicture("build/pictures/weapons/Weapon_Grumbles_" + std::to_string(picture) + ".png"));
    }
}

TEST_F(WeaponPictures, Take) {
    const char* wanted = std::getenv("WEAPONS");
    int shown = 0;
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons()) {
        if (wanted && weapon->ID().find(wanted) == std::string::npos) continue;
        if (std::getenv("HELD")) ShowHeld(*weapon);
        else Show(*weapon);
        ++shown;
    }
    // Without this a misspelt WEAPONS would pass and leave no pictures.
    EXPECT_GT(shown, 0) << "no weapon is called so";
}

}
