/*
 * Lends the hero a weapon for one run and takes it back afterwards. A request waits in the save as
 * an item id and a display level. ApplyBeforeLevelLoadIfPending backs up the bar, the selection
 * and the weapon's own values, then puts the weapon in front. TryRestoreAfterRun undoes all this.
 * The backup lies in LevelSave next to the flag of the active run, so a run that broke off can
 * still be undone before the next one. OfferAfterVictory needs that flag and so has to come before
 * the restoring.
 */
#include "game/world/weapons/WeaponTryOutSessionService.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/shop/ShopItemConfigTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/tables/LevelStatsTrialParsers.h"
#include "game/services/SaveController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

LevelSave& Level() { return LevelSave::Get(); }

void ClearRequest() {
    Level().WeaponTryOutPendingItemId = 0;
    Level().WeaponTryOutPendingDisplayLevel = 0;
    SaveController::MarkAsSaveIsRequired();
}

const LevelStatsTableRow* NextLevelRow() {
    // Follows the world and level that the save points at now, and may be null when the table has
    // no such row.
    const LevelSave& level = Level();
    return LevelStatsTable::Get(level.WorldIndex, level.LevelIndex);
}

// Empty when the item is no weapon of the roster.
WeaponData* RequestedWeapon() {
    int itemId = Level().WeaponTryOutPendingItemId;
    const ItemTableRow* item = ItemTable::Get(itemId);
    if (!item || item->WeaponId.empty()) {
        Log::Warning("[WeaponTryOutSession] ItemId={} 无法解析为武器，跳过注入。", itemId);
        return nullptr;
    }
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons())
        if (weapon && weapon->ID() == item->WeaponId) return weapon.Get();
    Log::Warning("[WeaponTryOutSession] WeaponId={} 不在 WeaponDatabase，跳过注入。", item->WeaponId);
    return nullptr;
}

void BackUp(const WeaponData& weapon, const std::vector<int>& layout) {
    // Has to run before the bar, the stage or the instance is touched, or the borrowed values
    // would be saved as his own.
    LevelSave& level = Level();
    level.WeaponTryOutHudSlotsBackup = layout;
    level.WeaponTryOutSelectedWeaponBackup = WeaponsController::SelectedWeaponIndex();
    level.WeaponTryOutWeaponId = weapon.ID();
    level.WeaponTryOutWeaponUpgradeBackup = weapon.UpgradeLevel();
    level.WeaponTryOutWeaponInstanceBackup = weapon.InstanceId();
    level.WeaponTryOutWeaponCardsBackup = weapon.CardsAmount();
}

// What the pages after the run tell about it.
void KeepOffer() {
    LevelSave& level = Level();
    // Copied now, because the save may point at another level by the time OfferAfterVictory reads
    // the goods.
    const LevelStatsTableRow* row = NextLevelRow();
    level.WeaponTryOutTrialItemGoodsSnapshot = row ? row->TrialItemGoods : "";
    level.WeaponTryOutTrialItemSnapshot = row ? row->TrialItem : "";
    level.WeaponTryOutTrialValueSnapshot = row ? row->TrialValue : "";
}

// The lent weapon comes first, his own ones move up, each of them once.
void PutInFront(int weaponIndex, const std::vector<int>& own) {
    std::vector<int> layout{weaponIndex};
    for (int index : own)
        if (index >= 0 && std::ranges::find(layout, index) == layout.end()) layout.push_back(index);
    // Brings the bar to its fixed length. With five slots, weapon 7 lent and 2, 7, -1, 4, -1 of
    // his own, the result is 7, 2, 4, -1, -1. If five others were there, the last one drops out
    // until the restore.
    layout.resize(WeaponHudSlotsSave::DefaultHudSlotCount, -1);
    for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
        WeaponsController::SetHudSlotWeaponIndex(slot, layout[static_cast<std::size_t>(slot)]);
}

// Of the level that was promised. A stage counts from 0, a piece from 1.
void GivePiece(WeaponData& weapon, int displayLevel) {
    const ItemData* piece =
        InventoryFlowRuntime::Model().AddEquipmentItem(weapon.ID(), std::max(displayLevel, 1), weapon.Rarity(), false);
    // The weapon is tied to the new piece only if one was really added.
    if (piece) weapon.SetSaveInstanceId(piece->InstanceId);
}

void GiveBack(WeaponData& weapon, const LevelSave& backup) {
    // 0 means that he played with his own piece, which must stay in the inventory.
    std::int64_t lent = backup.WeaponTryOutAddedInstanceId;
    if (const ItemData* piece = lent != 0 ? InventoryFlowRuntime::Model().GetItemData(lent) : nullptr)
        InventoryFlowRuntime::Model().TryRemoveCommittedInstance(piece->ItemId, lent);
    // Needed for an owned weapon as well, since its stage was also set to the promised one.
    WeaponSave& save = weapon.Save();
    save.UpgradeLevel = backup.WeaponTryOutWeaponUpgradeBackup;
    save.CardsAmount = backup.WeaponTryOutWeaponCardsBackup;
    save.InstanceId = backup.WeaponTryOutWeaponInstanceBackup;
}

}

void WeaponTryOutSessionService::ClearStaleWeaponTryOutPending() {
    int itemId = Level().WeaponTryOutPendingItemId;
    if (itemId <= 0) return;
    const LevelStatsTableRow* row = NextLevelRow();
    auto offered = row ? LevelStatsTrialItemParser::TryParse(row->TrialItem) : std::nullopt;
    // The request stays only while the row still offers the same item. No row or an unreadable
    // offer drops it too.
    if (!offered || offered->itemId != itemId) ClearRequest();
}

