/*
 * Drives the real game through a GamePlayer, stands enemies at chosen offsets from a hero who
 * neither dies nor shoots, and reads back how the HUD fades and where the camera puts them. The
 * flow is the same in each test: wipe the save folder, build the player, wait for the lobby,
 * choose a level in LevelSave, start it, and only then look for the boss or the page. Game state
 * is global, so the helpers take little more than a player or a name. Checks work on the alpha of
 * a CanvasGroup, the fill of the boss bar, or viewport coordinates.
 */
#include "engine/input/InputDevices.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/flow/GameFlowService.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/enemies/bosses/BossSniperStateMachine.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr const char* BossBarPath = "Top/BossHaemal/Bar";
// Left of the hero and back from him. The faded weapon and the weapon under a thumb are both
// checked with the boss on this spot, so the two results can be compared.
constexpr Vector3 BehindTheWeapons{-4.2f, 0, -8};  // from the hero, for a boss

// Each step is dereferenced unchecked: the page has to exist, the path has to lead somewhere, and
// the object there needs a CanvasGroup of its own.
float AlphaOf(const char* name) {
    return UIController::GetPage<UIGame>()->Object().FindChild(name)->GetComponent<CanvasGroup>()->Alpha();
}

// Null in a room without a boss. EnterRoom relies on that for common levels, while the boss tests
// dereference the result at once and so must start a level that has one.
BaseEnemyBehavior* FindBoss() {
    for (const Ref<BaseEnemyBehavior>& enemy : ActiveRoom::Enemies())
        if (enemy->Tier() == EnemyTier::Boss) return enemy.Get();
    return nullptr;
}

// The hero stands there and shoots nobody, six metres before a boss.
CharacterBehaviour& EnterRoom(GamePlayer& player, int level) {
    // EXPECT and not ASSERT, because GoogleTest's ASSERT macros return without a value and this
    // function has to return a reference.
    EXPECT_TRUE(player.WaitForLobby());
    // Counted from zero, and written before the start so that StartLevel finds the choice in the
    // save.
    LevelSave::Get().LevelIndex = level;
    EXPECT_TRUE(player.StartLevel());
    CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
    // He must outlive seconds of standing among enemies, and they must outlive him: a shot that
    // felled one would leave nothing to place.
    hero.SetInvulnerable(true);
    hero.SetAttackingAllowed(false);
    if (BaseEnemyBehavior* boss = FindBoss()) hero.SetPosition(boss->Position() - Vector3::Forward * 6);
    player.Wait(8);  // until he has dropped in
    return hero;
}

}

// Enemies and bosses come from the far end of the room, which is where title and boss bar are. Later they may stand
// behind the weapons.
struct PartOverEnemies {
    int level;
    const char* path;
    float faintest;   // the bar of a boss is read through the whole fight
    Vector3 covered;  // from the hero
};
class HudOverEnemies : public testing::TestWithParam<PartOverEnemies> {};

// Checks both directions of the fade: down to the faintest value, within 0.05, while enemies stand
// on the covered spot, and back to exactly 1 once they stand six ahead of the hero. A part that
// stays faded fails as surely as one that never fades.
TEST_P(HudOverEnemies, CanBeSeenThrough) {
    auto [level, part, faintest, covered] = GetParam();
    std::filesystem::remove_all(TestData("hud"));
    GamePlayer player(TestData("hud"));
    CharacterBehaviour& hero = EnterRoom(player, level);
    player.Picture(std::string("hud-") + std::to_string(level));
    auto put = [&](Vector3 place) {
        // 100 steps of 0.02 s are two seconds of play. The place is written again in every step
        // because the enemies go on moving by themselves between steps.
        for (int frame = 0; frame < 100; ++frame) {  // until the picture has followed
            for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies())
                enemy->Object().SetPosition(hero.Position() + place);
            player.Wait(0.02f);
        }
        // The cast cuts off the fraction: 12.5 gives "hud-1-12", and -8 gives "hud-5--8".
        player.Picture(std::string("hud-") + std::to_string(level) + "-" + std::to_string(static_cast<int>(place.z)));
    };
    put(covered);
    EXPECT_NEAR(AlphaOf(part), faintest, 0.05f);
    put({0, 0, 6});
    EXPECT_EQ(AlphaOf(part), 1);
}

INSTANTIATE_TEST_SUITE_P(Parts, HudOverEnemies,
                         testing::Values(PartOverEnemies{1, "Top/Progress Text", 0.35f, {0, 0, 12.5f}},
                                         PartOverEnemies{5, BossBarPath, 0.75f, {0, 0, 12.5f}},
                                         PartOverEnemies{5, "Weapon Bar/Weapon01/WeaponBG", 0.5f, BehindTheWeapons}));

