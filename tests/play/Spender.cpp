/*
 * Spends what a simulated player has earned by calling the rules directly, without any page.
 * LookAfterThings is the round between two levels, and its steps share one backpack, so each finds
 * what the earlier ones left. For weapons, Promise picks one of each family, TakeApart recycles
 * the others and Raise spends the parts. For gear, Make or MergeGear fills a bench and Settle
 * crafts from it. Settle also notes in savedForGear the price of what could not be paid, and
 * BuyParcels leaves that much untouched.
 */
#include "tests/play/Spender.h"

#include <algorithm>
#include <map>

#include "game/rules/campaign/ChestRewardGenerator.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/parcels/ChestOpenFlowController.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/shop/DailyDeals.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponDamage.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "game/rules/workshop/WorkshopCraft.h"
#include "game/rules/workshop/WorkshopMaterials.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

namespace {

InventoryFlowModel& Backpack() { return InventoryFlowRuntime::Model(); }

int QualityOf(int itemId) { return itemId > 0 ? ItemTable::Get(itemId)->Quality : 0; }
// An empty slot counts as quality 0, so a piece of quality 1 is already better than nothing.
int WornQuality(int slot) {
    const ItemData* piece = EquipmentWearSlots::TryGetEquippedItem(slot);
    return piece ? QualityOf(piece->ItemId) : 0;
}

// Nobody looks at the rewards one by one.
struct NoView : IView<ChestOpenRewardFlowModel> {
    void Apply(const ChestOpenRewardFlowModel&) override {}
};

// Reaching exactly the recipe's unlock level is enough. Make asks this itself, so its callers need
// not.
bool IsOpen(const WorkShopFunctionRow& recipe) {
    return FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::FeatureWorkshop) &&
           WorkShopSave::Get().Level >= recipe.UnlockLevel;
}

// Those included that the workshop can make of smaller ones.
int CogsWith(std::map<int, int>& refund, int cog) {
    int count = Backpack().GetItemCount(cog) + refund[cog];
    for (const WorkShopFunctionRow* recipe : WorkshopRecipes::OfType(WorkshopMakeType::Upgrade))
        if (recipe->ShowItemIcon.ItemId == cog && IsOpen(*recipe) && !recipe->NeedItems.empty())
            count += CogsWith(refund, recipe->NeedItems[0].ItemId) / recipe->NeedItems[0].Count;
    return count;
}

}

// The order matters: parcels and rewards come first so that their contents can be used, and
// parcels are bought last with what is left. Rewards are taken once more because equipping,
// recycling and raising report to the tasks and may have completed some.
void Spender::LookAfterThings(bool isLeaving) {
    OpenParcels(isLeaving);
    TakeRewards();
    ChooseWeapons();
    // Settle can only raise this, so it must be cleared in each round. It is cleared after
    // ChooseWeapons because making cogs goes through Settle too, and their price is not to count
    // as gear.
    savedForGear = 0;
    MakeGear();
    MergeGear();
    WearTheBest();
    BuyParcels();
    TakeRewards();
}

void Spender::TakeRewards() {
    // Goes on until a claim is refused, as the task that follows may be done already.
    while (MainTaskService::TryClaimCurrentReward()) {
    }
}

void Spender::OpenParcels(bool isLeaving) {
    std::vector<int> waiting;
    for (int slot = 0; slot < ChestSlotController::MAX_SLOTS; ++slot) {
        if (ChestSlotController::GetChestItemId(slot) <= 0) continue;
        if (!ChestSlotController::IsReady(slot)) {
            waiting.push_back(slot);
            continue;
        }
        NoView view;
        ChestOpenFlowController flow(view);
        flow.BeginOpen(slot, ChestSlotController::GetChestItemId(slot), ChestSlotController::PrepareChestRewards(slot));
        while (flow.RevealNext()) {
        }
        flow.ShowSummary();
        flow.Receive();
    }
    // One parcel is started at most, and none while another is opening. The test for an empty list
    // also protects the lines below, since minmax_element would return end iterators that must not
    // be dereferenced. With a single parcel waiting, shortest and longest are the same.
    if (waiting.empty() || ChestSlotController::HasActiveOpeningSlot(-1)) return;
    // Small ones while he plays, the longest while he is away.
    auto [shortest, longest] =
        std::ranges::minmax_element(waiting, {}, &ChestSlotController::GetConfiguredOpenDurationSeconds);
    ChestSlotController::StartOpening(isLeaving ? *longest : *shortest);
}

