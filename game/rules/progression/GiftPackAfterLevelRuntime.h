#pragma once

#include <cstdint>
#include <string>

#include "game/services/SaveRecords.h"

namespace Tolvane {

// What the gift is, which level it follows and how long the player waits for it, from the table Globe:
// "world+level+item+count+seconds". What is missing or no number stays as it is here.
struct GiftPackConfig {
    int World = 1, Level = 1;  // counted from 1
    int ItemId = 10001002, ItemCount = 1;
    int DurationSeconds = 5;

    static GiftPackConfig LoadConfig();
};

// Record "gift_pack_after_level". It lies beside what it grants, so a gift is neither lost nor given twice, whoever
// plays on this device and whenever the game ends.
struct GiftPackSave : ISaveObject {
    bool Triggered = false;        // the level is done, the gift is not claimed
    bool Visible = false;          // the player has seen it come
    std::int64_t DeadlineUtc = 0;  // in seconds; from then on it can be claimed
    bool Claimed = false;
    BOOST_DESCRIBE_CLASS(GiftPackSave, (), (Triggered, Visible, DeadlineUtc, Claimed), (), ())

    static GiftPackSave& Get();
};

// One gift for one level of the campaign, once.
class GiftPackAfterLevelRuntime {
public:
    // Whenever a run is won; the campaign has moved on already.
    static void NotifyLevelCompletedFromLevelController();
    // 0: it can be claimed.
    static std::int64_t GetRemainingSeconds();
    static std::string FormatTime(std::int64_t seconds);
    // False when there is nothing to give or it is too early.
    static bool TryClaim();
};

}
