#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/services/SaveRecords.h"

namespace Tolvane {

// Where the player stands in the campaign and the tower, and what a victory has left for the menu. Record "level".
struct LevelSave : ISaveObject {
    static LevelSave& Get();
    std::string CampaignLevelKey() const;  // of the level where he stands, for records about levels

    int WorldIndex = 0;  // may grow past the last world: then the first comes again
    int LevelIndex = 0;
    int TestRoomIndex = 10001;  // room at which a level starts, capped at the last; starts of a run set it to -1
    int LastCompletedLevelCoinBalance = 0;
    std::string RuntimeLevelPackResourcePath;
    std::string RuntimeEnemyDatabaseResourcePath;
    int TrialChallengeRowId = 0;        // the floor of the tower the player stands at
    int ActiveTrialChallengeRowId = 0;  // above 0 while a floor is being played
    int DropPoolChallengeSegmentIndex = 0;
    int MainCampaignLoopCount = 0;  // rounds of the present world that are done
    bool WeaponTryOutFreeTrialConsumed = false;
    bool FirstFreeReviveConsumed = false;

    // A weapon that is lent for one run, and what to restore afterwards.
    int WeaponTryOutPendingItemId = 0;
    int WeaponTryOutPendingDisplayLevel = 0;
    bool WeaponTryOutRunActive = false;
    bool WeaponTryOutRunDecided = false;  // won or lost
    std::vector<int> WeaponTryOutHudSlotsBackup;
    int WeaponTryOutSelectedWeaponBackup = 0;
    std::string WeaponTryOutWeaponId;
    int WeaponTryOutWeaponUpgradeBackup = 0;
    std::int64_t WeaponTryOutWeaponInstanceBackup = 0;
    int WeaponTryOutWeaponCardsBackup = 0;
    std::int64_t WeaponTryOutAddedInstanceId = 0;
    std::string WeaponTryOutTrialItemGoodsSnapshot;
    std::string WeaponTryOutTrialItemSnapshot;
    std::string WeaponTryOutTrialValueSnapshot;

    // For the menu and the shop after a victory.
    bool PendingAutoOpenShopFromTrialVictory = false;
    bool PendingShowWeaponTryOutVictoryPanel = false;
    bool PendingNewRoundNews = false;  // a land, or the first one, comes again
    bool TrialVictoryShopScrollPending = false;
    bool ShopWeaponPurchaseScrollCenterPending = false;
    bool TrialVictoryHighlightActive = false;
    int TrialVictoryWeaponPurchaseSubId = 0;
    int TrialVictoryRewardItemId = 0;

    BOOST_DESCRIBE_CLASS(
        LevelSave, (),
        (WorldIndex, LevelIndex, TestRoomIndex, LastCompletedLevelCoinBalance, RuntimeLevelPackResourcePath,
         RuntimeEnemyDatabaseResourcePath, TrialChallengeRowId, ActiveTrialChallengeRowId,
         DropPoolChallengeSegmentIndex, MainCampaignLoopCount, WeaponTryOutFreeTrialConsumed, FirstFreeReviveConsumed,
         WeaponTryOutPendingItemId, WeaponTryOutPendingDisplayLevel, WeaponTryOutRunActive, WeaponTryOutRunDecided,
         WeaponTryOutHudSlotsBackup, WeaponTryOutSelectedWeaponBackup, WeaponTryOutWeaponId,
         WeaponTryOutWeaponUpgradeBackup, WeaponTryOutWeaponInstanceBackup, WeaponTryOutWeaponCardsBackup,
         WeaponTryOutAddedInstanceId, WeaponTryOutTrialItemGoodsSnapshot, WeaponTryOutTrialItemSnapshot,
         WeaponTryOutTrialValueSnapshot, PendingAutoOpenShopFromTrialVictory, PendingShowWeaponTryOutVictoryPanel,
         PendingNewRoundNews, TrialVictoryShopScrollPending, ShopWeaponPurchaseScrollCenterPending,
         TrialVictoryHighlightActive, TrialVictoryWeaponPurchaseSubId, TrialVictoryRewardItemId),
        (), ())
};

}
