/*
 * Checks how the game's CSV tables are read, from cutting a line into cells up to typed rows,
 * their lookups and the small formats inside cells. Most tests write a short text with broken or
 * repeated rows and then ask the table's static functions. When a table has been asked before and
 * its text changes, the test calls Reload before asking again. One test reads the game's own
 * content instead and compares row counts with line counts.
 */
#include <gmock/gmock.h>

#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/DropPoolTable.h"
#include "game/rules/tables/EquipRandomTermTables.h"
#include "game/rules/tables/FunctionUnlockTable.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LevelStatsTable.h"
#include "game/rules/tables/LevelStatsTrialParsers.h"
#include "game/rules/tables/SkillBuffTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/rules/tables/WeaponBaseTable.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/tables/WeaponLevelUpTable.h"
#include "game/rules/tables/WeaponQualityOfStarTable.h"
#include "game/rules/tables/WeaponRandomTermTable.h"
#include "game/rules/tables/WeaponStatsTable.h"
#include "game/rules/tables/WorkShopFunctionTables.h"
#include "game/rules/tables/WorkShopLevelUpTable.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

using TablesTest = GameTest;

TEST(CsvTableReader, SplitsCells) {
    // A quote counts only at the very start of a cell: after a space it is plain text. The closing
    // quote ends the cell, so "x"y gives two cells, and a doubled quote is no escape. One empty
    // cell at the end of a line is dropped: "a,b," gives two cells and "a,," gives "a" and an
    // empty one.
    struct {
        std::string_view line;
        std::vector<std::string_view> cells;
    } cases[] = {{"a,\"b,c\",d", {"a", "b,c", "d"}},
                 {"\"x\"y", {"x", "y"}},
                 {"\"abc", {"abc"}},
                 {"a, \"b\"", {"a", " \"b\""}},
                 {"\"a\"\"b\"", {"a", "b"}},
                 {"a,b,", {"a", "b"}},
                 {"a,,", {"a", ""}},
                 {",", {""}},
                 {"", {}}};
    for (const auto& [line, cells] : cases) EXPECT_EQ(CsvTableReader::SplitCsvLine(line), cells) << line;
}

TEST(CsvTableReader, ReadsTheSameWhateverEndsItsLines) {
    for (std::string_view end : {"\n", "\r\n", "\r"}) {
        // The blank lines after row 1 give no row. Column names are trimmed and matched without
        // regard to case, so "price" finds " Price". A number may have spaces around it or a plus
        // in front; a space inside, a hex form, a decimal point, an overflow or a missing cell
        // gives the default of -1.
        std::string text =
            fmt::format("ID , Price{0}1, 42 {0} {0}{0}2,4 2{0}3,0x2A{0}4,42.0{0}5,+7{0}6,9999999999{0}7", end);
        std::vector<int> prices;
        for (CsvTableReader line(text); line.Next();) prices.push_back(line.GetInt("price", -1));
        EXPECT_THAT(prices, ElementsAre(42, -1, -1, -1, 7, -1, -1));
    }
}

TEST(CsvTableReader, AYesIsANumberOrAWord) {
    std::string yes;
    // Spaces and case don't matter for the word. A 0, "no", an empty cell and a missing cell all
    // mean no.
    for (CsvTableReader line("ID,Flag\n1,1\n2, True\n3,yes\n4,0\n5,no\n6,\n7"); line.Next();)
        if (line.GetFlag("Flag")) yes += line.GetCell("ID");
    EXPECT_EQ(yes, "123");
}

// Takes the format from the row type that EnumerateRows points to; decltype doesn't run the call,
// so an empty table does no harm there. The header accounts for the extra line. The count works
// only if the file ends with a line break and has no blank lines, dropped rows or repeated keys
// that replace one another.
template <class... Tables>
void ExpectEveryLineToBeARow() {
    auto check = [](const TableFormat& format, std::size_t rows) {
        std::string text = *Resources::LoadText(fmt::format("tables/{}.csv", format.file));
        EXPECT_EQ(rows + 1, std::ranges::count(text, '\n')) << format.name;
    };
    (check(std::remove_cvref_t<decltype(*Tables::EnumerateRows()[0])>::Format, Tables::EnumerateRows().size()), ...);
}

