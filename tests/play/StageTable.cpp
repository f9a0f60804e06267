/*
 * Plays the fights listed in the file that the environment variable STAGES names, and writes one
 * line of outcome for each beside it, under the same name with ".result" added. Every fight gets
 * its own game on an emptied folder: Prepare sets campaign, seed and equipment once the lobby is
 * there, then Start leaves it and LevelPlayer plays.
 */
#include <fstream>
#include <sstream>

#include "engine/core/Random.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/start/MainMenuFlowService.h"
#include "game/rules/campaign/LevelSave.h"
#include "tests/TestData.h"
#include "tests/play/Kit.h"
#include "tests/play/LevelPlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float AtMostSeconds = 240;

// A line of the plan: where, with what, and how. Either a level of the campaign or a floor of the tower.
struct Fight {
    std::string name, manner;
    int seed = 0, world = 0, level = 0, round = 0, floor = 0;
    int gear[EquipmentWearSlots::SlotCount] = {};  // qualities
    struct Gun {
        std::string id;
        int level = 1, foundAtLevel = 1;
    };
    std::vector<Gun> guns;  // the best first

    // Adds to guns without clearing them, so it needs a fresh Fight each time. Guns fill the rest
    // of the line in threes, and an incomplete three is dropped.
    bool Read(std::istream& in) {
        std::string line;
        if (!std::getline(in, line)) return false;
        std::istringstream words(line);
        words >> name >> manner >> seed >> world >> level >> round >> floor;
        for (int& quality : gear) words >> quality;
        for (Gun gun; words >> gun.id >> gun.level >> gun.foundAtLevel;) guns.push_back(gun);
        return true;
    }
};

void Prepare(const Fight& fight) {
    auto& campaign = LevelSave::Get();
    campaign.WorldIndex = fight.world;
    campaign.LevelIndex = fight.level;
    campaign.MainCampaignLoopCount = campaign.DropPoolChallengeSegmentIndex = fight.round;
    // Seeded after the lobby has loaded, so random numbers drawn until then do not change the
    // fight.
    Random::Seed(fight.seed);
    for (int slot = 0; const Fight::Gun& gun : fight.guns) Kit::Carry(gun.id, gun.level, slot++, gun.foundAtLevel);
    // The array counts from 0 but Kit::Wear from 1. Quality 0 leaves the slot as it is.
    for (int slot = 0; slot < EquipmentWearSlots::SlotCount; ++slot)
        if (fight.gear[slot] > 0) Kit::Wear(slot + 1, fight.gear[slot]);
}

void Start(int floor) {
    auto leave = [] { UIController::HidePage<UIMainMenu>(); };
    if (floor > 0) MainMenuFlowService::StartTrialChallengeFromMainMenu({.beforeStart = leave, .rowId = floor});
    else MainMenuFlowService::StartGameFromMainMenu(leave);
}

// Any word but "runs" and "stands" means Fair.
LevelPlayer::Manner MannerOf(const std::string& name) {
    if (name == "runs") return LevelPlayer::Manner::NeverStandsStill;
    return name == "stands" ? LevelPlayer::Manner::AlwaysStandsStill : LevelPlayer::Manner::Fair;
}

}

// Plays what tests/balance/stages.py asks for, and tells how it went.
TEST(StageTable, Take) {
    const char* plan = std::getenv("STAGES");
    ASSERT_TRUE(plan) << "tests/balance/stages.py runs it";
    std::ifstream in(plan);
    std::ofstream out(std::string(plan) + ".result");
    for (Fight fight; fight.Read(in); fight = {}) {
        const std::filesystem::path folder = TestData("stage-table") / std::filesystem::path(plan).stem();
        std::filesystem::remove_all(folder);
        GamePlayer player(folder);
        ASSERT_TRUE(player.WaitForLobby());
        Prepare(fight);
        Start(fight.floor);
        LevelPlayer level(player, MannerOf(fight.manner));
        bool isWon = level.Play(AtMostSeconds);
        // std::endl flushes each line, so finished results are kept if a later fight breaks off
        // the run.
        out << fight.name << ' ' << fight.manner << ' ' << isWon << ' ' << level.LowestHealth() << ' '
            << level.SecondsPlayed() << ' ' << level.HardestRoom() << std::endl;
    }
}

}
