#include "engine/ui/Screen.h"
#include "game/framework/SaveController.h"
#include "game/level/LevelSave.h"
#include "game/tables/LanguageTable.h"
#include "game/ui/menu/UIMainMenu.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

namespace {

class Lobby : public testing::Test {
protected:
    void Open(int height = 1920) {
        std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-lobby";
        std::filesystem::remove_all(folder);
        player.emplace(folder, 1080, height);
        ASSERT_TRUE(player->WaitForLobby());
    }
    void StandAt(int world, int level) {
        auto& campaign = SaveController::GetSaveObject<LevelSave>("level");
        campaign.WorldIndex = world;
        campaign.LevelIndex = level;
        UIController::GetPage<UIMainMenu>()->RefreshDisplayValues();
    }

    std::optional<GamePlayer> player;
};

}

// To be laid beside the design: build/pictures/play/lobby-*.png.
TEST_F(Lobby, Pictures) {
    Open();
    LanguageTable::SetCurrentLanguageColumnName("en");
    player->Wait(1);
    player->Picture("lobby-first");
    StandAt(1, 3);
    player->Wait(0.5f);
    player->Picture("lobby-en");
    LanguageTable::SetCurrentLanguageColumnName("cn");
    player->Picture("lobby-cn");
    StandAt(2, 5);
    player->Wait(0.6f);
    player->Picture("lobby-boss");
    player.reset();

    Open(2400);
    Engine::Screen::SetNotch({0, 80, 0, 0});
    LanguageTable::SetCurrentLanguageColumnName("en");
    StandAt(1, 3);
    player->Tap("Reward");
    player->Wait(0.5f);
    player->Picture("lobby-tall");
}

}
