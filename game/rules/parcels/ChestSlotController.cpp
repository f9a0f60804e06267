/*
 * Keeps the lobby's parcels in one save object: the slots, at most one parcel waiting without a
 * slot, and at most one open parcel whose rewards are still to be taken. Fill puts a parcel in,
 * StartOpening notes when its lock began, and it is ready once GetRemainingSeconds comes down to 0
 * or MakeReady cuts the wait short. PrepareChestRewards then rolls the contents, and
 * FinalizeOpenChest hands them out and empties the slot. Slots() brings an old record up to date
 * before handing it out. Methods that fill or empty a slot end with TellChange.
 */
#include "game/rules/parcels/ChestSlotController.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <tuple>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/rules/characters/CharacterCardController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/RoleItemTrackRuntime.h"
#include "game/rules/shop/PlayerPrivilegeService.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/SaveController.h"
#include "game/services/SavedWait.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct ChestSlotSave : ISaveObject {
    int LootChestSlotsFormatVersion = 1;  // 0: rarities count from 0
    std::vector<ChestSlotData> Slots;
    std::optional<ChestSlotController::OpenedChest> OpenedChest;
    std::optional<ChestSlotData> WithoutSlot;
    BOOST_DESCRIBE_CLASS(ChestSlotSave, (), (LootChestSlotsFormatVersion, Slots, OpenedChest, WithoutSlot), (), ())
};

ChestSlotSave& Saved() { return SaveController::GetSaveObject<ChestSlotSave>("chest_slots"); }

// It has to be above 0, since a start of 0 means that the lock was never set running.
constexpr std::int64_t LongAgo = 1;  // a parcel whose lock began then is ready, whatever the clock says

// Held in memory only, so a parcel that came before the game was closed isn't shown flying in
// again.
int lastAddedChestSlot = -1, lastReplacedChestSlot = -1;

void PersistImmediately() { SaveController::Save(true, false); }

void TellChange() {
    // The save goes first, so listeners run when the change has already been handed to it.
    PersistImmediately();
    ChestSlotController::OnSlotsChanged.Raise();
}

// Among golden ones the land counts, whose order their ids follow.
std::pair<int, int> WorthOf(int chestItemId) {
    constexpr int golden = 3;
    int tier = ChestSlotController::TierOf(chestItemId);
    // Below golden the id is left out, so two parcels of tier 2 are both {2, 0} and neither is
    // better. Golden ones with ids 20 and 30 give {3, 20} and {3, 30}, and the second wins.
    return {tier, tier == golden ? chestItemId : 0};
}

// The record in its present form.
std::vector<ChestSlotData>& Slots() {
    ChestSlotSave& save = Saved();
    // Gives the callers exactly MAX_SLOTS entries to index. Once the size is right this moves
    // nothing, so pointers from FindOccupied outlast further calls of Slots().
    save.Slots.resize(ChestSlotController::MAX_SLOTS);
    if (save.LootChestSlotsFormatVersion <= 0) {
        // Shifts the old 0, 1, 2 to 1, 2, 3. The version is raised along with it, since a second
        // pass would shift them again.
        for (ChestSlotData& slot : save.Slots)
            if (slot.IsOccupied && slot.RarityIndex >= 0 && slot.RarityIndex <= 2) ++slot.RarityIndex;
        save.LootChestSlotsFormatVersion = 1;
        PersistImmediately();
    }
    return save.Slots;
}

// Empty for what is no slot or has no parcel.
ChestSlotData* FindOccupied(int slotIndex) {
    if (slotIndex < 0 || slotIndex >= ChestSlotController::MAX_SLOTS) return nullptr;
    ChestSlotData& slot = Slots()[slotIndex];
    return slot.IsOccupied ? &slot : nullptr;
}

// Multiplied as a double, because a float's 24 bits of mantissa would round large tick counts.
std::int64_t ToTicks(float seconds) { return static_cast<std::int64_t>(double{seconds} * Clock::TicksPerSecond); }

// The start time stays 0, so the lock waits for StartOpening. The round is noted now because the
// rewards are rolled at opening, when the campaign may have moved on.
ChestSlotData NewChest(int chestItemId, const std::vector<std::string>& levelPassStringParams, CampaignRound round) {
    ChestSlotData slot;
    slot.IsOccupied = true;
    slot.RarityIndex = ChestSlotController::GetItemQuality(chestItemId);
    slot.LevelPassStringParams = levelPassStringParams;
    slot.ChestItemId = chestItemId;
    slot.LootChestPassChallengeSnapshotKnown = true;
    slot.LootChestPassChallengeSegmentIndex = round.ChallengeSegmentIndex;
    slot.LootChestPassMainCampaignLoopCountSnapshot = round.MainCampaignLoopCount;
    return slot;
}

