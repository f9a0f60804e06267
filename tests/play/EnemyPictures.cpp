/*
 * Renders series of pictures that show how enemies look and move, for a person to leaf through.
 * The fixture builds the camera, the level and a hero who cannot be hurt; the test then walks
 * through the enemy database and hands each wanted kind to a routine that empties the room, spawns
 * one enemy and drives it through four phases. Time passes only as frames are run by hand, so the
 * spacing of the pictures does not depend on the speed of the machine.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Rendering.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "tests/game/HeroInLevels.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Every enemy in the first room, from the game's camera and in slow motion: how he notices the hero, attacks, is hit
// and dies. build/pictures/enemies; ENEMIES=Pistol shows only those with that in the name of their template.
class EnemyPictures : public testing::Test, protected HeroInLevels {
protected:
    EnemyPictures() : HeroInLevels(Display::Pictures, 400) {
        Clone(*Resources::LoadTemplate("Cameras"));
        Scenes::FindFirst<CameraController>()->Initialise();
        camera = CameraController::GetCamera(CameraType::Gameplay);
        camera->SetFollowOffset({0, 16.5f, -5.6f});
        camera->SetFov(24);
        camera->SetTarget(&hero->Object());
        LevelController::LoadCurrentLevel();
        LevelController::ActivateLevel();
        hero->SetInvulnerable(true);
    }

    // Runs the game in steps of 0.01 s until the interval is over, then saves one picture; 24
    // pictures at 0.15 s cover about 3.6 s of game time. The two-digit number keeps the files in
    // order.
    void Take(const std::string& name, int count, float interval) {
        constexpr float Frame = 0.01f;
        for (int i = 0; i < count; ++i) {
            for (float time = 0; time < interval; time += Frame) Application::RunFrame(Frame);
            EXPECT_TRUE(Rendering::SavePicture(fmt::format("build/pictures/enemies/{}_{:02}.png", name, i)));
        }
    }

    void Show(const EnemyData& kind, bool isElite) {
        std::string name = kind.Template()->Name() + (isElite ? " elite" : "");
        ActiveRoom::ClearEnemies();
        // Hero and enemy start from the same places for every kind, about 4.7 units apart, so the
        // series can be compared. The hero may not attack, which leaves the damage to the calls
        // below.
        hero->SetPosition({0, 0, 5});
        hero->SetAttackingAllowed(false);
        EnemyEntityData entity;
        entity.Position = {1.2f, 0, 9.5f};
        entity.Rotation = Quaternion::Euler({0, 120, 0});
        entity.IsElite = isElite;
        Ref<BaseEnemyBehavior> enemy = ActiveRoom::SpawnEnemy(&kind, entity, true);
        Take(name + " 1 meets", 24, 0.15f);
        // Waits at most 300 frames, or 3 s, for an attack to begin. An enemy that has not attacked
        // by then is pictured all the same.
        for (int i = 0; i < 300 && !enemy->IsAttacking(); ++i) Application::RunFrame(0.01);
        Take(name + " 2 attacks", 18, 0.05f);
        // Half of the present health shows a hit before the million below ends the fight.
        enemy->TakeDamage(enemy->CurrentHealth() / 2, hero->Position(), Vector3::Forward);
        Take(name + " 3 is hit", 6, 0.04f);
        enemy->TakeDamage(1e6f, hero->Position(), Vector3::Forward, false, true);
        // A boss gets 56 pictures, about 2.8 s, where others get 24, about 1.2 s.
        Take(name + " 4 dies", enemy->Tier() == EnemyTier::Boss ? 56 : 24, 0.05f);
    }

    VirtualCamera* camera = nullptr;
};

}

TEST_F(EnemyPictures, Take) {
    const char* wanted = std::getenv("ENEMIES");
    int shown = 0;
    // Kinds without a template are passed over before their name is asked for. The match is
    // case-sensitive and may lie anywhere in the name.
    for (const EnemyData& kind : EnemyController::Database()->Enemies())
        if (kind.Template() && (!wanted || kind.Template()->Name().find(wanted) != std::string::npos)) {
            Show(kind, false);
            if (std::getenv("ELITES")) Show(kind, true);
            ++shown;
        }
    // Without this a misspelt ENEMIES would match nothing and still pass.
    EXPECT_GT(shown, 0) << "nobody is called so";
}

}