void Spender::VisitShop() {
    if (!FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::CommerceShop)) return;
    for (int card = 1; card <= DailyDeals::CardCount; ++card) {
        const ShopItemConfigRow* deal = DailyDeals::GetRow(card, DailyDeals::PickDailyRowGoodsIdForCardSlot(card, 0));
        if (!deal) continue;
        ItemAmount price = deal->Price(), goods = deal->Goods();
        // A deal without a price is the gift. It has to pass by CanEasilyPay, which accepts prices
        // in coins and nothing else.
        bool isGift = !price.IsSomething();
        if (!isGift && !CanEasilyPay(price)) continue;
        if (!isGift) Backpack().UpdateItem(price.itemId, -price.amount);
        Backpack().AddItem(goods.itemId, goods.amount, 1);
    }
}

// Asks for four times the price on top of what is saved: at a price of 500 with 1000 saved he
// needs 3000 coins. Any other currency is refused, which keeps the diamonds.
bool Spender::CanEasilyPay(ItemAmount price, int saved) {
    constexpr int Easily = 4;
    return price.itemId == ItemTableGameCurrencyItemIds::CoinsItemId &&
           Backpack().GetItemCount(price.itemId) >= saved + Easily * price.amount;
}

// The small one can be had at any time, for coins that he needs for no gear.
void Spender::BuyParcels() {
    if (!FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::CommerceShop)) return;
    const ShopItemConfigRow* parcel = ShopItemConfigTable::GetByShopAndOrder(ShopId::TreasureBox, 1);
    ItemAmount price = parcel->Price();
    // Both conditions are asked anew for each parcel, since its contents change the coins and the
    // room. ChooseWeapons can also raise savedForGear in between, when coins for cogs are missing.
    while (CanEasilyPay(price, savedForGear) && HasRoomForGear()) {
        Backpack().UpdateItem(price.itemId, -price.amount);
        // A reward with a weapon level below 1 is added with level 1.
        for (const ChestRewardResult& reward : ChestRewardGenerator::Generate(parcel->Goods().itemId))
            Backpack().AddItem(reward.DropItemId, reward.Amount, std::max(reward.WeaponLevel, 1));
        ChooseWeapons();
        WearTheBest();
    }
}

// ---- weapons ----

void Spender::ChooseWeapons() {
    std::map<int, Weapons> families;  // by the parts they are raised with
    for (ItemData* item : Backpack().GetItemDatas(ItemTableType::Unknown, BigType::Weapon, 0))
        families[WeaponFragmentTypeTable::Get(ItemTable::GetWeaponId(item->ItemId))->FragmentItemID].push_back(item);
    Weapons best, spare;
    for (const auto& [parts, family] : families) {
        // A family exists only once a weapon was put into it, so there is always a maximum to
        // dereference. The copy below compares with best.back() and must therefore follow this
        // push.
        best.push_back(
            *std::ranges::max_element(family, {}, [&](const ItemData* weapon) { return Promise(*weapon, family); }));
        std::ranges::copy_if(family, std::back_inserter(spare),
                             [&](const ItemData* weapon) { return weapon != best.back(); });
    }
    auto strength = [](const ItemData* weapon) { return Strength(*weapon, weapon->Level); };
    std::ranges::sort(best, std::ranges::greater(), strength);
    // The chosen weapons are put into the slots before the others are taken apart, so the slots
    // have been given weapons that stay.
    Carry(best);
    TakeApart(spare);
    // Goes from the strongest down, so that it has the first call on cogs and coins, which
    // families may share. Levels can change the ranking, hence the second sort and Carry.
    for (ItemData* weapon : best) Raise(*weapon);
    std::ranges::sort(best, std::ranges::greater(), strength);
    Carry(best);
}

// Spreads the reload over the magazine. With 12 rounds, 1 bullet a shot, 4 shots a second and a
// reload of 1 second, 12 shots take 3 + 1 seconds, so the rate is 3, and 10 damage makes 30 a
// second. Without ammunition to count, the plain rate stays. A weapon with no known damage has
// strength 0.
double Spender::Strength(const ItemData& weapon, int atLevel) {
    constexpr double PelletsThatHit = 1.16;
    const WeaponUpgrade* gun = WeaponsController::GetWeapon(ItemTable::GetWeaponId(weapon.ItemId))->GetUpgrade(0);
    double bullets = gun->BulletsPerShot().firstValue;
    double shots = gun->MaxAmmo() / std::max(bullets, 1.0), rate = gun->FireRate();
    if (shots > 0) rate = shots / (shots / rate + gun->ReloadCooldown());
    return WeaponDamage::OfPiece(weapon, atLevel).value_or(0) * rate * bullets * (bullets > 1 ? PelletsThatHit : 1);
}

