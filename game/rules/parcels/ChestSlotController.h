#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/rules/campaign/ChestRewardGenerator.h"

namespace Tolvane {

using namespace Engine;

struct ChestInfoTableRow;

// One place for a parcel, as it is saved.
struct ChestSlotData {
    bool IsOccupied = false;
    int RarityIndex = 0;
    std::int64_t StartTimeTicks = 0;                 // when its lock was set running; 0: not yet
    std::vector<std::string> LevelPassStringParams;  // the level's rewards, for a parcel that has none of its own
    int LootChestFunctionSourceItemId = 0;           // the parcel, in early saves
    int ChestItemId = 0;
    bool LootChestPassChallengeSnapshotKnown = false;
    int LootChestPassChallengeSegmentIndex = 0;  // the campaign's round when it was earned
    int LootChestPassMainCampaignLoopCountSnapshot = 0;
    BOOST_DESCRIBE_CLASS(ChestSlotData, (),
                         (IsOccupied, RarityIndex, StartTimeTicks, LevelPassStringParams, LootChestFunctionSourceItemId,
                          ChestItemId, LootChestPassChallengeSnapshotKnown, LootChestPassChallengeSegmentIndex,
                          LootChestPassMainCampaignLoopCountSnapshot),
                         (), ())
};

// The three parcels of the lobby. Each waits until its lock is set running, runs by the clock on the wall, also while
// the game is closed, and is ready then; its contents are rolled when it is opened. Every change is on the disk before
// its frame ends.
//
// Slots that don't exist or are empty answer false, 0 or nothing.
class ChestSlotController {
public:
    static constexpr int MAX_SLOTS = 3;

    static const std::vector<ChestSlotData>& GetSlots();
    static bool HasEmptySlot() { return FindEmptySlot() >= 0; }
    static int FindEmptySlot();  // -1 for none
    static int GetChestItemId(int slotIndex);
    static int GetSlotItemQuality(int slotIndex);
    static int GetItemQuality(int chestItemId);
    static int NormalizeItemQualityToChestTier(int quality);  // 1 to 3
    static int TierOf(int chestItemId) { return NormalizeItemQualityToChestTier(GetItemQuality(chestItemId)); }
    static const ChestInfoTableRow* ResolveChestInfoRowForSlot(int slotIndex);

    // ---- a new parcel ----

    static bool AddChest(int chestItemId, const std::vector<std::string>& levelPassStringParams, CampaignRound round);
    // Whatever lay there is gone.
    static bool ReplaceChest(int slotIndex, int chestItemId, const std::vector<std::string>& levelPassStringParams,
                             CampaignRound round);
    // The slot of the last new parcel, for the page that shows it flying in; -1 for none. Consuming forgets it.
    static int PeekLastAddedChestSlot();
    static int ConsumeLastAddedChestSlot();
    static void ClearLastAddedChestSlotMarker() { ConsumeLastAddedChestSlot(); }
    static int PeekLastReplacedChestSlot();
    static int ConsumeLastReplacedChestSlot();

    // ---- a new parcel when all slots are taken ----

    // It stays in the save until it has a place or the player goes without it.
    static void KeepWithoutSlot(int chestItemId, const std::vector<std::string>& levelPassStringParams,
                                CampaignRound round);
    static int ChestWithoutSlot();  // its item id; 0 for none
    static int FindLeastChest();    // the slot whose parcel is missed least
    // Larger, or golden and of a later land.
    static bool IsNewOneBetter();  // than that one
    static bool IsBetterThanNewOne(int slotIndex);
    static void PutInPlaceOf(int slotIndex);
    static void GoWithoutIt();

    // ---- its lock ----

    static void StartOpening(int slotIndex);
    static bool IsOpening(int slotIndex);  // or ready
    static bool IsReady(int slotIndex);
    static bool HasActiveOpeningSlot(int excludeSlotIndex);  // another one is running and not ready
    static float GetRemainingSeconds(int slotIndex);
    static float GetConfiguredOpenDurationSeconds(int slotIndex);
    static float GetEffectiveOpenDurationSeconds(int slotIndex);  // with the player's privileges
    static bool IsOpenTimeVipHalvedForSlot(int slotIndex);

    // Less, the longer it has run.
    static int GetSkipCost(int slotIndex);
    static int GetSkipItemId(int slotIndex);  // what is paid: diamonds, unless the table names another item
    static int ApplyMainChestDiamondDiscount(int cost);
    static bool SkipWithDiamonds(int slotIndex);
    static bool CompleteOpeningWithoutCost(int slotIndex);

    // ---- opening it ----

    // Rolls anew at each call.
    static std::vector<ChestRewardResult> PrepareChestRewards(int slotIndex);
    // At once, with nothing to see: the player has what it answers. Nothing for a parcel that isn't ready.
    static std::vector<ChestRewardResult> OpenChest(int slotIndex);

    // A parcel that is open, with what is in it. It stays in the save until the player has taken everything, so that
    // nothing is lost when the game ends in between; the lobby shows it at its next visit.
    struct OpenedChest {
        int slotIndex = -1;  // -1: it never lay in a slot
        int chestItemId = 0;
        std::vector<ChestRewardResult> rewards;
        bool isDoubled = false;  // by an advertisement
        BOOST_DESCRIBE_CLASS(OpenedChest, (), (slotIndex, chestItemId, rewards, isDoubled), (), ())
    };
    // One at a time: what is left of another one goes to the player at once. The victory page opens a parcel by its own
    // way, since it may have no slot: it rolls the rewards, takes the price, and leaves them here for the lobby.
    static void SetLastOpenedChestData(OpenedChest opened);
    static std::optional<OpenedChest> PendingOpenChest();
    // An advertisement was watched for it: that much is in it now.
    static void DoubleOpenChest(const std::vector<ChestRewardResult>& rewards);
    // The player takes the rewards, perhaps more than there were: the parcel is gone, and its slot is empty.
    static void FinalizeOpenChest(const std::vector<ChestRewardResult>& rewards);

    static inline Event<> OnSlotsChanged;
};

}
