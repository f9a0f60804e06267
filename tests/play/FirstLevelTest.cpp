/*
 * Plays the way from the login into the first level and its first fight, through the controls a
 * player has. Each test empties a temporary folder of its own before it builds the player, because
 * building it starts the game on that data. Waiting, steering and pressing all run frames of the
 * game, and the checks read the state of its controllers in between.
 */
#include "engine/scene/TemplateReader.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/login/UILogin.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

TEST(FirstLevel, StartsWithoutThePlatform) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-login";
    std::filesystem::remove_all(folder);
    PlatformStandIn::behaviour.answersLogin = false;
    GamePlayer player(folder, 1080, 1920);
    player.Wait(1);
    player.Picture("login");
    // The login has to give way within 40 s although no answer comes.
    EXPECT_TRUE(player.WaitUntil([] { return !UIController::IsDisplayed<UILogin>(); }, 40));
    PlatformStandIn::behaviour = {};
}

TEST(FirstLevel, TheMenuMayFollowTheLoginWithoutANewScene) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-one-scene";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder);
    ASSERT_TRUE(player.WaitUntil([] { return UIController::IsDisplayed<UILogin>(); }, 5));
    auto* login = UIController::GetPage<UILogin>();
    TemplateReader test("test");
    // Overwrites one field of the living page as if its template had said so. This has to happen
    // while the login is still displayed, before its success reads the field.
    ReadFields(login, FieldsOf<UILogin>(), XmlElement::Read(R"(<L reloadSceneOnSuccess="false"/>)", "test"), test);
    ASSERT_TRUE(player.StartLevel());
    // Compares addresses: a reloaded scene would have built another page.
    EXPECT_EQ(UIController::GetPage<UILogin>(), login) << "it is the same scene";
    EXPECT_TRUE(CharacterBehaviour::GetBehaviour()->Weapon());
    EXPECT_GE(WeaponsController::GetSelectableWeaponIndexForHudSlot(0), 0);
}

TEST(FirstLevel, HeroWalks) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-play";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder);
    ASSERT_TRUE(player.StartLevel());
    player.Wait(1);
    player.Picture("level-1-1");
    Vector3 start = CharacterBehaviour::Transform()->Position();
    player.Steer({0, 1});
    player.Wait(1.5f);
    player.Picture("level-1-1-running");
    player.Steer({});
    player.Wait(0.5f);
    player.Picture("level-1-1-standing");
    // Pushing the stick up moves the hero along z; 1.5 s must bring him more than 2 units forward.
    EXPECT_GT(CharacterBehaviour::Transform()->Position().z, start.z + 2);
}

// Beginners stop as soon as the gun can reach him.
TEST(FirstLevel, TheFirstEnemyStaysWithinReach) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-rim";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder, 1080, 1920);
    ASSERT_TRUE(player.StartLevel());
    player.Steer({0, 1});
    ASSERT_TRUE(player.WaitUntil([] { return CharacterBehaviour::GetClosestEnemy() != nullptr; }, 5));
    player.Steer({});
    // Measures the longest stretch in which enemies live but none counts as closest to the hero.
    // Any moment with a closest enemy sets the count back to zero.
    float idle = 0, longestIdle = 0;
    // At most 100 moments of 0.1 s, so the fight has 10 s. Every eighth moment is pictured, which
    // numbers them 0, 1, 2 and so on.
    for (int moment = 0; !ActiveRoom::GetAliveEnemies().empty() && moment < 100; ++moment) {
        player.Wait(0.1f);
        if (moment % 8 == 0) player.Picture("first-fight-" + std::to_string(moment / 8));
        idle = CharacterBehaviour::GetClosestEnemy() ? 0 : idle + 0.1f;
        longestIdle = std::max(longestIdle, idle);
    }
    EXPECT_TRUE(ActiveRoom::GetAliveEnemies().empty());
    EXPECT_LT(longestIdle, 1);
}

}