// Doesn't save, so its callers go on to TellChange. The slot must be 0 to MAX_SLOTS - 1, as it is
// used as an index. An open parcel from this slot is cut loose with -1; otherwise
// FinalizeOpenChest would later empty the slot of the new parcel.
void Fill(int slotIndex, ChestSlotData chest) {
    // An open parcel whose rewards are still to be taken no longer lies there.
    if (std::optional<ChestSlotController::OpenedChest>& opened = Saved().OpenedChest;
        opened && opened->slotIndex == slotIndex)
        opened->slotIndex = -1;
    Slots()[slotIndex] = std::move(chest);
}

// Works whether or not the lock was running: with LongAgo as its start, IsOpening is true and
// GetRemainingSeconds answers 0.
bool MakeReady(int slotIndex) {
    if (ChestSlotController::GetChestItemId(slotIndex) <= 0) return false;
    Slots()[slotIndex].StartTimeTicks = LongAgo;
    TellChange();
    return true;
}

void GiveItem(const ChestRewardResult& reward) {
    if (reward.Amount > 0)
        InventoryFlowRuntime::Model().AddItem(reward.DropItemId, reward.Amount, std::max(reward.WeaponLevel, 1));
}

void GiveHeroCards(const ChestRewardResult& reward) {
    if (reward.CharacterId.empty()) CharacterCardController::AddCardsToRandom(reward.Amount);
    else CharacterCardController::AddCards(reward.CharacterId, reward.Amount);
}

// The count is separate from the reward's amount, because GiveWeapon passes only the pieces it
// couldn't hand out. An empty or unknown weapon id gives nothing.
void GiveWeaponCards(const ChestRewardResult& reward, int count) {
    if (WeaponData* weapon = reward.WeaponId.empty() ? nullptr : WeaponQuickSlots::GetWeapon(reward.WeaponId))
        weapon->Save().CardsAmount += count;
}

// What is no item becomes cards.
void GiveWeapon(const ChestRewardResult& reward) {
    WeaponData* weapon = reward.WeaponId.empty() ? nullptr : WeaponQuickSlots::GetWeapon(reward.WeaponId);
    // An amount of 0 still counts as one piece. When a piece can't be made, all that are left turn
    // into cards: of 3, if the first succeeds and the second fails, the player gets one weapon and
    // 2 cards.
    for (int left = std::max(reward.Amount, 1); weapon && left > 0; --left) {
        const ItemData* piece = InventoryFlowRuntime::Model().AddEquipmentItem(
            weapon->ID(), std::max(reward.WeaponLevel, 1), reward.WeaponRarity, true);
        if (!piece) return GiveWeaponCards(reward, left);
        WeaponQuickSlots::CarryNew(*weapon, *piece);
    }
}

void Give(const ChestRewardResult& reward) {
    // An item id takes precedence over the type, which is then not looked at.
    if (reward.DropItemId > 0) return GiveItem(reward);
    switch (reward.Type) {
        case ChestRewardType::Coins: return CurrencyController::Add(CurrencyType::Coins, reward.Amount);
        case ChestRewardType::Diamonds: return CurrencyController::Add(CurrencyType::Diamonds, reward.Amount);
        case ChestRewardType::HeroCards: return GiveHeroCards(reward);
        case ChestRewardType::WeaponCards: return GiveWeaponCards(reward, reward.Amount);
        case ChestRewardType::Weapon: return GiveWeapon(reward);
    }
}

}

const std::vector<ChestSlotData>& ChestSlotController::GetSlots() { return Slots(); }

int ChestSlotController::FindEmptySlot() {
    auto free = std::ranges::find(Slots(), false, &ChestSlotData::IsOccupied);
    return free == Slots().end() ? -1 : static_cast<int>(free - Slots().begin());
}

int ChestSlotController::GetChestItemId(int slotIndex) {
    const ChestSlotData* slot = FindOccupied(slotIndex);
    if (!slot) return 0;
    // Parcels from early saves have their id only in the older field. The answer 0 also serves the
    // other methods as their test for an empty slot.
    return slot->ChestItemId > 0 ? slot->ChestItemId : slot->LootChestFunctionSourceItemId;
}

