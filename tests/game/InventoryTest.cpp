/*
 * Tests the inventory and the rules built on it: piles and single pieces, saving, room, worn gear,
 * fighting power, recycling and random bonuses. Small tables written as text take the place of the
 * game's own, so that each expected number can be worked out from them. Items enter through the
 * one shared model, and the other rules find them there by instance id. The fixture listens to the
 * model and keeps its notices in order, and tests of chance set the random numbers with Draw
 * before they roll.
 */
#include <gmock/gmock.h>

#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/EquipmentTermRoller.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/inventory/TermRoller.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

// Item ids from the table that SetUp writes. The gun has quality 1 and the rifle 2; vest and
// helmet differ in SmallType, which decides where they are worn.
constexpr int Coins = 10000001, Wood = 30, Gun = 20, Rifle = 21, Vest = 50, Helmet = 51;

TermEntry Attribute(int id, int value, int quality = 0) { return {TermEntryKind::Attribute, id, value, quality}; }
TermEntry Buff(int id, int value, int quality = 0) { return {TermEntryKind::Buff, id, value, quality}; }

class InventoryTest : public GameTest {
protected:
    // The tables are written before the base class sets up, so that they are there for whatever it
    // loads. The listeners come after it, so that changes made during the setup are not in the
    // list.
    void SetUp() override {
        WriteTable("ItemTable",
                   "ItemId,TextId,Quality,BigType,SmallType,TabType,WeaponId\n"
                   "10000001,,1,1,10000,0\n30,wood,1,1,10000,2\n40,part,1,3,0,2\n41,cog,1,4,0,4\n"
                   "20,gun,1,2,1,1,Gun_1\n21,rifle,2,2,5,1,Rifle_1\n50,vest,2,5,5001,3\n51,helmet,2,5,5002,3");
        WriteTable("WeaponQualityOfStarTable",
                   "Quality,MaxStar,MaxLevel,FightValueRatio,EquipValueMaxterm,EquipTalentMaxterm,MustQuality,"
                   "PoolofTalentTerm\n"
                   "1,1,10,10000\n2,2,20,20000,0,0,1");
        WriteTable("AttributeTable",
                   "AttributeId,IndexId,type,GroupID,FightValueRatio\n"
                   "hp,101,1,0,50000\nhp_Ratio,10100,2,101\nDamage,104,1\nDamage_Ratio,10400,2,104\n"
                   "RemoteDefense,118901,2,0,20000");
        WriteTable("SkillBuffTable", "IndexId,type\n501,1+101\n502,3");
        // These tables have a heading and no rows. A test that needs bonuses or factors writes its
        // own over them.
        for (const char* name : {"WeaponRandomTermTable", "EquipRandomValueTermTable", "EquipRandomTalentTermTable"})
            WriteTable(name, "ID\n");
        WriteTable("GlobeTable", "ID\n");
        GameTest::SetUp();
        // Both kinds of notice go into one list, so a test can also see their order: "30=4" for
        // the new count of an item, "changed" for the inventory as a whole.
        Model().ItemsChanged.Add(&listener, [this] { told.push_back("changed"); });
        Model().ItemUpdated.Add(&listener,
                                [this](int item, int count) { told.push_back(fmt::format("{}={}", item, count)); });
    }
    // The model is reached statically and does not belong to the test, while the listener dies
    // with it and must be taken off first.
    void TearDown() override {
        Model().ItemsChanged.RemoveAll(&listener);
        Model().ItemUpdated.RemoveAll(&listener);
        GameTest::TearDown();
    }
    static InventoryFlowModel& Model() { return InventoryFlowRuntime::Model(); }
    // Takes the first piece that AddItem returns, so it suits items that come as pieces, such as
    // weapons and gear. The given terms replace any that the piece already has.
    static ItemData& Make(int itemId, std::vector<TermEntry> terms = {}) {
        ItemData& item = *Model().AddItem(itemId, 1, 1).front();
        item.Attributes.Set(AttrKeys::Entry, std::move(terms));
        return item;
    }

    Referable listener;
    std::vector<std::string> told;
};

}