TEST_F(TablesTest, TheGamesOwnTablesAreReadWhole) {
    Resources::SetFolder("content");
    // Must exist before the tables are read, or warnings from reading would go uncounted.
    LogCapture log;
    ExpectEveryLineToBeARow<AttributeTable, ChestInfoTable, DropPoolTable, EquipRandomValueTermTable,
                            EquipRandomTalentTermTable, FunctionUnlockTable, GlobeTable, ItemTable, LevelStatsTable,
                            SkillBuffTable, TrialLevelTable, WeaponBaseTable, WeaponFragmentTypeTable,
                            WeaponLevelUpTable, WeaponQualityOfStarTable, WeaponRandomTermTable, WeaponStatsTable,
                            WorkShopMakeFunctionTable, WorkShopChangeFunctionTable, WorkShopLevelUpTable>();
    EXPECT_EQ(log.Count(LogLevel::Warning), 0);
}

TEST_F(TablesTest, AMissingTextOrColumnIsToldOnceAndLeavesTheTableEmpty) {
    // The header has to be the first line, so a blank line before it hides the ID column, as does
    // a byte order mark followed by a space. A text that is only a header gives no warning, even
    // if it lacks the ID column.
    struct {
        std::string_view text, warning;
    } cases[] = {{"", "[GlobeTable] 未找到或为空: Resources/GlobeTable.csv"},
                 {"\nID,Value\n1,5", "[GlobeTable] CSV 缺少 ID 列"},
                 {"\uFEFF ID,Value\n1,5", "[GlobeTable] CSV 缺少 ID 列"},
                 {"Value", ""},
                 {"ID,Value", ""}};
    for (const auto& [text, warning] : cases) {
        WriteTable("GlobeTable", text);
        // A new capture for each case keeps the warnings of the earlier ones out of the count.
        LogCapture log;
        GlobeTable::Reload();
        EXPECT_EQ(GlobeTable::GetValue(1, 33), 33) << text;
        EXPECT_EQ(log.Count(LogLevel::Warning), warning.empty() ? 0 : 1) << text;
        EXPECT_TRUE(warning.empty() || log.Contains(warning)) << text;
    }
    LogCapture log;
    EXPECT_EQ(WeaponQualityOfStarTable::Get(1), nullptr);
    // ComponentNumber is missing. One absent column is enough to leave the table empty, and the
    // warning lists the whole set of needed columns.
    WriteTable("WeaponLevelUpTable", "Level,FragmentNumber,NeedItems\n1,2,3");
    EXPECT_EQ(WeaponLevelUpTable::Get(1), nullptr);
    EXPECT_TRUE(log.Contains("CSV 缺少 Level、FragmentNumber、ComponentNumber 或 NeedItems 列"));
}

TEST_F(TablesTest, ConstantsCanBeReadAgainWhileTheirRowsAreInUse) {
    // Five ids are written but only 10, 3 and 4 are loaded: 0 and x are no valid ids, and the
    // second row 3 replaces the first. The mark directly before "id" does no harm here.
    WriteTable("GlobeTable", "\uFEFFid,Des,Value\n10,price,10000002+100\n3,,11000\n0,,5\nx,,5\n4,blank\n3,again,12000");
    const GlobeTableRow* price = GlobeTable::Get(10);
    // The row exists, so its unreadable value counts as 0; the default of 7 is for ids without a
    // row. GetRawValue differs: it returns the default for a blank cell too.
    EXPECT_EQ(GlobeTable::GetValue(10, 7), 0);
    EXPECT_EQ(GlobeTable::GetRawValue(10, ""), "10000002+100");
    EXPECT_EQ(GlobeTable::GetValue(3, 7), 12000);  // the later row counts
    EXPECT_EQ(GlobeTable::GetValue(4, 7), 0);
    EXPECT_EQ(GlobeTable::GetRawValue(4, "otherwise"), "otherwise");
    EXPECT_EQ(GlobeTable::LoadedCount(), 3);
    WriteTable("GlobeTable", "ID,Value\n3,500");
    GlobeTable::Reload();
    EXPECT_EQ(GlobeTable::GetValue(3, 7), 500);
    EXPECT_EQ(GlobeTable::Get(10), nullptr);
    // The pointer was taken before Reload and id 10 is gone from the table, yet the old row must
    // stay alive and unchanged for whoever still holds it.
    EXPECT_EQ(price->RawValue, "10000002+100");
}