// Two things in one boss fight. A weapon that is being touched stays nearly opaque, although a
// boss stands where it would otherwise fade to 0.5. And a HUD that is hidden and shown again fills
// the boss bar up to the health he has left, not to the top.
TEST(HudOverEnemiesUnderAThumb, StaysWholeAndABossReturnsWithWhatHeHasLeft) {
    std::filesystem::remove_all(TestData("hud"));
    GamePlayer player(TestData("hud"));
    CharacterBehaviour& hero = EnterRoom(player, 5);
    BaseEnemyBehavior& boss = *FindBoss();

    boss.Object().SetPosition(hero.Position() + BehindTheWeapons);
    constexpr std::int64_t Thumb = 1;
    InputDevices::Touch(Thumb, GamePlayer::PlaceOf("Weapon01"));
    // The touch lasts until Lift, so the alpha has to be read in between.
    player.Wait(0.4f);
    EXPECT_GT(AlphaOf("Weapon Bar/Weapon01/WeaponBG"), 0.85f);
    InputDevices::Lift(Thumb);

    // Taking 0.6 of the full health leaves the 0.4 that the fill is compared with below.
    boss.TakeDamage(boss.MaxHealth() * 0.6f, {}, Vector3::Forward);
    UIController::HidePage<UIGame>();
    player.Wait(1);
    UIController::ShowPage<UIGame>();
    const SceneObject& bar = *UIController::GetPage<UIGame>()->Object().FindChild(BossBarPath);
    const auto& fill = *bar.FindChild("Fill")->GetComponent<Image>();
    // The highest fill over 200 steps of 0.02 s, four seconds, is kept instead of the last one: a
    // bar that jumps to full and then sinks to 0.4 would end right but yield 1 here.
    float fullest = 0;
    for (int moment = 0; moment < 200; ++moment) {
        player.Wait(0.02f);
        fullest = std::max(fullest, fill.FillAmount());
    }
    EXPECT_NEAR(fullest, 0.4f, 0.01f);
}

// Beside the hero and behind him, too, where a phone's picture is narrow.
TEST(BossInThePicture, IsWholeWhereverHeFights) {
    // The boss is held right, left and behind for two seconds each, so that the camera can settle
    // before anything is measured.
    std::filesystem::remove_all(TestData("hud"));
    GamePlayer player(TestData("hud"));
    CharacterBehaviour& hero = EnterRoom(player, 5);
    BaseEnemyBehavior& boss = *FindBoss();
    for (Vector3 place : {Vector3{4.8f, 0, 0}, {-4.8f, 0, 0}, {0, 0, -5}}) {
        for (int frame = 0; frame < 100; ++frame) {
            boss.Object().SetPosition(hero.Position() + place);
            player.Wait(0.02f);
        }
        // Half a boss in world units, and the share of the picture's height at the bottom that the
        // weapons take.
        constexpr float HalfWidth = 1.5f, WeaponBar = 0.15f;
        // Viewport coordinates run from 0 to 1 across the picture, with y growing upwards.
        auto seen = [](Vector3 point) { return Camera::Main()->WorldToViewport(point); };
        EXPECT_GT(seen(boss.Position() - Vector3::Right * HalfWidth).x, 0) << place.x;
        EXPECT_LT(seen(boss.Position() + Vector3::Right * HalfWidth).x, 1) << place.x;
        EXPECT_GT(seen(boss.Position()).y, WeaponBar) << place.z;
        // The hero may lie between 0.2 and 0.8, so the camera can't buy a view of the boss by
        // losing him.
        EXPECT_NEAR(seen(hero.Position()).x, 0.5f, 0.3f);
    }
}

