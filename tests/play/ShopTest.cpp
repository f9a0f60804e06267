#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScrollView.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// The shop as a player finds it, to be laid beside its design: build/pictures/play/shop-*.png.
TEST(ShopPictures, Take) {
    struct {
        const char* language;
        int height;
    } screens[] = {{"en", 1920}, {"cn", 2400}};
    for (const auto& [language, height] : screens) {
        std::filesystem::remove_all(TestData("shop-pictures"));
        GamePlayer player(TestData("shop-pictures"), 1080, height);
        LanguageTable::SetCurrentLanguageColumnName(language);
        ASSERT_TRUE(player.WaitForLobby());
        CurrencyController::Add(CurrencyType::Coins, 12480);
        CurrencyController::Add(CurrencyType::Diamonds, 1260);
        player.Picture(std::string("shop-lobby-") + language);
        EXPECT_TRUE(player.Tap("BottomPanel/Shop"));
        player.Wait(0.6f);
        player.Picture(std::string("shop-top-") + language);
        auto& list = *Scenes::Find("ShoppingMenu")->GetComponentInChildren<ScrollView>();
        list.SetVerticalPosition(0.5f);
        player.Picture(std::string("shop-middle-") + language);
        list.SetVerticalPosition(0);
        player.Picture(std::string("shop-end-") + language);
    }
}

}