TEST_F(InventoryTest, PilesAreCountedAndEveryChangeIsTold) {
    CurrencyController::Add(CurrencyType::Coins, 30);
    CurrencyController::Add(CurrencyType::Coins, -5);
    CurrencyController::Substract(CurrencyType::Coins, 50);
    CurrencyController::Substract(CurrencyType::Coins, 50);
    // Four calls, two changes. Adding -5 does nothing, 30 - 50 stops at 0, and taking from an
    // empty pile is not told at all.
    EXPECT_THAT(told, ElementsAre("10000001=30", "changed", "10000001=0", "changed"));
    EXPECT_THAT(Model().AddItem(Wood, 0, 1), IsEmpty());
    Model().UpdateItem(Wood, std::numeric_limits<int>::max());
    Model().UpdateItem(Wood, 5);
    // Five more would overflow, so the pile stays at the largest number.
    EXPECT_EQ(Model().GetItemCount(Wood), std::numeric_limits<int>::max());
    Model().UpdateItem(Gun, -5);
    // A pile can be driven below zero through UpdateItem. The total does not show the debt and
    // gives 0.
    EXPECT_EQ(Model().GetItemCount(Gun), -5);
    EXPECT_EQ(Model().GetTotalItemCount(Gun), 0);
}

TEST_F(InventoryTest, ALargerChangeIsToldOnceWhenAllOfItIsMade) {
    {
        auto notices = Model().HoldBackNotices();
        Model().UpdateItem(Wood, 7);
        ItemData* gun = Model().AddItem(Gun, 1, 1).front();
        {
            // The inner guard ends first and must tell nothing, since the outer one is still
            // holding back.
            auto inner = Model().HoldBackNotices();
            Model().UpdateItem(Wood, -3);
            Model().TryRemoveCommittedInstance(Gun, gun->InstanceId);
        }
        EXPECT_THAT(told, IsEmpty());
    }
    // Wood went to 7 and back to 4, and the final count alone is told. The gun came and went, and
    // has no count of its own to tell.
    EXPECT_THAT(told, ElementsAre("30=4", "changed"));
}

TEST_F(InventoryTest, WeaponsComeAsSinglePiecesToldOnce) {
    std::vector<ItemData*> guns = Model().AddItem(Gun, 3, 5);
    EXPECT_THAT(told, ElementsAre("changed"));
    ASSERT_EQ(guns.size(), 3u);
    // Pieces made here have negative ids, and those of one call follow each other upwards.
    EXPECT_EQ(guns[2]->InstanceId, guns[0]->InstanceId + 2);
    EXPECT_LT(guns[2]->InstanceId, 0);
    // The level asked for is kept as InitLevel. Level, which upgrades raise, starts at 1.
    EXPECT_EQ(guns[2]->Attributes.TryGetInt(AttrKeys::InitLevel), 5);
    EXPECT_EQ(guns[2]->Level, 1);
    EXPECT_TRUE(guns[0]->IsNew());
    EXPECT_FALSE(guns[1]->IsNew());  // no stronger than the first
    EXPECT_TRUE(Model().AddItem(Gun, 1, 6).front()->IsNew());
    // An unknown weapon gives null instead of a piece.
    EXPECT_EQ(Model().AddEquipmentItem("nothing", 1, Rarity::White, true), nullptr);
    EXPECT_EQ(Model().GetTotalItemCount(Gun), 4);
    // Weapons are held as pieces, so their pile is empty while the total counts all four.
    EXPECT_EQ(Model().GetItemCount(Gun), 0);
}

