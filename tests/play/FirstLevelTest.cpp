#include "game/character/CharacterBehaviour.h"
#include "game/level/LevelController.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

TEST(FirstLevel, HeroWalks) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-play";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder);
    ASSERT_TRUE(player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 5));
    player.Wait(1);
    player.Picture("level-1-1");
    Engine::Vector3 start = CharacterBehaviour::Transform()->Position();
    player.Steer({0, 1});
    player.Wait(1.5f);
    player.Picture("level-1-1-running");
    player.Steer({});
    player.Wait(0.5f);
    player.Picture("level-1-1-standing");
    EXPECT_GT(CharacterBehaviour::Transform()->Position().z, start.z + 2);
}

}
