/*
 * Opens the console page with the P key, enters lines and checks what they do to the inventory and
 * the campaign save. Run sets the text of the field directly and taps MakeBtn, while Hold sends
 * key presses, which is what the test of the paused fight needs. Expected values are totals after
 * each line, so the lines of a table depend on their order.
 */
#include "engine/core/Time.h"
#include "engine/input/InputDevices.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/TextField.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/console/UIGM.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"

namespace Tolvane {

using namespace Engine;

constexpr int Pistol = 20010101;

class Console : public testing::Test {
protected:
    Console() {
        std::filesystem::remove_all(TestData("console"));
        player.emplace(TestData("console"), 1080, 1920);
        EXPECT_TRUE(player->WaitForLobby());
    }
    void Open() {
        Hold(Key::P);
        EXPECT_TRUE(UIController::IsDisplayed<UIGM>());
    }
    // The key stays down for 0.2 seconds so that frames see it pressed, and the short wait after
    // the release lets the game notice that too.
    void Hold(Key key) {
        InputDevices::Press(key);
        player->Wait(0.2f);
        InputDevices::Release(key);
        player->Wait(0.02f);
    }
    void Run(const std::string& line) {
        Scenes::Find("InputField")->GetComponent<TextField>()->SetText(line);
        EXPECT_TRUE(player->Tap("MakeBtn")) << line;
    }
    static std::string Owned() {
        const InventoryFlowModel& model = InventoryFlowRuntime::Model();
        return fmt::format("{} coins, {} pistols", CurrencyController::Get(CurrencyType::Coins),
                           model.GetTotalItemCount(Pistol));
    }
    std::optional<GamePlayer> player;
};

TEST_F(Console, GrantsItems) {
    Open();
    InventoryFlowModel& model = InventoryFlowRuntime::Model();
    // Takes away the coins that are there, so the amounts below count from 0; pistols already
    // owned are added to the expectation instead.
    model.UpdateItem(CurrencyController::CoinItemId, -CurrencyController::Get(CurrencyType::Coins));
    int before = model.GetTotalItemCount(Pistol);
    auto expect = [&](int coins, int pistols) { return fmt::format("{} coins, {} pistols", coins, before + pistols); };
    struct Line {
        const char* text;
        int coins, pistols;  // afterwards
    };
    // An entry is an id and an amount, and a third number gives the level. In "10000001 7 x 1" the
    // first pair still counts and takes the coins from 503 to 510. Large amounts are capped:
    // 2000000000 pistols add 100, and coins stop at 2147483647 instead of overflowing.
    for (const auto& [text, coins, pistols] : {
             Line{"10000001 500", 500, 0},
             {"  20010101 2\t10000001 3  20010101 1 ", 503, 3},
             {"20010101 1 7", 503, 4},
             {"20010101 1 0", 503, 4},
             {"a 5", 503, 4},
             {"10000001 0", 503, 4},
             {"10000001", 503, 4},
             {"10000001 1 10000001 1 5", 503, 4},
             {"10000001 7 x 1", 510, 4},
             {"20010101 2000000000", 510, 104},
             {"10000001 2147483647", 2147483647, 104},
         }) {
        Run(text);
        EXPECT_EQ(Owned(), expect(coins, pistols)) << text;
    }
    // Only the line "20010101 1 7" may have made a weapon of level 7, and just one.
    auto levels = model.GetItemDatas(ItemTableType::Weapon, BigType::Weapon, 1);
    EXPECT_EQ(std::ranges::count_if(
                  levels, [](ItemData* item) { return item->Attributes.TryGetInt(AttrKeys::InitLevel) == 7; }),
              1);
    player->Picture("page-console");
    EXPECT_TRUE(player->Tap("CloseButton"));
    EXPECT_FALSE(UIController::IsDisplayed<UIGM>());
}

// Many a player presses P to pause.
TEST_F(Console, HoldsTheFightAndKeepsWhatIsTyped) {
    Kit::Carry("Weapon_SMG_001", 1, 1);
    ASSERT_TRUE(player->StartLevel());
    player->Wait(1);
    // Game time is part of the text, so equal strings mean that time stood still as well as the
    // hero and his weapon.
    auto state = [] {
        Vector3 place = CharacterBehaviour::Transform()->Position();
        return fmt::format("{} {} {} {}", Time::Now(), place.x, place.z,
                           WeaponsController::GetCurrentGameplayWeaponIndex());
    };
    Open();
    std::string before = state();
    EXPECT_TRUE(player->Tap("InputField"));
    for (Key key : {Key::W, Key::Digit2, Key::Left}) Hold(key);
    EXPECT_EQ(state(), before);
    EXPECT_TRUE(player->Tap("CloseButton"));
    EXPECT_EQ(Time::Scale(), 1);
    Hold(Key::Digit2);
    Hold(Key::W);
    EXPECT_NE(state(), before);
}

TEST_F(Console, MovesTheCampaign) {
    Open();
    auto& save = LevelSave::Get();
    // The round is stored less one: "level 1 4 3" becomes 1-4 2. Lines with a missing round, a
    // round of 0 or a negative world must leave 2-3 0 as it was.
    auto place = [&] { return fmt::format("{}-{} {}", save.WorldIndex, save.LevelIndex, save.MainCampaignLoopCount); };
    for (auto [text, expected] : {std::pair{"level 1 4 3", "1-4 2"},
                                  {"LEVEL 2 3 1", "2-3 0"},
                                  {"level 1 1", "2-3 0"},
                                  {"level 1 1 0", "2-3 0"},
                                  {"level -1 1 1", "2-3 0"}}) {
        Run(text);
        EXPECT_EQ(place(), expected) << text;
    }
}

}