int ChestSlotController::GetSlotItemQuality(int slotIndex) {
    const ItemTableRow* row = ItemTable::Get(GetChestItemId(slotIndex));
    // The table's quality comes before the saved rarity, which steps in when the row is gone or
    // has no quality.
    if (row && row->Quality > 0) return row->Quality;
    const ChestSlotData* slot = FindOccupied(slotIndex);
    return slot ? std::max(slot->RarityIndex, 1) : 1;
}

int ChestSlotController::GetItemQuality(int chestItemId) {
    const ItemTableRow* row = ItemTable::Get(chestItemId);
    return row ? std::max(row->Quality, 1) : 1;
}

int ChestSlotController::NormalizeItemQualityToChestTier(int quality) { return std::clamp(quality, 1, 3); }

const ChestInfoTableRow* ChestSlotController::ResolveChestInfoRowForSlot(int slotIndex) {
    return ChestInfoTable::GetByChestItemId(GetChestItemId(slotIndex));
}

bool ChestSlotController::AddChest(int chestItemId, const std::vector<std::string>& levelPassStringParams,
                                   CampaignRound round) {
    int slotIndex = FindEmptySlot();
    // Refused before anything is changed, so the caller can still turn to KeepWithoutSlot with the
    // same parcel.
    if (chestItemId <= 0 || slotIndex < 0) return false;
    Fill(slotIndex, NewChest(chestItemId, levelPassStringParams, round));
    lastAddedChestSlot = slotIndex;
    TellChange();
    return true;
}

bool ChestSlotController::ReplaceChest(int slotIndex, int chestItemId,
                                       const std::vector<std::string>& levelPassStringParams, CampaignRound round) {
    if (chestItemId <= 0 || slotIndex < 0 || slotIndex >= MAX_SLOTS) return false;
    Fill(slotIndex, NewChest(chestItemId, levelPassStringParams, round));
    lastReplacedChestSlot = slotIndex;
    TellChange();
    return true;
}

int ChestSlotController::PeekLastAddedChestSlot() { return lastAddedChestSlot; }
int ChestSlotController::ConsumeLastAddedChestSlot() { return std::exchange(lastAddedChestSlot, -1); }
int ChestSlotController::PeekLastReplacedChestSlot() { return lastReplacedChestSlot; }
int ChestSlotController::ConsumeLastReplacedChestSlot() { return std::exchange(lastReplacedChestSlot, -1); }

void ChestSlotController::KeepWithoutSlot(int chestItemId, const std::vector<std::string>& levelPassStringParams,
                                          CampaignRound round) {
    // There is room for one, so a parcel still waiting here is overwritten. No slot changes, hence
    // no event.
    Saved().WithoutSlot = NewChest(chestItemId, levelPassStringParams, round);
    PersistImmediately();
}

int ChestSlotController::ChestWithoutSlot() { return Saved().WithoutSlot ? Saved().WithoutSlot->ChestItemId : 0; }

int ChestSlotController::FindLeastChest() {
    auto worth = [](int slotIndex) {
        int chestItemId = GetChestItemId(slotIndex);
        // Compared from left to right: the lowest tier goes first, then a parcel whose lock isn't
        // running, as false sorts before true, then the lowest id. On a full tie the first slot is
        // taken.
        return std::tuple(TierOf(chestItemId), IsOpening(slotIndex), chestItemId);
    };
    return std::ranges::min(std::views::iota(0, MAX_SLOTS), {}, worth);
}

bool ChestSlotController::IsNewOneBetter() {
    // Strictly greater, so a new parcel of equal worth doesn't count as better.
    return WorthOf(ChestWithoutSlot()) > WorthOf(GetChestItemId(FindLeastChest()));
}

bool ChestSlotController::IsBetterThanNewOne(int slotIndex) {
    return WorthOf(GetChestItemId(slotIndex)) > WorthOf(ChestWithoutSlot());
}

void ChestSlotController::PutInPlaceOf(int slotIndex) {
    // Also guards the dereference below, which needs a parcel to be there.
    if (ChestWithoutSlot() == 0) return;
    // Taken out and put in before the one save that follows, so the parcel is never saved in both
    // places or in neither.
    Fill(slotIndex, *std::exchange(Saved().WithoutSlot, std::nullopt));
    lastReplacedChestSlot = slotIndex;
    TellChange();
}

void ChestSlotController::GoWithoutIt() {
    if (std::exchange(Saved().WithoutSlot, std::nullopt)) PersistImmediately();
}

void ChestSlotController::StartOpening(int slotIndex) {
    ChestSlotData* slot = FindOccupied(slotIndex);
    // A second call doesn't restart the lock. Whether another lock is running isn't checked here;
    // HandleSlotClick asks that first.
    if (!slot || slot->StartTimeTicks > 0) return;
    slot->StartTimeTicks = Clock::UtcTicks();
    TellChange();
}