TEST_F(TablesTest, ItemsAreFoundByTheirIdTextAndWeapon) {
    WriteTable("ItemTable",
               "ItemId,Type,TextId,TabType,WeaponId,BigType,CfgId,Drop3Dmodel\n"
               "0,,zero\n"
               "7\n"
               "1,2,coin,2\n"
               "2,0,pistol,PART,Gun_1,2\n"
               "3,4,Coin,4, gun_1 ,2\n"
               "4,,parcel,0,,7,102,Models\\Parcel.XML\n"
               "5,,,resource");
    // Id 0 is a valid item here, unlike in the constants. Row 7 is dropped, as it has nothing but
    // its id.
    ASSERT_NE(ItemTable::Get(0), nullptr);
    EXPECT_EQ(ItemTable::Get(7), nullptr);
    // "coin" and "Coin" are the same text id, and the later row wins.
    EXPECT_EQ(ItemTable::GetByTextId("COIN")->ItemId, 3);
    // Items 2 and 3 both name this weapon once case and spaces are ignored; here the earlier one
    // is the answer.
    EXPECT_EQ(ItemTable::GetWeaponId(" GUN_1"), 2);
    // An empty weapon name finds nothing, though several rows have an empty WeaponId.
    EXPECT_EQ(ItemTable::GetWeaponId(""), 0);
    EXPECT_EQ(ItemTable::GetWeaponId(3), "gun_1");
    std::vector<ItemTableType> tabs;
    for (const ItemTableRow* row : ItemTable::EnumerateRows()) tabs.push_back(row->TabType);
    using enum ItemTableType;
    EXPECT_THAT(tabs, ElementsAre(Unknown, Weapon, Equipment, Part, Unknown, Resource));
    // Backslashes become slashes and the extension is cut, whatever its case.
    EXPECT_EQ(ItemTable::Get(4)->Drop3Dmodel, "Models/Parcel");
    EXPECT_EQ(ItemTable::TryGetChestInfoConfigId(ItemTable::Get(4)), 102);
    // An item without a row shows its number. Id 0 shows nothing, although the table has a row 0.
    EXPECT_EQ(ItemTable::GetLocalizedNameByItemId(123), "123");
    EXPECT_EQ(ItemTable::GetLocalizedNameByItemId(0), "");
    // Order and repeats are kept; blanks, words and negative numbers are left out.
    EXPECT_THAT(ItemTable::ParseFunctionValueDropPoolIds("101; 102;;abc;-5;101"), ElementsAre(101, 102, 101));
}

