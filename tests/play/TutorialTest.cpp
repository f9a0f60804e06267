#include "engine/scene/Scenes.h"
#include "game/character/CharacterBehaviour.h"
#include "game/enemies/BaseEnemyBehavior.h"
#include "game/framework/SaveController.h"
#include "game/level/ActiveRoom.h"
#include "game/level/LevelController.h"
#include "game/onboarding/TutorialBaseSave.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

namespace {

bool IsShown(std::string_view name) { return Engine::Scenes::Find(name); }

}

// As a new player would: to the first enemy, let go of the stick, out through the gate.
TEST(Tutorial, TeachesToShootAndToLeave) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-tutorial";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder, 1080, 1920);
    ASSERT_TRUE(player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 5));
    player.Wait(1);
    player.Picture("tutorial-1-start");
    EXPECT_TRUE(IsShown("Line Arrow"));
    EXPECT_TRUE(IsShown("Tutorial Label"));
    EXPECT_FALSE(IsShown("PauseBtn"));

    player.Steer({0, 1});
    EXPECT_TRUE(player.WaitUntil([] { return IsShown("Dialog Box"); }, 5));
    player.Wait(0.5f);
    player.Steer({});
    player.Picture("tutorial-2-bubble");
    EXPECT_TRUE(player.WaitUntil([] { return ActiveRoom::AreAllEnemiesDead(); }, 20));
    player.Wait(1.5f);
    player.Picture("tutorial-3-gate");
    EXPECT_FALSE(IsShown("Dialog Box"));
    EXPECT_FALSE(IsShown("Tutorial Label"));

    player.Steer({0, 1});
    EXPECT_TRUE(player.WaitUntil([] { return LevelController::CurrentRoomIndex() == 1; }, 10));
    player.Steer({});
    player.Wait(1.5f);
    player.Picture("tutorial-4-next-room");
    EXPECT_FALSE(IsShown("Line Arrow"));
    EXPECT_TRUE(IsShown("PauseBtn"));
    EXPECT_TRUE(SaveController::GetSaveObject<TutorialBaseSave>("TUTORIAL:FirstLevel").isFinished);
}

}
