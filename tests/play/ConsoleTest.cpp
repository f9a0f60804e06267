#include "engine/input/InputDevices.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/TextField.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/console/UIGM.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

constexpr int Pistol = 20010101;

class Console : public testing::Test {
protected:
    Console() {
        std::filesystem::remove_all(TestData("console"));
        player.emplace(TestData("console"), 1080, 1920);
        EXPECT_TRUE(player->WaitForLobby());
        InputDevices::Press(Key::P);
        player->Wait(0.2f);
        InputDevices::Release(Key::P);
        EXPECT_TRUE(UIController::IsDisplayed<UIGM>());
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
    InventoryFlowModel& model = InventoryFlowRuntime::Model();
    model.UpdateItem(CurrencyController::CoinItemId, -CurrencyController::Get(CurrencyType::Coins));
    int before = model.GetTotalItemCount(Pistol);
    auto expect = [&](int coins, int pistols) { return fmt::format("{} coins, {} pistols", coins, before + pistols); };
    struct Line {
        const char* text;
        int coins, pistols;  // afterwards
    };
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
    auto levels = model.GetItemDatas(ItemTableType::Weapon, BigType::Weapon, 1);
    EXPECT_EQ(std::ranges::count_if(
                  levels, [](ItemData* item) { return item->Attributes.TryGetInt(AttrKeys::InitLevel) == 7; }),
              1);
    player->Picture("page-console");
    EXPECT_TRUE(player->Tap("CloseButton"));
    EXPECT_FALSE(UIController::IsDisplayed<UIGM>());
}

TEST_F(Console, MovesTheCampaign) {
    auto& save = LevelSave::Get();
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