TEST_F(TablesTest, AttributesBelongToGroupsAndPrintTheirValues) {
    WriteTable(
        "AttributeTable",
        "AttributeId,IndexId,type,GroupID\n"
        "hp_Ratio,10100,2,101\nhp,101,1\nhp_Plus,10101,1,101\nhp_More,10102,1,101\nrange,103,9\nnameless,0,1,101");
    // The three ids are the base, the _Plus and the _Ratio attribute. Asking for a member such as
    // 10102 gives the same group, and the order of the rows doesn't matter.
    EXPECT_EQ(AttributeTable::TryGetAttributeGroup(101), (AttributeGroupIds{101, 10101, 10100}));
    EXPECT_EQ(AttributeTable::TryGetAttributeGroup(10102), (AttributeGroupIds{101, 10101, 10100}));
    EXPECT_EQ(AttributeTable::TryGetAttributeGroup(103), (AttributeGroupIds{103, 0, 0}));
    EXPECT_FALSE(AttributeTable::TryGetAttributeGroup(0));
    // An id without a row is answered as a group of its own, with 0 for the two other parts.
    EXPECT_EQ(AttributeTable::GetAttributeGroupOrSingle(999), (AttributeGroupIds{999, 0, 0}));
    EXPECT_EQ(AttributeTable::GetByIndexId(0), nullptr);

    using enum AttributeTableValueKind;
    EXPECT_EQ(AttributeTable::GetByIndexId(103)->ValueKind, Unknown);
    // Scaled kinds are stored in ten-thousandths: 1250 is 12.5% and 25000 is 2.5m. They show at
    // most one decimal, so 11500 becomes X1.2. Large integers are shortened, and 1e20 is first
    // held to the largest int, 2147483647, which prints as 2.15B.
    struct {
        float value;
        AttributeTableValueKind kind;
        std::string_view text;
    } cases[] = {{1250, Percentage, "12.5%"}, {15000, Magnification, "X1.5"}, {11500, Magnification, "X1.2"},
                 {25000, Millimeter, "2.5m"}, {-12000, Second, "-1.2s"},      {2.5f, Integer, "2"},
                 {12.3f, Unknown, "12.3"},    {12000, Integer, "12.00K"},     {1e20f, Integer, "2.15B"}};
    for (const auto& [value, kind, text] : cases) EXPECT_EQ(AttributeTable::FormatValue(value, kind), text);
}

TEST_F(TablesTest, SomeBuffsStandForAnAttribute) {
    // Only the form 1+index names an attribute. Another leading number, an index of 0, a missing
    // index or letters are refused, and so is the row with id 0 despite its proper form.
    WriteTable("SkillBuffTable", "IndexId,type\n1,1+104\n2,2+104\n3,1+0\n4,1\n5,1+x\n0,1+104");
    EXPECT_EQ(SkillBuffTable::TryGetAttributeIndexFromBuffTypeSpec(SkillBuffTable::Get(1)), 104);
    for (int id : {0, 2, 3, 4, 5})
        EXPECT_FALSE(SkillBuffTable::TryGetAttributeIndexFromBuffTypeSpec(SkillBuffTable::Get(id))) << id;
}

TEST_F(TablesTest, RoundsBeyondTheTableAreLikeItsLast) {
    WriteTable("LevelStatsTable",
               "ID,MapId,LevelOrder,LoopID,DropWeaponsId\n1,1,3,1\n2,1,3,2,5;x;0\n3,1,3,-3\n4,2,3,1\n5,1,3,2");
    // Row 3 has LoopID -3 and is still the answer for round 0, so a negative round isn't taken
    // literally.
    EXPECT_EQ(LevelStatsTable::Get(1, 3, 0)->ID, 3);
    // Rows 2 and 5 both describe round 2. An exact match gives the later row, while a round beyond
    // the table gives the earlier one.
    EXPECT_EQ(LevelStatsTable::Get(1, 3, 2)->ID, 5);
    EXPECT_EQ(LevelStatsTable::Get(1, 3, 5)->ID, 2);  // the first of the last round
    // Only the round falls back; an unknown level order gives null.
    EXPECT_EQ(LevelStatsTable::Get(1, 4, 1), nullptr);
    EXPECT_EQ(LevelStatsTable::GetAllRows().size(), 5u);
    // The list "5;x;0" loses its word but keeps the 0.
    EXPECT_THAT(LevelStatsTable::Get(1, 3, 9)->DropWeaponsId, ElementsAre(5, 0));
    EXPECT_EQ(LevelStatsTable::LoopIdFromMainCampaignLoopCount(-5), 1);
}

