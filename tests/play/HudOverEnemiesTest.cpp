#include "engine/ui/CanvasGroup.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// Enemies and bosses come from the far end of the room, which is where title and boss bar are.
class HudOverEnemies : public testing::TestWithParam<std::pair<int, const char*>> {
protected:
    static float AlphaOf(const char* name) {
        return UIController::GetPage<UIGame>()->Object().FindChild(name)->GetComponent<CanvasGroup>()->Alpha();
    }
};

TEST_P(HudOverEnemies, CanBeSeenThrough) {
    auto [level, part] = GetParam();
    std::filesystem::remove_all(TestData("hud"));
    GamePlayer player(TestData("hud"));
    ASSERT_TRUE(player.WaitForLobby());
    LevelSave::Get().LevelIndex = level;
    ASSERT_TRUE(player.StartLevel());
    CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
    hero.SetInvulnerable(true);
    hero.SetAttackingAllowed(false);
    player.Wait(8);  // until a boss has dropped in
    player.Picture(std::string("hud-") + std::to_string(level));
    auto put = [&](float ahead) {
        for (int frame = 0; frame < 30; ++frame) {
            for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies())
                enemy->Object().SetPosition(hero.Position() + Vector3::Forward * ahead);
            player.Wait(0.02f);
        }
        player.Picture(std::string("hud-") + std::to_string(level) + "-" + std::to_string(static_cast<int>(ahead)));
    };
    put(12.5f);
    EXPECT_LT(AlphaOf(part), 0.5f);
    put(6);
    EXPECT_EQ(AlphaOf(part), 1);
}

INSTANTIATE_TEST_SUITE_P(Parts, HudOverEnemies,
                         testing::Values(std::pair(1, "Top/Progress Text"), std::pair(5, "Top/BossHaemal/Bar")));

}
