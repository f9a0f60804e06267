/*
 * Plays single campaign levels through to the end with a given weapon and gear, to show that they
 * can be won at that point. Each Stage supplies the level, the equipment and the time limit; the
 * test writes them into a fresh save, starts the level and lets LevelPlayer fight. A second
 * attempt follows only where the stage allows one death.
 */
#include "engine/core/Random.h"
#include "game/rules/campaign/LevelSave.h"
#include "tests/play/Kit.h"
#include "tests/play/LevelPlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// What somebody fights with there who spends what he has earned, and how it ends for him.
struct Stage {
    int level;
    const char* weapon;
    int weaponLevel;
    // Holds for one call of Play, so a stage that allows a death gets the full time again after
    // it.
    float atMostSeconds;
    bool mayDieOnce = false;
    int world = 1, round = 1;
    int weaponFoundAtLevel = 1, gear = 0;  // quality

    std::string Name() const { return fmt::format("{}-{}", world, level); }
};

void PrintTo(const Stage& stage, std::ostream* out) { *out << stage.Name(); }

class Campaign : public testing::TestWithParam<Stage> {
protected:
    static std::filesystem::path NewFolder() {
        std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-campaign";
        std::filesystem::remove_all(folder);
        return folder;
    }
};

}

TEST_P(Campaign, IsWonWithTheGearOfThatStage) {
    const Stage& stage = GetParam();
    GamePlayer player(NewFolder());
    ASSERT_TRUE(player.WaitForLobby());
    LevelSave& campaign = LevelSave::Get();
    // The save counts from 0 and a stage from 1: level 6 of world 4 in round 2 becomes LevelIndex
    // 5, WorldIndex 3 and a loop count of 1.
    campaign.WorldIndex = stage.world - 1;
    campaign.LevelIndex = stage.level - 1;
    campaign.MainCampaignLoopCount = campaign.DropPoolChallengeSegmentIndex = stage.round - 1;
    Kit::Carry(stage.weapon, stage.weaponLevel, 0, stage.weaponFoundAtLevel);
    // Gear 0 wears nothing; otherwise each slot from 1 to SlotCount gets a piece of the same
    // quality.
    for (int slot = 1; stage.gear > 0 && slot <= EquipmentWearSlots::SlotCount; ++slot) Kit::Wear(slot, stage.gear);
    // Seeded with the level number, so the random numbers start alike on each run.
    Random::Seed(stage.level);
    ASSERT_TRUE(player.StartLevel());
    LevelPlayer level(player);
    bool isWon = level.Play(stage.atMostSeconds);
    if (level.HasDied()) {
        ASSERT_TRUE(stage.mayDieOnce);
        player.Wait(1);
        ASSERT_TRUE(player.Tap("FreeBtn"));
        isWon = level.Play(stage.atMostSeconds);
    }
    EXPECT_TRUE(isWon) << "after " << level.SecondsPlayed() << " s, lowest health " << level.LowestHealth();
    player.Wait(2);
    player.Picture("campaign-" + stage.Name());
}

INSTANTIATE_TEST_SUITE_P(FirstWorld, Campaign,
                         testing::Values(Stage{1, "Weapon_Pistol_001", 1, 45}, Stage{2, "Weapon_Pistol_001", 2, 75},
                                         Stage{3, "Weapon_SMG_001", 3, 80}, Stage{4, "Weapon_SMG_001", 4, 80},
                                         Stage{5, "Weapon_SMG_001", 5, 90},
                                         Stage{6, "Weapon_SMG_001", 5, 90, /*mayDieOnce*/ true}));
INSTANTIATE_TEST_SUITE_P(WayHome, Campaign,
                         testing::Values(Stage{6, "Weapon_SMG_003", 24, 120, true, 4, 2, 24, 3},
                                         Stage{6, "Weapon_Shotgun_003", 25, 120, true, 5, 3, 34, 4},
                                         Stage{6, "Weapon_Tesla_001", 31, 150, true, 6, 3, 42, 4}));

}