TEST_F(TablesTest, OffersOfALentWeapon) {
    WriteTable("ItemTable", "ItemId,TextId,BigType,WeaponId\n20,gun,2,Gun_1\n30,coin,1");
    auto item = [](std::string_view raw) {
        auto offer = LevelStatsTrialItemParser::TryParse(raw);
        return offer ? std::array{offer->itemId, offer->count, offer->displayLevel} : std::array{0, 0, 0};
    };
    EXPECT_THAT(item("20+1+5"), ElementsAre(20, 1, 5));
    // The weapon may be named by its WeaponId instead of its item id, and a fourth part is
    // ignored. Item 30 is refused below because its BigType isn't that of a weapon.
    EXPECT_THAT(item(" gun_1 + 2 + 3 +x"), ElementsAre(20, 2, 3));
    for (const char* wrong : {"", "20+1", "20+x+5", "30+1+5", "gun_9+1+5"})
        EXPECT_THAT(item(wrong), ElementsAre(0, 0, 0)) << wrong;

    auto value = [](std::string_view raw) {
        auto parsed = LevelStatsTrialValueParser::TryParse(raw);
        return parsed ? std::array{parsed->attributeIndexId, parsed->currentValue, parsed->denominator}
                      : std::array{0, 0, 0};
    };
    // Without a third number the value is its own denominator.
    EXPECT_THAT(value("104+300"), ElementsAre(104, 300, 300));
    // Full-width plus signs work too. The -5 is raised to 0 because a denominator follows; without
    // one, "104+-5" is refused below.
    EXPECT_THAT(value("104＋-5＋10"), ElementsAre(104, 0, 10));
    // The denominator is raised to at least the value: 500 of 100 becomes 500 of 500.
    EXPECT_THAT(value("104+500+100"), ElementsAre(104, 500, 500));
    for (const char* wrong : {"", "104", "0+5", "104+-5", "104+5+x"})
        EXPECT_THAT(value(wrong), ElementsAre(0, 0, 0)) << wrong;

    EXPECT_EQ(LevelStatsTrialItemGoodsParser::TryParse("2+3+77")->goodsId, 77);
    // All three numbers must be there. A 0 in the first or last place is refused, and so is a 4 in
    // the middle, where 3 is accepted.
    for (const char* wrong : {"", "2+4+77", "0+1+77", "2+1+0", "2+3"})
        EXPECT_FALSE(LevelStatsTrialItemGoodsParser::TryParse(wrong)) << wrong;
}

TEST_F(TablesTest, FloorsOfTheTowerAreCountedInOrder) {
    // Floors are numbered from 1 by ascending ID, not by their place in the text, and row 0 isn't
    // counted. A roll needs both of its numbers, so three of the five pieces are left out.
    WriteTable("TrialLevel", "ID,DropBoxs,DropPoolId\n30,5001+30; 5002+70 ;+10; 5003+ ; 5004,7;0;-3;x\n10\n20\n0");
    EXPECT_EQ(TrialLevelTable::GetSortedIndex(10), 1);
    EXPECT_EQ(TrialLevelTable::GetSortedIndex(30), 3);
    // There is no floor 25, and 0 says so, which is why counting starts at 1.
    EXPECT_EQ(TrialLevelTable::GetSortedIndex(25), 0);
    EXPECT_THAT(TrialLevelTable::Get(30)->DropBoxRolls,
                ElementsAre(TrialLevelDropBoxRoll{5001, 30}, TrialLevelDropBoxRoll{5002, 70}));
    // Here 0 is dropped and -3 kept, unlike ParseFunctionValueDropPoolIds, which drops negative
    // numbers.
    EXPECT_THAT(TrialLevelTable::Get(30)->DropPoolIds, ElementsAre(7, -3));
}