TEST_F(InventoryTest, EverythingComesBackWithTheSave) {
    ItemData& gun = Make(Gun, {Attribute(104, 7), Buff(501, 9, 2)});
    gun.SetLocked(true);
    gun.Attributes.Set("Charm", std::string("鲤鱼"));
    gun.Attributes.Set("Wear", 0.1f);
    std::int64_t id = gun.InstanceId;
    Model().UpdateItem(Coins, 120);
    Model().ExpandCapacity(InventoryTab::Resources, 15);
    SaveController::Save(true, false);
    // Builds the game again from what was saved. The old pointers into the model are not used
    // after this, which is why the id was kept.
    StartGame();  // nobody has logged in, so the same save is read again
    ItemData* read = Model().GetItemData(id);
    ASSERT_NE(read, nullptr);
    EXPECT_THAT(read->Terms(), ElementsAre(Attribute(104, 7), Buff(501, 9, 2)));
    EXPECT_TRUE(read->IsLocked() && read->IsNew());
    EXPECT_EQ(read->Attributes.TryGetString("Charm"), "鲤鱼");
    EXPECT_EQ(read->Attributes.TryGetFloat("Wear"), 0.1f);
    // A whole number can be read as a float, but a float such as Wear is not given out as an int.
    EXPECT_EQ(read->Attributes.TryGetFloat(AttrKeys::InitLevel), 1.0f);
    EXPECT_FALSE(read->Attributes.TryGetInt("Wear"));
    EXPECT_EQ(Model().GetItemCount(Coins), 120);
    // The tab starts with 30 slots, and 15 were bought.
    EXPECT_EQ(Model().GetSlotCapacity(InventoryTab::Resources), 45);
}

TEST_F(InventoryTest, ANewPlayerDoesNotGetTheLastOnesThings) {
    Model().UpdateItem(Coins, 120);
    PlayerProfileManager::EnsureLocalProfile();
    // The coins were not saved and are in memory alone, so loading the new profile has to clear
    // the model and not just add to it.
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Model().GetItemCount(Coins), 0);
    EXPECT_THAT(Model().ItemMap(), IsEmpty());
}

TEST_F(InventoryTest, PagesListWhatBelongsToThem) {
    Model().AddItem(Rifle, 1, 1);
    Model().AddItem(Gun, 2, 1);
    for (int item : {Coins, Wood, 40, 41, Vest}) Model().AddItem(item, 1, 1);
    // The pile is now empty but keeps its entry, so it is still listed below while it uses no
    // slot.
    Model().UpdateItem(Wood, -1);
    auto ids = [](const std::vector<ItemData*>& items) {
        std::vector<int> found;
        for (const ItemData* item : items) found.push_back(item->ItemId);
        return found;
    };
    // The rifle was added first, so the list is sorted and does not follow the order of arrival.
    EXPECT_THAT(ids(Model().GetItemDatas(InventoryTab::Weapons)), ElementsAre(Gun, Gun, Rifle));
    EXPECT_THAT(ids(Model().GetItemDatas(InventoryTab::Resources)), ElementsAre(Wood, 40));
    EXPECT_THAT(ids(Model().GetItemDatas(InventoryTab::Equipment)), ElementsAre(41, Vest));
    // Coins belong to none of the three tabs above and are found by their SmallType. Wood comes
    // first, having the lower id.
    EXPECT_THAT(ids(Model().GetItemDatas(ItemTableType::Unknown, BigType::None, 10000)), ElementsAre(Wood, Coins));
    EXPECT_EQ(Model().GetUsedSlotCount(InventoryTab::Resources), 1) << "what is used up takes no room";
}

TEST_F(InventoryTest, RoomCostsMoreWithEverySlot) {
    // Each slot beyond the first 30 costs 5 more than the one before: 5 + 10 + 15 = 30.
    EXPECT_EQ(Model().GetCapacityUpgradeDiamondCost(InventoryTab::Weapons, 3), 30);
    // 7 is raised to the least, 30, and 700 is lowered to the most, 100, as the last two checks
    // show.
    Model().SetSlotCapacities(98, 7, 700);
    // Five are asked for but two are left. They are the 69th and the 70th beyond 30, so the price
    // is 345 + 350 = 695.
    EXPECT_EQ(Model().GetCapacityUpgradeDiamondCost(InventoryTab::Weapons, 5), 695);
    Model().ExpandCapacity(InventoryTab::Weapons, 5);
    EXPECT_EQ(Model().GetSlotCapacity(InventoryTab::Weapons), 100);
    EXPECT_EQ(Model().GetCapacityUpgradeDiamondCost(InventoryTab::Weapons, 1), 0);
    // A negative number of slots takes none away.
    Model().ExpandCapacity(InventoryTab::Resources, -5);
    EXPECT_EQ(Model().GetSlotCapacity(InventoryTab::Resources), 30);
    EXPECT_EQ(Model().GetSlotCapacity(InventoryTab::Equipment), 100);
}