void WeaponTryOutSessionService::ApplyBeforeLevelLoadIfPending() {
    if (Level().WeaponTryOutPendingItemId <= 0) return;
    // Else the borrowed bar would be kept as his own.
    TryRestoreAfterRun();
    WeaponsController::EnsureWeaponsInitialized();
    WeaponsController::EnsureHudSlotLayoutInitialized();
    WeaponData* weapon = RequestedWeapon();
    // A request that can't be met is dropped, or it would come up again before every level.
    // Nothing has been changed for it yet.
    if (!weapon) return ClearRequest();

    const std::vector<int> layout = WeaponHudSlotsSave::Get().SlotWeaponIndices;
    BackUp(*weapon, layout);
    // Asked before GivePiece, after which a lent weapon could pass for an owned one.
    bool isOwned = WeaponsController::HasUsableInventoryInstance(weapon);
    PutInFront(WeaponsController::GetWeaponIndex(weapon), layout);
    int lastStage = std::max(static_cast<int>(weapon->Upgrades().size()) - 1, 0);
    // From display level to stage: with six stages, 3 becomes 2, 9 is held at 5, and 0 is held at
    // 0.
    weapon->Save().UpgradeLevel = std::clamp(Level().WeaponTryOutPendingDisplayLevel - 1, 0, lastStage);
    if (!isOwned) GivePiece(*weapon, Level().WeaponTryOutPendingDisplayLevel);
    // The id tells GiveBack which piece to remove again.
    Level().WeaponTryOutAddedInstanceId = isOwned ? 0 : weapon->InstanceId();
    Level().WeaponTryOutRunActive = true;
    // Set anew for each run. TryRestoreAfterRun reads it to see whether the run came to a result.
    Level().WeaponTryOutRunDecided = false;
    KeepOffer();
    // Comes after the last use of the pending level, and also marks the save as changed for
    // everything written above.
    ClearRequest();
    // Slot 0 holds the lent weapon since PutInFront. This also moves the selected index, which is
    // why BackUp kept the old one.
    WeaponsController::SelectWeaponFromHudSlot(0);
    WeaponsController::HudSlotsChanged.Raise();
}

void WeaponTryOutSessionService::ClearPendingForNonCampaignSession() { ClearRequest(); }

void WeaponTryOutSessionService::OnRunDecided() { Level().WeaponTryOutRunDecided = true; }

void WeaponTryOutSessionService::OfferAfterVictory() {
    // Before the other checks, because a victory decides the run even if no offer comes of it.
    OnRunDecided();
    LevelSave& level = Level();
    if (!level.WeaponTryOutRunActive) return;
    // Read from the copy made at the start. Goods of any shop but the one for weapons lead to no
    // offer.
    auto goods = LevelStatsTrialItemGoodsParser::TryParse(level.WeaponTryOutTrialItemGoodsSnapshot);
    if (!goods || goods->shopId != static_cast<int>(ShopId::WeaponPurchase)) return;
    int itemId = ShopItemConfigTable::GetItemIdFromShopGoods(ShopId::WeaponPurchase, goods->subId, goods->goodsId);
    // When the shop knows no item for these goods, their id is tried as an item id itself.
    if (itemId == 0 && ItemTable::Get(goods->goodsId)) itemId = goods->goodsId;
    if (itemId == 0) return;
    level.PendingAutoOpenShopFromTrialVictory = false;
    level.PendingShowWeaponTryOutVictoryPanel = true;
    level.TrialVictoryShopScrollPending = level.TrialVictoryHighlightActive = true;
    level.TrialVictoryWeaponPurchaseSubId = goods->subId;
    level.TrialVictoryRewardItemId = itemId;
    SaveController::MarkAsSaveIsRequired();
}

void WeaponTryOutSessionService::TryRestoreAfterRun() {
    LevelSave& level = Level();
    // Makes a second call do nothing, since the flag is cleared below.
    if (!level.WeaponTryOutRunActive) return;
    WeaponsController::EnsureWeaponsInitialized();
    // Only a reference, so the backup may be cleared no sooner than after the loop.
    const std::vector<int>& layout = level.WeaponTryOutHudSlotsBackup;
    // A backup of another length, such as an empty one, doesn't fit the bar. The slots then stay
    // as they are, while the selection and the weapon are still restored.
    if (layout.size() == WeaponHudSlotsSave::Get().SlotWeaponIndices.size())
        for (std::size_t slot = 0; slot < layout.size(); ++slot)
            WeaponsController::SetHudSlotWeaponIndex(static_cast<int>(slot), layout[slot]);
    WeaponsController::SetSelectedWeaponIndex(level.WeaponTryOutSelectedWeaponBackup);
    for (const Ref<WeaponData>& weapon : WeaponsController::Weapons())
        if (weapon && weapon->ID() == level.WeaponTryOutWeaponId) GiveBack(*weapon, level);

    // A run that was broken off before its result doesn't use up the free trial.
    if (!level.WeaponTryOutRunDecided) level.WeaponTryOutFreeTrialConsumed = false;
    level.WeaponTryOutHudSlotsBackup.clear();
    level.WeaponTryOutRunActive = false;
    level.WeaponTryOutWeaponId.clear();
    level.WeaponTryOutAddedInstanceId = 0;
    SaveController::MarkAsSaveIsRequired();
    WeaponsController::HudSlotsChanged.Raise();
}

}
