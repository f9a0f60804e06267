/*
 * Plays the campaign's rooms one by one and finds the enemies who never manage to attack a hero
 * who stands still. The fixture arms him and forbids him to shoot. FindIdlers then loads one room
 * through the indices in the save, wakes everybody and lets time pass until each enemy has been
 * seen fighting or the time is up. It returns names with positions, so an empty list is a pass.
 */
#include <gmock/gmock.h>

#include <set>

#include "engine/navigation/Navigation.h"
#include "engine/scene/Resources.h"
#include "game/rules/weapons/WeaponDatabase.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/game/HeroInLevels.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The rooms of the campaign with everybody in them, and a hero who only stands there.
class RoomFightTest : public testing::TestWithParam<int>, protected HeroInLevels {
public:
    static constexpr int Worlds = 6;

protected:
    RoomFightTest() {
        SceneObject::Create("Weapons").AddComponent<WeaponsController>().Init(
            Resources::Load<WeaponDatabase>("Weapon Database"));
        WeaponData* pistol = WeaponsController::GetWeapon("Weapon_Pistol_001");
        hero->SetGun(pistol, pistol->GetCurrentUpgrade());
        hero->AllowImmediateAttacking();  // or he would shoot back at the first hit
        hero->SetAttackingAllowed(false);
    }

    // Who has not attacked him there after a while, or only from where no gun can hit back. Beaten ones don't count.
    std::vector<std::string> FindIdlers(int world, int level, int room, float ahead) {
        // Loading takes no arguments: the room is chosen by what stands in the save, so the
        // indices go first.
        LevelSave& save = LevelSave::Get();
        save.WorldIndex = world;
        save.LevelIndex = level;
        save.TestRoomIndex = room;
        LevelController::LoadCurrentLevel();
        LevelController::ActivateLevel();
        hero->SetInvulnerable(true);
        Vector3 place = hero->Position() + Vector3::Forward * ahead;
        // The spot ahead may lie inside scenery, so he is put on the nearest walkable point within
        // 3 m, or on the spot itself if there is none.
        hero->SetPosition(Navigation::NearestPoint(place, 3).value_or(place));
        std::set<BaseEnemyBehavior*> idlers;
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) {
            enemy->StartChasing();
            idlers.insert(enemy);
        }
        auto isInFight = [this](BaseEnemyBehavior* enemy) {
            bool throwsOverCover = enemy->EnemyType() == EnemyType::Grenader;
            return enemy->IsDead() || (enemy->IsAttacking() && (throwsOverCover || hero->CanHit(*enemy)));
        };
        auto hasEverybodyAttacked = [&] {
            // Whoever was seen fighting once is struck off for good, so they need not all attack
            // at the same moment.
            std::erase_if(idlers, isInFight);
            return idlers.empty();
        };
        PassTimeUntil(hasEverybodyAttacked, 25);
        std::vector<std::string> names;
        for (BaseEnemyBehavior* enemy : idlers)
            names.push_back(
                fmt::format("{} at {:.1f} {:.1f}", enemy->Object().Name(), enemy->Position().x, enemy->Position().z));
        // The names are made before this, because the pointers in idlers lead to enemies of the
        // level.
        LevelController::UnloadLevel();
        return names;
    }
};

TEST_P(RoomFightTest, EverybodyGetsAtTheHero) {
    // The instances are made for a fixed number of worlds, so a world added to the database fails
    // here instead of going untested.
    ASSERT_EQ(LevelController::LevelsDatabase()->Worlds().size(), Worlds);
    int world = GetParam();
    for (int level = 0; level < LevelController::MainCampaignLevelsPerCycle; ++level) {
        auto rooms = LevelController::LevelsDatabase()->GetLevel(world, level)->Rooms().size();
        for (int room = 0; room < static_cast<int>(rooms); ++room)
            for (float ahead : {0.0f, 6.0f})
                EXPECT_THAT(FindIdlers(world, level, room, ahead), testing::IsEmpty())
                    << world + 1 << "-" << level + 1 << ", room " << room + 1 << ", " << ahead << " m ahead";
    }
}
// Range leaves out its end, which gives worlds 0 to 5.
INSTANTIATE_TEST_SUITE_P(World, RoomFightTest, testing::Range(0, RoomFightTest::Worlds));

}

}