TEST_F(InventoryTest, APieceIsTakenOnlyIfItIsStillTheSame) {
    std::int64_t vest = Make(Vest).InstanceId;
    ASSERT_TRUE(EquipmentWearSlots::TryEquip(vest));
    // The instance exists but is a vest, so the item id does not match and the piece stays.
    EXPECT_FALSE(Model().TryRemoveCommittedInstance(Helmet, vest));
    EXPECT_TRUE(Model().TryRemoveCommittedInstance(Vest, vest));
    EXPECT_FALSE(Model().TryRemoveCommittedInstance(Vest, vest));
    EXPECT_TRUE(EquipmentWearSlots::IsSlotEmpty(0));  // whoever gets this id later is not worn at once
}

TEST_F(InventoryTest, GearFitsOnePlace) {
    std::int64_t vest = Make(Vest).InstanceId, other = Make(Vest).InstanceId, gun = Make(Gun).InstanceId;
    LogCapture log;
    // Slot 1 is not the place for a vest. Without a slot, TryEquip finds the place from the
    // SmallType, here slot 0.
    EXPECT_FALSE(EquipmentWearSlots::TryEquip(1, vest));
    EXPECT_TRUE(EquipmentWearSlots::TryEquip(vest));
    // The slot is taken, and the new vest replaces the old one without an unequip before it.
    EXPECT_TRUE(EquipmentWearSlots::TryEquip(0, other));
    EXPECT_EQ(EquipmentWearSlots::GetEquippedInstanceId(0), other);
    EXPECT_FALSE(EquipmentWearSlots::TryEquip(gun));
    EXPECT_TRUE(log.Contains("[EquipmentWearSlots] TryEquip: SmallType=1 非装备槽类型"));
    EXPECT_FALSE(EquipmentWearSlots::TryEquip(4, 0));
    EXPECT_TRUE(EquipmentWearSlots::TryUnequipByInstanceId(other));
    // An instance id of 0 means no piece, so it must not match a slot that is empty.
    EXPECT_FALSE(EquipmentWearSlots::TryUnequipByInstanceId(0));
    EXPECT_EQ(EquipmentWearSlots::TryGetEquippedItem(0), nullptr);
}

TEST_F(InventoryTest, BonusesFoldIntoTheirBaseAttributePieceByPiece) {
    std::int64_t vest = Make(Vest, {Attribute(AttributeIndexId::Damage, 100), Attribute(10400, 2000), Attribute(7, 5),
                                    Buff(501, 50), Buff(502, 99)})
                            .InstanceId;
    std::int64_t helmet = Make(Helmet, {Attribute(AttributeIndexId::hp, 70), Attribute(10400, 1000)}).InstanceId;
    // Bonuses count in ten thousandths: 100 damage and 2000 make 120. Buff 501 has the type 1+101
    // and adds its 50 to hp, buff 502 has another type and is left out, and attribute 7, which has
    // no row, passes unchanged.
    EXPECT_THAT(Model().GetMergedAttributeTermValuesByInstanceId(vest),
                ElementsAre(Pair(7, 5), Pair(101, 50), Pair(104, 120)));
    // A bonus without a base gives 0 but still has its entry.
    EXPECT_THAT(Model().GetMergedAttributeTermValuesByInstanceId(helmet), ElementsAre(Pair(101, 70), Pair(104, 0)));
    EquipmentWearSlots::TryEquip(vest);
    EquipmentWearSlots::TryEquip(helmet);
    // Each piece is folded before the sums are made. The helmet's 1000 finds no damage of its own
    // and does not raise the vest's; thrown together they would give 130.
    EXPECT_THAT(Model().GetMergedEquippedWearSlotAttributes(), ElementsAre(Pair(7, 5), Pair(101, 120), Pair(104, 120)));
}