TEST_F(TablesTest, BonusesAndQualities) {
    // The second row 7 replaces the first, and its "hp" goes with it, so " Hp " finds row 8. Row 9
    // has no term and can't be found by an empty one, but it is still loaded.
    WriteTable("EquipRandomValueTermTable", "ID,Term,Value\n7,hp,1\n8,HP,2\n9,,3\n7,armor,4\n-1,x,5");
    EXPECT_EQ(EquipRandomValueTermTable::Get(7)->Value, 4);
    EXPECT_EQ(EquipRandomValueTermTable::GetByTerm(" Hp ")->Value, 2);
    EXPECT_EQ(EquipRandomValueTermTable::GetByTerm(""), nullptr);
    EXPECT_EQ(EquipRandomValueTermTable::EnumerateRows().front()->Id, 7);
    EXPECT_EQ(EquipRandomValueTermTable::LoadedCount(), 3);
    // Row 1 lacks its MaxLevel and quality 0 isn't valid, which leaves one row.
    WriteTable("WeaponQualityOfStarTable", "Quality,MaxStar,MaxLevel\n1,1\n2,2,20\n0,1,1");
    EXPECT_EQ(WeaponQualityOfStarTable::LoadedCount(), 1);
    EXPECT_EQ(WeaponQualityOfStarTable::Get(2)->MaxLevel, 20);
}

TEST_F(TablesTest, WeaponStatisticsHaveDefaultsOfTheirOwn) {
    WriteTable("WeaponStatsTable",
               "WeaponId,Level,DamageMin,DamageMax,Damage,Accuracy,Spread,Power,CritRate\n"
               "ak,1\nak,2,11,16\nak,3,10,15,17.5,12000,9,x,0.25\nak,4,12.5,13.5,x,-1,9\nak,5,,,,,60\nak,x\nak,6,1,1,"
               "9999999999999");
    auto ak = [](int level) { return WeaponStatsTable::Get("AK", level); };
    EXPECT_EQ(ak(1)->Damage, (DuoInt{10, 15}));
    // The middle of 10 and 15 is 12.5 and halves go to the even number, so it is 12. For 11 and 16
    // it is 13.5, which gives 14.
    EXPECT_EQ(ak(1)->MidDamage, 12);
    EXPECT_EQ(ak(2)->MidDamage, 14);
    // A readable Damage cell of 17.5 takes the place of the middle of DamageMin and DamageMax.
    EXPECT_EQ(ak(3)->MidDamage, 18);
    EXPECT_EQ(ak(4)->Damage, (DuoInt{12, 14}));
    EXPECT_EQ(ak(6)->MidDamage, std::numeric_limits<int>::max());
    EXPECT_EQ(ak(3)->Power, 10);
    EXPECT_EQ(ak(3)->CritRate, 0.25f);
    // 12000 ten-thousandths would be 1.2 and is held to 1.
    EXPECT_EQ(ak(3)->Accuracy(), 1);
    // With a negative or empty Accuracy the Spread decides: 9 gives 0.8, and 60 is so wide that
    // the result stops at 0.
    EXPECT_FLOAT_EQ(ak(4)->Accuracy(), 0.8f);
    EXPECT_EQ(ak(5)->Accuracy(), 0);
    EXPECT_EQ(WeaponStatsTable::Get(" ak_3"), nullptr);
    EXPECT_EQ(WeaponStatsTable::LoadedCount(), 6);
    // The sign in front hides the first column here, but not in the other weapon tables.
    LogCapture log;
    WriteTable("WeaponStatsTable", "\uFEFFWeaponId,Level\nak,1");
    WeaponStatsTable::Reload();
    EXPECT_EQ(ak(1), nullptr);
    EXPECT_TRUE(log.Contains("[WeaponStatsTable] CSV 缺少 WeaponId 或 Level 列"));
    // Only pairs with two numbers are kept, which leaves the first and the last piece.
    WriteTable("WeaponBaseTable", "\uFEFFWeaponId,ShowAttribute\nak,104+120;;abc+1;+5;106;105+500");
    EXPECT_THAT(WeaponBaseTable::Get(" ak ")->ShowAttributes,
                ElementsAre(WeaponShowAttr{104, 120}, WeaponShowAttr{105, 500}));
}