// EnterRoom isn't used here: it would move the hero up to the boss and wait eight seconds, while
// this test follows the fight from its first moments.
TEST(BossInThePicture, MadamLonglookShootsFromEachOfHerPlacesInTurn) {
    std::filesystem::remove_all(TestData("hud"));
    GamePlayer player(TestData("hud"));
    ASSERT_TRUE(player.WaitForLobby());
    for (int world : {1, 3, 5}) {
        LevelSave::Get().WorldIndex = world;
        LevelSave::Get().LevelIndex = 5;
        GameFlowService::StartGameFromMainMenu();
        ASSERT_TRUE(player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 5));
        CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
        hero.SetInvulnerable(true);
        hero.SetAttackingAllowed(false);
        const BaseEnemyBehavior& boss = *FindBoss();
        const auto& states = *boss.GetComponent<BossSniperStateMachine>();
        auto shoots = [&] { return states.CurrentState() == BossSniperStates::Shooting; };
        player.Wait(2.4f);
        EXPECT_EQ(states.CurrentState(), BossSniperStates::ChangingPosition) << "he has yet to see whom he meets";
        const std::vector<Vector3>& places = boss.PatrollingPoints();
        // Counting starts at 1 because the first shot comes from the second place. With four
        // places the indices are 1, 2, 3 and, by the remainder, 0.
        for (std::size_t shot = 1; shot <= places.size(); ++shot) {
            ASSERT_TRUE(player.WaitUntil(shoots, 12)) << world << ", " << shot;
            EXPECT_LT(Distance(boss.Position(), places[shot % places.size()]), 1.1f) << world << ", " << shot;
            Vector3 seen = Camera::Main()->WorldToViewport(boss.Position());
            EXPECT_TRUE(seen.x > 0.05f && seen.x < 0.95f && seen.y > 0.1f && seen.y < 0.9f)
                << world << ", " << shot << ": " << seen.x << ", " << seen.y;
            // Without waiting for the end of this shot, the next wait for shooting would succeed
            // at once on the same one and the count of places would slip.
            ASSERT_TRUE(player.WaitUntil([&] { return !shoots(); }, 5));
        }
        // Nor does she wait for ever for somebody who stands there, or before it.
        for (float before : {0.0f, 1.1f})
            for (std::size_t shot = 1; shot <= places.size(); ++shot) {
                Vector3 place = places[shot % places.size()];
                // With 0 he stands on the place itself, with 1.1 that far from it on the straight
                // line towards her, which is in her way.
                hero.SetPosition(place + (boss.Position() - place).Normalized() * before);
                EXPECT_TRUE(player.WaitUntil(shoots, 8)) << world << ", " << shot << ", " << before;
                ASSERT_TRUE(player.WaitUntil([&] { return !shoots(); }, 5));
            }
        // Ends this world's level before the next is started; hero, boss and states are fetched
        // anew in each round for that reason.
        LevelController::UnloadLevel();
    }
}

class BossEntrance : public testing::TestWithParam<PlayScreen> {};
INSTANTIATE_TEST_SUITE_P(Screens, BossEntrance, PlayScreens(), testing::PrintToStringParamName());

// All of them, and the first that is seen of each: his bar would fade if he stood behind it.
TEST_P(BossEntrance, IsSeenWholeBelowTheBar) {
    // Goes through every world in the database, walks the hero forward until the boss appears,
    // then samples the picture four times, half a second apart. The bar must stay above 0.9 and a
    // point three units above the boss must lie inside the picture, below its top twentieth.
    std::filesystem::remove_all(TestData("bosses"));
    GamePlayer player(TestData("bosses"), 1080, GetParam().height);
    GetParam().Apply();
    ASSERT_TRUE(player.WaitForLobby());
    const auto worlds = static_cast<int>(LevelController::LevelsDatabase()->Worlds().size());
    for (int world = 0; world < worlds; ++world) {
        LevelSave::Get().WorldIndex = world;
        // The last level of a cycle, counted from zero.
        LevelSave::Get().LevelIndex = LevelController::MainCampaignLevelsPerCycle - 1;
        GameFlowService::StartGameFromMainMenu();
        ASSERT_TRUE(player.WaitUntil([] { return LevelController::IsGameplayActive(); }, 5));
        CharacterBehaviour::GetBehaviour()->SetInvulnerable(true);
        CharacterBehaviour::GetBehaviour()->SetAttackingAllowed(false);
        player.Steer({0, 1});
        // The boss is already listed among the enemies before he appears, so he can be found first
        // and waited for afterwards.
        BaseEnemyBehavior* boss = FindBoss();
        ASSERT_TRUE(player.WaitUntil([boss] { return boss->HasAppeared(); }, 15));
        player.Steer({});
        for (int moment = 0; moment < 4; ++moment) {
            player.Wait(0.5f);
            player.Picture(fmt::format("boss-{}-{}-{}", world + 1, GetParam().name, moment));
            Vector3 head = Camera::Main()->WorldToViewport(boss->Position() + Vector3::Up * 3);
            EXPECT_GT(AlphaOf(BossBarPath), 0.9f) << "world " << world + 1 << ", moment " << moment;
            EXPECT_TRUE(head.x > 0.1f && head.x < 0.9f && head.y < 0.95f) << "world " << world + 1;
        }
        // Leaves the bar time to finish filling before it is compared with the exact share of
        // health.
        player.Wait(2);
        const SceneObject& bar = *UIController::GetPage<UIGame>()->Object().FindChild(BossBarPath);
        EXPECT_FLOAT_EQ(bar.FindChild("Fill")->GetComponent<Image>()->FillAmount(),
                        boss->CurrentHealth() / boss->MaxHealth());
        LevelController::UnloadLevel();
    }
}

}