bool ChestSlotController::IsOpening(int slotIndex) {
    const ChestSlotData* slot = FindOccupied(slotIndex);
    return slot && slot->StartTimeTicks > 0;
}

// IsOpening has to be asked too, since GetRemainingSeconds also answers 0 for a lock that was
// never set running.
bool ChestSlotController::IsReady(int slotIndex) { return IsOpening(slotIndex) && GetRemainingSeconds(slotIndex) <= 0; }

bool ChestSlotController::HasActiveOpeningSlot(int excludeSlotIndex) {
    for (int slot = 0; slot < MAX_SLOTS; ++slot)
        if (slot != excludeSlotIndex && IsOpening(slot) && !IsReady(slot)) return true;
    return false;
}

float ChestSlotController::GetRemainingSeconds(int slotIndex) {
    if (!IsOpening(slotIndex)) return 0;
    // A reference into the save: asking for the time left can also rewrite the start, below.
    std::int64_t& start = Slots()[slotIndex].StartTimeTicks;
    if (start == LongAgo) return 0;
    std::int64_t now = Clock::UtcTicks(), whole = ToTicks(GetEffectiveOpenDurationSeconds(slotIndex));
    // What was twice as fast with a pass stays so when that runs out.
    if (!PlayerPrivilegeService::HasMainChestOpenTimeDiscountPrivilege())
        whole -=
            std::max<std::int64_t>(std::min(PlayerPrivilegeService::MainChestOpenTimeDiscountEnd(), now) - start, 0);
    std::int64_t end = start + whole, left = SavedWait::Left(end, whole, now);
    // Once the wait is over the start becomes LongAgo, so a clock set back later can't lock the
    // parcel again. Until then it is worked out anew from end, so both stay whole apart.
    start = left > 0 ? end - whole : LongAgo;
    return static_cast<float>(static_cast<double>(left) / Clock::TicksPerSecond);
}

float ChestSlotController::GetConfiguredOpenDurationSeconds(int slotIndex) {
    const ChestInfoTableRow* info = ResolveChestInfoRowForSlot(slotIndex);
    return info ? static_cast<float>(std::max(info->TimeNeed, 0)) : 0;
}

float ChestSlotController::GetEffectiveOpenDurationSeconds(int slotIndex) {
    float seconds = GetConfiguredOpenDurationSeconds(slotIndex);
    // The result is never 0, which GetSkipCost relies on when it divides by it.
    if (seconds <= 0) {
        Log::Warning("[ChestSlot] ChestInfo TimeNeed missing or 0 for slot {}; using 1s fallback.", slotIndex);
        seconds = 1;
    }
    return PlayerPrivilegeService::HasMainChestOpenTimeDiscountPrivilege() ? seconds / 2 : seconds;
}

bool ChestSlotController::IsOpenTimeVipHalvedForSlot(int slotIndex) {
    // The configured time is asked first, so a parcel without one answers false and doesn't log
    // the warning about the fallback.
    return GetConfiguredOpenDurationSeconds(slotIndex) > 0 &&
           GetEffectiveOpenDurationSeconds(slotIndex) < GetConfiguredOpenDurationSeconds(slotIndex);
}

int ChestSlotController::GetSkipCost(int slotIndex) {
    const ChestInfoTableRow* info = ResolveChestInfoRowForSlot(slotIndex);
    int cost = info ? std::max(info->DiamondSkipCost(), 0) : 0;
    // A lock not yet running costs the full price. Otherwise the price shrinks with the time left,
    // rounded up and at least 1: with 300 of 600 s left, 25 becomes 12.5 and then 13. The discount
    // comes last and makes it 7.
    if (cost > 0 && IsOpening(slotIndex)) {
        float share = GetRemainingSeconds(slotIndex) / GetEffectiveOpenDurationSeconds(slotIndex);
        cost = std::max(static_cast<int>(std::ceil(share * static_cast<float>(cost))), 1);
    }
    return ApplyMainChestDiamondDiscount(cost);
}

int ChestSlotController::GetSkipItemId(int slotIndex) {
    const ChestInfoTableRow* info = ResolveChestInfoRowForSlot(slotIndex);
    return info && info->DiamondItemId > 0 ? info->DiamondItemId : CurrencyController::DiamondItemId;
}