// Plays the upgrades through on local counts. With 50 parts, enough cogs and steps of 20, 25 and
// 30 from level 3, the third step would leave -25, so the strength at level 5 is returned. Coins
// are not considered. This way a weapon that is weaker now can win over one that is already near
// its highest level.
double Spender::Promise(const ItemData& weapon, const Weapons& family) {
    const WeaponFragmentTypeRow& made = *WeaponFragmentTypeTable::Get(ItemTable::GetWeaponId(weapon.ItemId));
    std::vector<std::int64_t> others;
    for (const ItemData* other : family)
        if (other != &weapon) others.push_back(other->InstanceId);
    std::map<int, int> refund;
    for (const RecycleSettlementReward& back : Backpack().GetWeaponRecycleSettlementRewards(others))
        refund[back.ItemId] = back.Count;
    int parts = Backpack().GetItemCount(made.FragmentItemID) + refund[made.FragmentItemID];
    int cogs = CogsWith(refund, made.ComponentItemID);
    int level = weapon.Level;
    for (; level < FightValueHelper::GetMaxLevel(weapon); ++level) {
        const WeaponLevelUpRow* step = WeaponLevelUpTable::Get(level);
        parts -= step->FragmentNumber;
        cogs -= step->ComponentNumber;
        if (parts < 0 || cogs < 0) break;
    }
    return Strength(weapon, level);
}

void Spender::Carry(const Weapons& weapons) {
    for (int slot = 0; ItemData * item : weapons) {
        WeaponData* weapon = WeaponsController::GetWeapon(ItemTable::GetWeaponId(item->ItemId));
        int index = WeaponsController::GetWeaponIndex(weapon);
        // Several pieces can share one weapon id, so the weapon is told which of them it stands
        // for.
        weapon->SetSaveInstanceId(item->InstanceId);
        // Cleared first, so that a weapon that changes its place does not stay in its old slot as
        // well.
        WeaponsController::ClearWeaponArrayIndexFromAllHudSlots(index);
        WeaponsController::SetHudSlotWeaponIndex(slot++, index);
        MainTaskService::Report(MainTaskEventType::ItemEquipped, item->ItemId, 0);
    }
    WeaponsController::SelectWeaponFromHudSlot(0);
}

void Spender::TakeApart(const Weapons& weapons) {
    // Without this, a recycling of zero weapons would be reported to the tasks.
    if (weapons.empty()) return;
    std::vector<std::int64_t> ids;
    for (const ItemData* weapon : weapons) ids.push_back(weapon->InstanceId);
    Backpack().ApplyWeaponRecycleBatch(ids);
    MainTaskService::Report(MainTaskEventType::ItemRecycled, static_cast<int>(ids.size()), 0);
}

void Spender::Raise(ItemData& weapon) {
    // The first material is taken as the parts and the last as the cogs. Cogs are made only when
    // the parts suffice, as they would otherwise be spent on a step that cannot be taken.
    auto isShortOfCogsOnly = [&] {
        const auto needs = FightValueHelper::GetLevelUpMaterials(weapon);
        return !needs.empty() && Backpack().GetItemCount(needs.front().ItemId) >= needs.front().Count;
    };
    auto makeCogs = [&] {
        for (const WorkShopFunctionRow* recipe : WorkshopRecipes::OfType(WorkshopMakeType::Upgrade))
            if (recipe->ShowItemIcon.ItemId == FightValueHelper::GetLevelUpMaterials(weapon).back().ItemId &&
                Make(*recipe))
                return true;
        return false;
    };
    while (!WeaponUpgradeChecker::IsMaxLevel(weapon)) {
        if (WeaponUpgradeChecker::CanUpgrade(weapon)) {
            // Paid before the level goes up, because the materials are looked up by the weapon's
            // present state.
            for (const NeedItemEntry& need : FightValueHelper::GetLevelUpMaterials(weapon))
                Backpack().UpdateItem(need.ItemId, -need.Count);
            ++weapon.Level;
            Backpack().NotifyItemsChangedAfterInPlaceEdit();
            MainTaskService::Report(MainTaskEventType::ItemLevelChanged, weapon.ItemId, weapon.Level);
        } else if (!isShortOfCogsOnly() || !makeCogs()) return;
    }
}

// ---- gear ----

bool Spender::Make(const WorkShopFunctionRow& recipe) {
    if (!IsOpen(recipe)) return false;
    WorkshopBench bench;
    for (const WorkshopPackRow& row : WorkshopMaterials::List(Backpack(), recipe, bench)) {
        if (row.NeedType1LineIndex < 0) return false;
        int count = recipe.NeedItems[static_cast<std::size_t>(row.NeedType1LineIndex)].Count;
        if (row.Count < count) return false;
        WorkshopMaterials::Commit(bench, recipe, row, count);
    }
    return !bench.Slots.empty() && Settle(recipe, bench);
}