TEST_F(TablesTest, RecipesAndTheirStacks) {
    WriteTable("WorkShopMakeFunctionTable",
               "ID,MakeType,ShowItemIcon,NeedItems,NeedMoney\n"
               "0,5,10000001+50,51+2;;52 + 3;x+1;53,;\n12,9,20001\n13,1,20001+\n14,1,+5\nx,1\n12,1,20001+0");
    auto recipe = [](int id) { return WorkShopMakeFunctionTable::Get(id); };
    EXPECT_EQ(recipe(0)->MakeType, WorkshopMakeType::ItemRecombine);
    EXPECT_EQ(recipe(0)->ShowItemIcon, (WorkshopNeedStack{10000001, 50}));
    EXPECT_THAT(recipe(0)->NeedItems, ElementsAre(WorkshopNeedStack{51, 2}, WorkshopNeedStack{52, 3}));
    // The cell holds a single semicolon, which makes no stack.
    EXPECT_THAT(recipe(0)->NeedMoney, IsEmpty());
    // With a plus but no amount after it, the whole stack is void.
    EXPECT_EQ(recipe(13)->ShowItemIcon, WorkshopNeedStack());
    // A number with only a plus in front is taken as the item, with an amount of 1. NeedItems is
    // stricter: its bare 53 is left out.
    EXPECT_EQ(recipe(14)->ShowItemIcon, (WorkshopNeedStack{5, 1}));
    EXPECT_EQ(recipe(12)->ShowItemIcon, (WorkshopNeedStack{20001, 0}));
    // GetAllRows still holds the first row 12, whose type 9 is unknown, though the later row 12
    // answers in Get.
    EXPECT_EQ(WorkShopMakeFunctionTable::GetAllRows()[1]->MakeType, WorkshopMakeType::Unknown);
    EXPECT_EQ(WorkShopMakeFunctionTable::EnumerateRows()[1]->Id, 12);
}

TEST_F(TablesTest, ExperienceOfTheWorkshop) {
    using Table = WorkShopLevelUpTable;
    // With no rows everyone is at level 1 and the experience is returned uncut.
    EXPECT_EQ(Table::ResolveLevelFromTotalExperience(500), 1);  // without a table
    EXPECT_EQ(Table::GetExperienceIntoLevel(500, 3), 500);
    WriteTable("WorkShopLevelUpTable", "Level,Exp\n1,100\n2,200\n3,300\n5,1");
    Table::Reload();
    // Each row holds the cost of leaving its level, so the totals needed are 100, 300 and 600.
    // Level 4 has no row, which ends the climb there: row 5 can't be reached.
    for (auto [total, level] : {std::pair(-5, 1), {99, 1}, {100, 2}, {299, 2}, {300, 3}, {600, 4}, {9999, 4}})
        EXPECT_EQ(Table::ResolveLevelFromTotalExperience(total), level) << total;
    EXPECT_EQ(Table::GetExperienceRequiredForLevel(0), 100);
    EXPECT_EQ(Table::GetExperienceRequiredForLevel(4), 0);
    EXPECT_EQ(Table::GetExperienceIntoLevel(250, 2), 150);
    // The costs of levels 1 to 3 are taken off: 650 - 600 = 50. Row 5 lies beyond the gap and
    // isn't subtracted, or this would be 49.
    EXPECT_EQ(Table::GetExperienceIntoLevel(650, 6), 50);
    // Level 3 starts at 300; a total below that gives 0, not a negative number.
    EXPECT_EQ(Table::GetExperienceIntoLevel(50, 3), 0);
}

}