TEST_F(InventoryTest, PowerGrowsWithLevelsQualityAndBonuses) {
    WriteTable("GlobeTable", "ID,Value\n3,11000\n4,12000\n21,20000");
    ItemData& gun = Make(Gun);
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(gun), 500);
    // Row 3 of the table makes each level worth 1.1 times the one before. Row 4 adds a factor of
    // 1.2 at level 10, hence the longer product below.
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(gun, 2), 550);
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(gun, 10), std::floor(500 * std::pow(1.1, 9) * 1.2));
    gun.Attributes.Set(AttrKeys::InitLevel, 3);
    // Row 21 doubles the value with each initial level above the first: 500 * 2 * 2.
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(gun), 2000);
    gun.Attributes.Set(AttrKeys::Entry, std::vector{Attribute(101, 2000), Buff(501, 9999)});
    // hp has the ratio 50000, which is 5, so 2000 ten thousandths count as 1 and double the 2000.
    // The buff does not count on a weapon.
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(gun), 4000);
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(Make(Rifle)), 2000);  // quality 2, twice as much each
    // An item without a row in the table has no value, and -1 tells it from a value of 0.
    EXPECT_EQ(FightValueHelper::CalcEquipFightValue(ItemData(999)), -1);
    EquipmentWearSlots::TryEquip(Make(Vest, {Buff(501, 1000), Attribute(101, 1000)}).InstanceId);
    // On worn gear the buff is folded into hp first: 1000 + 1000 make 0.2, and times 5 that is 1.
    EXPECT_FLOAT_EQ(FightValueHelper::CalcEquippedWearFightPowerRatio(), 1);
    // The value is negative and still adds power: 0.1 times the ratio of 2 gives the 0.2 more.
    EquipmentWearSlots::TryEquip(Make(Helmet, {Attribute(118901, -1000)}).InstanceId);  // less damage taken
    EXPECT_FLOAT_EQ(FightValueHelper::CalcEquippedWearFightPowerRatio(), 1.2f);
}

TEST_F(InventoryTest, RecycledWeaponsGiveBackWhatTheyHaveCost) {
    WriteTable("WeaponLevelUpTable",
               "Level,FragmentNumber,ComponentNumber,NeedItems\n1,10,2,30+5\n2,10,2,30+5;0+7\n3,9,1,30+4\n4,99,99,");
    WriteTable("WeaponFragmentTypeTable", "TypeId,FragmentItemID,ComponentItemID\nGun_1,40,41");
    ItemData &gun = Make(Gun), &rifle = Make(Rifle);
    gun.Level = 3;
    // Row 3 is the price of the step from level 3 to 4. Fragments and components are numbers in
    // the table, and the gun's type tells which items they are, 40 and 41.
    EXPECT_THAT(FightValueHelper::GetLevelUpMaterials(gun),
                ElementsAre(NeedItemEntry{30, 4}, NeedItemEntry{40, 9}, NeedItemEntry{41, 1}));
    EXPECT_FALSE(WeaponUpgradeChecker::CanUpgrade(gun));
    for (int item : {30, 40, 41}) Model().UpdateItem(item, 10);
    EXPECT_TRUE(WeaponUpgradeChecker::CanUpgrade(gun));
    // Takes the stock away again, so that the counts told below are the rewards alone.
    for (int item : {30, 40, 41}) Model().UpdateItem(item, -10);
    gun.Level = 10;
    EXPECT_TRUE(WeaponUpgradeChecker::IsMaxLevel(gun));
    gun.Level = 3;
    // The gun is named twice and must be paid for once. Wood is an item id, not a piece, and is
    // passed over.
    std::vector ids = {gun.InstanceId, rifle.InstanceId, gun.InstanceId, std::int64_t{Wood}};
    told.clear();
    // A weapon gives back one step for each level it has. The gun's three make 15 wood, 30
    // fragments and 6 components; the rifle's one makes 5 wood, as its type has no fragments. The
    // 7 of item 0 are dropped.
    EXPECT_THAT(
        Model().ApplyWeaponRecycleBatch(ids),
        ElementsAre(RecycleSettlementReward{30, 20}, RecycleSettlementReward{40, 30}, RecycleSettlementReward{41, 6}));
    EXPECT_THAT(told, ElementsAre("30=20", "40=30", "41=6", "changed"));
    // The pieces are gone, so the same ids bring nothing a second time.
    EXPECT_THAT(Model().ApplyWeaponRecycleBatch(ids), IsEmpty());
    EXPECT_EQ(Model().GetItemCount(Wood), 20);
    EXPECT_THAT(Model().GetItemDatas(InventoryTab::Weapons), IsEmpty());
}