bool Spender::Settle(const WorkShopFunctionRow& recipe, const WorkshopBench& bench) {
    WorkshopObstacle obstacle = WorkshopCraft::FindObstacle(Backpack(), recipe, bench);
    // Keeps the highest price, not the sum: 3000 and then 5000 missing means that 5000 is saved.
    if (obstacle.MissingItemId != 0) savedForGear = std::max(savedForGear, recipe.NeedMoney.front().Count);
    if (!obstacle.TextId.empty()) return false;
    WorkshopCraft::Settle(Backpack(), recipe, bench);
    return true;
}

// With a capacity of 30 there is room at 24 used slots but not at 25, so five stay free after one
// more piece.
bool Spender::HasRoomForGear() {
    constexpr int RoomToKeep = 5;
    return Backpack().GetUsedSlotCount(InventoryTab::Equipment) + RoomToKeep <
           Backpack().GetSlotCapacity(InventoryTab::Equipment);
}

// What he lacks, best first. When nothing better can be made: more of the worst that he wears, to turn three into one.
void Spender::MakeGear() {
    struct Gear {
        const WorkShopFunctionRow* recipe;
        int slot, quality;
    };
    std::vector<Gear> open;
    for (const WorkShopFunctionRow* recipe : WorkshopRecipes::OfType(WorkshopMakeType::Craft)) {
        const ItemTableRow* product = ItemTable::Get(recipe->ShowItemIcon.ItemId);
        if (auto slot = EquipmentWearSlots::TryGetSlotIndex(product->SmallType); slot && IsOpen(*recipe))
            open.push_back({recipe, *slot, product->Quality});
    }
    std::ranges::sort(open, std::ranges::greater(), [](const Gear& gear) { return gear.recipe->Id; });
    // Reads what is worn at the moment of the call. In the loop below a recipe thus stops being
    // better once its piece is worn.
    auto isBetter = [](const Gear& gear) { return gear.quality > WornQuality(gear.slot); };
    bool isLacking = std::ranges::any_of(open, isBetter);
    int worst = 0;
    // The lowest quality worn in those slots that an open recipe can fill. It stays 0 without any,
    // as min_element needs something to point to.
    if (!open.empty())
        worst = WornQuality(
            std::ranges::min_element(open, {}, [](const Gear& gear) { return WornQuality(gear.slot); })->slot);
    // Whether something better can be made was settled before the loop and does not change in it.
    // When nothing can, recipes of the worst quality repeat until materials or room run out.
    for (const Gear& gear : open)
        while ((isLacking ? isBetter(gear) : gear.quality == worst) && HasRoomForGear() && Make(*gear.recipe))
            WearTheBest();
}

void Spender::MergeGear() {
    for (const WorkShopFunctionRow* recipe : WorkshopRecipes::OfType(WorkshopMakeType::EquipmentRecombine)) {
        if (!IsOpen(*recipe)) continue;
        std::vector<WorkshopPackRow> spare = WorkshopMaterials::List(Backpack(), *recipe, {});
        std::erase_if(spare, [](const WorkshopPackRow& row) { return !row.BlockedTextId.empty(); });
        // One batch per recipe and call: with 3 to a batch and 7 free pieces, the first 3 are
        // merged and 4 remain for a later round.
        std::size_t perBatch = static_cast<std::size_t>(std::max(recipe->TypeItemNumbers, 1));
        if (spare.size() < perBatch) continue;
        WorkshopBench bench;
        for (std::size_t i = 0; i < perBatch; ++i) WorkshopMaterials::Commit(bench, *recipe, spare[i], 1);
        if (Settle(*recipe, bench)) WearTheBest();
    }
}

// Only a strictly better piece replaces what is worn, so equal ones cause no change and no report.
// If quality 2 is worn and 3 and 4 are found in that order, both are put on in turn.
void Spender::WearTheBest() {
    for (ItemData* piece : Backpack().GetItemDatas(ItemTableType::Unknown, BigType::Equipment, 0)) {
        auto slot = EquipmentWearSlots::TryGetSlotIndex(ItemTable::Get(piece->ItemId)->SmallType);
        if (!slot || QualityOf(piece->ItemId) <= WornQuality(*slot)) continue;
        EquipmentWearSlots::TryEquip(piece->InstanceId);
        MainTaskService::Report(MainTaskEventType::ItemEquipped, piece->ItemId, 0);
    }
}

}
