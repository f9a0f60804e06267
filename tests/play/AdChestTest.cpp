#include "engine/input/InputDevices.h"
#include "engine/render/Camera.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// The button of a chest stands in the room, below all pages.
TEST(AdChest, OpensForWhoeverPressesItsButtonAndNothingElse) {
    std::filesystem::remove_all(TestData("ad-chest"));
    GamePlayer player(TestData("ad-chest"), 1080, 1920);
    ASSERT_TRUE(player.WaitForLobby());
    LevelSave::Get().LevelIndex = 4;
    ASSERT_TRUE(player.StartLevel());
    auto clearRoom = [&] {
        player.Wait(1.5f);
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) enemy->TakeDamage(1e6f, {}, {});
    };
    clearRoom();
    LevelController::OnPlayerExitLevel();
    clearRoom();  // the second one has the chest
    const AbstractChestBehavior* chest = nullptr;
    for (const Ref<AbstractChestBehavior>& each : ActiveRoom::Chests())
        if (each->Object().FindChild("Ad")) chest = each.Get();
    ASSERT_TRUE(chest);
    CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
    const SceneObject& face = *chest->Object().FindChild("Ad/Button/Face");
    Vector3 beside = chest->Object().Position() + Vector3{-1, 0, -1};
    hero.SetPosition(beside);
    EXPECT_TRUE(player.WaitUntil([&] { return face.IsActive(); }, 2));
    EXPECT_LT(face.LocalScale().x, 0.5f) << "it springs open";
    player.Wait(0.5f);
    player.Picture("ad-chest");
    hero.SetPosition(beside + Vector3{0, 0, -4});
    player.Wait(0.5f);
    EXPECT_FALSE(face.IsActive());
    hero.SetPosition(beside);
    player.Wait(2);

    auto press = [&] {
        Vector3 place = Camera::Main()->WorldToViewport(chest->Object().FindChild("Ad")->Position());
        Vector2 point{place.x * 1080, place.y * 1920};
        Vector3 start = hero.Position();
        InputDevices::Touch(7, point);
        player.Wait(0.1f);
        InputDevices::MoveTouch(7, point + Vector2{-200, 0});
        player.Wait(0.3f);
        InputDevices::Lift(7);
        player.Wait(7);  // as long as an ad
        EXPECT_LT(Distance(hero.Position(), start), 0.01f) << "what begins there doesn't steer";
        return chest->IsOpened();
    };
    ASSERT_TRUE(player.Tap("PauseBtn"));
    player.Wait(0.5f);
    EXPECT_FALSE(press());
    ASSERT_TRUE(player.Tap("Return")) << "the button of the settings lies over that of the chest";
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("RecoverBtn"));
    player.Wait(0.5f);
    EXPECT_TRUE(press());
}

}