TEST_F(InventoryTest, WeaponBonusesNeverRepeat) {
    WriteTable("WeaponRandomTermTable",
               "ID,Type,Value,MIN,MAX,Probability\n1,1,104,10,10,1\n2,2,501,5,8,3\n3,1,101,1,1,0");
    Draw({0.25, 0.99, 0.5, 0});
    // The weights 1 and 3 make 4, and 0.25 of that is just past row 1, so row 2 comes first; 0.99
    // picks the top of 5 to 8. Row 1 is what remains. Row 3 has no weight, so five bonuses were
    // asked for and two come.
    EXPECT_THAT(TermRoller::Roll(5), ElementsAre(Buff(501, 8), Attribute(104, 10)));
    EXPECT_EQ(TermRoller::GetTermCount(4), 5);
    // Outside the known qualities the count falls back to one.
    EXPECT_EQ(TermRoller::GetTermCount(5), 1);
    EXPECT_EQ(TermRoller::GetTermCount(-1), 1);
    // Saves from before bonuses had a kind name a row of this table.
    TermEntry old{TermEntryKind::Unknown, 2, 6, 0}, unknown{TermEntryKind::Unknown, 9, 6, 0};
    old.NormalizeLegacyIfNeeded();
    unknown.NormalizeLegacyIfNeeded();
    EXPECT_EQ(old, Buff(501, 6));
    // Row 9 does not exist, so the term cannot be translated and keeps its number.
    EXPECT_EQ(unknown.TermId, 9);
}

TEST_F(InventoryTest, GearBonusesHaveQualitiesOfTheirOwn) {
    WriteTable("WeaponQualityOfStarTable",
               "Quality,MaxStar,MaxLevel,EquipValueMaxterm,EquipTalentMaxterm,MustQuality,PoolofTalentTerm\n"
               "1,1,1,3,1,2,1+1;3+1\n2,1,1,2,0,3,2+0;4+0");
    WriteTable("EquipRandomValueTermTable",
               "ID,Type,Value,Probability,RandomValueZone\n1,1,101,1,10+19;20+29;30+39\n2,1,101,5,1+1\n3,1,104,1,500+"
               "300\n4,9,7,99,1+1");
    WriteTable("EquipRandomTalentTermTable", "ID,Type,Value,Probability,RandomValueZone\n1,1,501,1,+5");
    // Two more qualities, two values with their amounts until the table runs out, then the only talent.
    Draw({0.6, 0.1, 0, 0.5, 0, 0, 0});
    // Quality 2 is certain and 0.6 picks 3 from the pool. Row 1 at quality 2 has the zone 20 to
    // 29, whose middle is 25. Row 2 names attribute 101 again and is out, so row 3 follows, with
    // one zone for all qualities and its ends turned round: the lowest is 300. Row 4 has a type
    // that is not used, whatever its weight.
    EXPECT_THAT(EquipmentTermRoller::RollForEquipment(1),
                ElementsAre(Attribute(101, 25, 2), Attribute(104, 300, 3), Buff(501, 0, 2)));
    Draw({});
    // The certain quality 3 comes first. Both weights of the pool are 0, so its first entry, 2, is
    // taken.
    EXPECT_THAT(EquipmentTermRoller::BuildQualitySlotList(*WeaponQualityOfStarTable::Get(2), 2), ElementsAre(3, 2));
    LogCapture log;
    // Without a row for the quality there is nothing to roll from: the list is empty and the log
    // says why.
    EXPECT_THAT(EquipmentTermRoller::RollForEquipment(7), IsEmpty());
    EXPECT_TRUE(log.Contains("[EquipmentTermRoller] WeaponQualityOfStarTable 无 Quality=7"));
}

}