int ChestSlotController::ApplyMainChestDiamondDiscount(int cost) {
    if (cost <= 0) return 0;
    // Half, rounded up, so a price of 1 stays 1 and 5 becomes 3.
    return PlayerPrivilegeService::HasMainChestDiamondCostDiscountPrivilege() ? (cost + 1) / 2 : cost;
}

bool ChestSlotController::SkipWithDiamonds(int slotIndex) {
    // Worked out before MakeReady, which changes the time left and with it the price. Nothing is
    // taken unless there is a parcel and enough to pay for it.
    int cost = GetSkipCost(slotIndex), itemId = GetSkipItemId(slotIndex);
    InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
    if (GetChestItemId(slotIndex) <= 0 || inventory.GetItemCount(itemId) < cost) return false;
    if (cost > 0) inventory.UpdateItem(itemId, -cost);
    return MakeReady(slotIndex);
}

bool ChestSlotController::CompleteOpeningWithoutCost(int slotIndex) { return MakeReady(slotIndex); }

std::vector<ChestRewardResult> ChestSlotController::PrepareChestRewards(int slotIndex) {
    int chestItemId = GetChestItemId(slotIndex);
    if (chestItemId <= 0 || !IsReady(slotIndex)) return {};
    const ChestSlotData& slot = Slots()[slotIndex];
    // The present round serves for parcels saved without the one they were earned in.
    CampaignRound round = CampaignRound::Saved();
    if (slot.LootChestPassChallengeSnapshotKnown)
        round = {slot.LootChestPassChallengeSegmentIndex, slot.LootChestPassMainCampaignLoopCountSnapshot};
    std::vector<ChestRewardResult> rewards =
        ChestRewardGenerator::Generate(chestItemId, slot.LevelPassStringParams, round);
    if (rewards.empty())
        Log::Warning("[ChestSlot] PrepareChestRewards generated no rewards. slot={}, chestItemId={}, itemQuality={}",
                     slotIndex, chestItemId, GetSlotItemQuality(slotIndex));
    return rewards;
}

void ChestSlotController::SetLastOpenedChestData(OpenedChest opened) {
    // The record holds one parcel, so without this the rewards of the earlier one would be
    // overwritten and lost.
    if (std::optional<OpenedChest> left = PendingOpenChest()) FinalizeOpenChest(left->rewards);
    Saved().OpenedChest = std::move(opened);
    PersistImmediately();
}

std::optional<ChestSlotController::OpenedChest> ChestSlotController::PendingOpenChest() {
    const std::optional<OpenedChest>& opened = Saved().OpenedChest;
    // Answers a copy. FinalizeOpenChest empties the record before it reads the rewards it was
    // passed, so they must not lie in the record itself.
    return opened && opened->chestItemId > 0 && !opened->rewards.empty() ? opened : std::nullopt;
}

std::vector<ChestRewardResult> ChestSlotController::OpenChest(int slotIndex) {
    // It may lie in this very slot, and is not rolled twice.
    if (std::optional<OpenedChest> left = PendingOpenChest()) FinalizeOpenChest(left->rewards);
    std::vector<ChestRewardResult> rewards = PrepareChestRewards(slotIndex);
    if (rewards.empty()) return {};
    // FinalizeOpenChest does nothing without a record, so one is set just for it. It isn't saved
    // here, as the next call takes it out again.
    Saved().OpenedChest = OpenedChest{slotIndex, GetChestItemId(slotIndex), rewards};
    FinalizeOpenChest(rewards);
    return rewards;
}

void ChestSlotController::DoubleOpenChest(const std::vector<ChestRewardResult>& rewards) {
    std::optional<OpenedChest>& opened = Saved().OpenedChest;
    if (!opened) return;
    // Replaces the rewards and multiplies nothing: the caller passes the amounts already raised.
    opened->rewards = rewards;
    opened->isDoubled = true;
    PersistImmediately();
}

void ChestSlotController::FinalizeOpenChest(const std::vector<ChestRewardResult>& rewards) {
    // Taking the record out first means a second call finds none and gives nothing twice.
    std::optional<OpenedChest> opened = std::exchange(Saved().OpenedChest, std::nullopt);
    if (!opened) return;
    // A slot of -1 is passed over here, so a parcel that lay in none, or whose place was filled
    // since, empties nothing.
    if (FindOccupied(opened->slotIndex)) Slots()[opened->slotIndex] = {};
    auto reason = RoleItemTrackRuntime::UseAction(EventAction::SettlementChestBasic);
    // What the caller passes is given, not what the record held. The save comes after the last
    // one, together with the emptied slot.
    for (const ChestRewardResult& reward : rewards) Give(reward);
    TellChange();
}

}
