/*
 * Tests the shipped content against its rules, and the rules against deliberate mistakes. The
 * files are read once and shared, and each test that needs tables parses its own Content from
 * them. For a mistake, AreFound copies the files, lets Make change one cell of the raw text, runs
 * the rules and looks for the expected complaint; these cases are skipped while the shipped
 * content itself has complaints. The remaining tests hold the content against what lies outside
 * the tables: the pictures and models they name, the weapon database and the experience database.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <pugixml.hpp>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

// Read on first use and kept for the whole run, since every mistake starts from the same files.
// The path is relative, so the tests must run from the folder that holds "content".
const Content::Files& ShippedFiles() {
    static const Content::Files files = Content::Read("content");
    return files;
}

// A slip of the pen: one cell of the shipped tables reads differently. The row is found by its first cell.
struct Mistake {
    // The row is the text of a first cell, so naming the first column, as "ItemId" does in
    // ItemTable, picks the header line itself and lets a mistake rename a column.
    std::string table, row, column, value;
    std::string complaint;
};

// googletest finds this by its name and prints a failing case with it, instead of the bytes of the
// struct.
void PrintTo(const Mistake& mistake, std::ostream* out) {
    *out << mistake.table << " " << mistake.row << " " << mistake.column << " = " << mistake.value;
}

// Works on the raw text and not on parsed rows, so that a mistake can also break the format: a
// byte-order mark, a '\r' or a stray quote. Commas are counted without regard to quotes, so no
// cell before the changed one may hold a comma in quotes. A failed ASSERT leaves only this
// function; the calling test goes on, but counts as failed.
void Make(const Mistake& mistake, std::string& text) {
    // With a comma on either side even the first and last names can be sought whole, so "Quality"
    // can't match a part of a longer name.
    std::string columns = "," + text.substr(0, text.find('\n')) + ",";
    std::size_t column = columns.find("," + mistake.column + ",");
    ASSERT_NE(column, columns.npos);
    // The commas before the match are the cells to skip. In ",ItemId,TextId," the name TextId is
    // found at 7 with one comma before it, so one cell is skipped; ItemId is found at 0, so none
    // is.
    auto cellsBefore = std::count(columns.begin(), columns.begin() + static_cast<std::ptrdiff_t>(column), ',');

    std::size_t cell = 0;
    // Goes from line start to line start and compares the first cell. Behind the last line the
    // search for LF finds nothing; the minimum then puts the cell at the end of the text, which
    // ends the loop and fails the check below. Without it the position would wrap around to 0 and
    // the search would begin anew, without end.
    while (cell < text.size() && text.substr(cell, text.find_first_of(",\n", cell) - cell) != mistake.row)
        cell = std::min(text.find('\n', cell), text.size() - 1) + 1;
    ASSERT_LT(cell, text.size());
    // Each step goes behind the next comma, so the row must have written out as many commas as
    // stand before the column.
    for (; cellsBefore > 0; --cellsBefore) cell = text.find(',', cell) + 1;
    // The cell ends at a comma, at LF or, in a last line without LF, at the end of the text. The
    // value goes in as it is, without quotes: "Small, brown" thus becomes two cells and makes the
    // row too long.
    text.replace(cell, text.find_first_of(",\n", cell) - cell, mistake.value);
}

// Each entry is a test case of its own, and its last text needs to be only a part of the
// complaint. One slip may cause several complaints, of which one has to match. For example,
// FunctionValue 5 in parcel 70010101 makes CheckParcel look for pool 5, and RequirePool answers
// "there is no drop pool 5". Since the rows are found by their first cell, an entry must be
// changed along with the shipped table when that cell changes.
const std::vector<Mistake> Mistakes = {
    // Files and cells
    {"tables/ItemTable", "ItemId", "ItemId", "\xEF\xBB\xBFItemId", "byte-order mark"},
    {"tables/ItemTable", "ItemId", "Quality", "Qualty", "the columns must be ItemId,TextId"},
    {"tables/ItemTable", "10000001", "Description", "Coins\r", "LF alone"},
    {"tables/ItemTable", "70010101", "Description", "Small, brown", "more cells than columns"},
    {"tables/ItemTable", "10000001", "Description", "so-called \"coins\"", "quotes stand around a cell"},
    {"tables/ItemTable", "10000001", "Quality", "good", "Quality is \"good\", not like 7"},
    {"tables/DropPoolTable", "10100", "MustDropItem", "30000101+4", "not like 7+8+9;1+2+3"},
    {"tables/EquipRandomValueTermTable", "1", "RandomValueZone", "1+2;3+4", "not qualities"},
    {"tables/EnemyConfig", "0", "Hp", "60*(1+0.24*level", "not formula"},
    // Ids and texts
    {"tables/ItemTable", "10000002", "ItemId", "10000001", "ItemId 10000001 is there twice"},
    {"tables/WorkShopMakeFunctionTable", "101", "ID", "301", "ID 301 is there twice"},
    {"tables/ItemTable", "10000001", "TextId", "item_nowhere", "there is no text item_nowhere"},
    {"tables/LanguageTable", "label_pause", "TextId", "label_break", "there is no text label_pause"},
    {"tables/LanguageTable", "preview_weapon", "TextId", "preview_gun", "there is no text preview_weapon"},
    {"tables/LanguageTable", "tut_trial_open", "TextId", "tut_open", "there is no text tut_trial_open"},
    {"tables/LanguageTable", "ui_Currency_Coins", "en", "", "en is \"\""},
    {"tables/LanguageTable", "ui_Currency_Coins", "en", "{0} coins", "different placeholders"},
    {"tables/LanguageTable", "tut_first_shoot", "en", std::string(61, 'a'), "bubble"},
    {"tables/LanguageTable", "attr_hp", "en", "Health", "begins with a blank"},
    // Items, drop pools, parcels
    {"tables/ItemTable", "10000001", "Quality", "6", "from 1 to 5"},
    {"tables/ItemTable", "10000001", "TabType", "2", "TabType must be 0"},
    {"tables/ItemTable", "20010101", "SmallType", "7", "from 1 to 6"},
    {"tables/ItemTable", "50010101", "SmallType", "5", "from 5001 to 5004"},
    {"tables/ItemTable", "20010101", "Icon", "Res/ItemIcon/items/gun", "Icon must be"},
    {"tables/ItemTable", "70000101", "Quality", "2", "the first parcel of quality 2 must be 70000201"},
    {"tables/ItemTable", "70010101", "FunctionValue", "", "names its pool"},
    {"tables/ItemTable", "70010101", "FunctionValue", "5", "there is no drop pool 5"},
    {"tables/ItemTable", "70010101", "FunctionValue", "70010", "something must always drop"},
    {"tables/ItemTable", "70010101", "CfgId", "5", "ChestInfo has no row 5"},
    {"tables/DropPoolTable", "10100", "MustDropItem", "30000101+5+4", "30000101 drops 5 to 4 times"},
    {"tables/DropPoolTable", "10100", "MustDropItem", "5+1+1", "there is no item 5"},
    {"tables/DropPoolTable", "10100", "RandomItem", "20050101+1+1+0", "the weight of 20050101"},
    {"tables/DropPoolTable", "10100", "RandomItem", "20050101+1+1+10001", "more than 10000"},
    {"tables/DropPoolTable", "70001", "MustDropItem", "", "the pool is empty"},
    {"tables/ChestInfo", "11", "TimeNeed", "0", "TimeNeed"},
    {"tables/ChestInfo", "11", "ShowRandomItem", "ui_Currency_Coins+10000001+500+600",
     "promises 500 to 600 of 10000001"},
    {"tables/ChestInfo", "12", "ShowMustDropItem", "10000013++2", "another count of 10000013"},
    {"tables/ChestInfo", "13", "ShowMustDropWeapon", "parcel_weapon_5+5+5+1", "quality 5 is not certain"},
    {"tables/ChestInfo", "13", "ShowMustDropWeapon", "parcel_weapon_3+2+2+1", "shows another quality than 2"},
    {"tables/ChestInfo", "13", "ShowRareWeapon", "20050201+2+2+5000", "the chance of 20050201 is 3333"},
    // Weapons
    {"plan/roster", "1", "CardsForStage1", "0", "must cost cards"},
    {"plan/roster", "1", "WeaponId", "Weapon_SMG_001", "the first weapon stands at index 1"},
    {"plan/roster", "1", "ItemId", "20050101", "must name Weapon_Pistol_001"},
    {"plan/roster", "17", "WeaponId", "Weapon_Grenade_002", "nobody can own it"},
    {"tables/WeaponFragmentTypeTable", "Weapon_Pistol_001", "TypeId", "Weapon_Pistol",
     "WeaponFragmentTypeTable has no row"},
    {"tables/WeaponBaseTable", "Weapon_Pistol_001", "WeaponId", "Weapon_Pistol", "WeaponBaseTable has no row"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "Level", "2", "lacks a stage of Weapon_Pistol_001"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "WeaponId", "Weapon_Pistol_009", "plan/roster has no row of"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "Damage", "21", "Damage must be 20, the 104 of WeaponBaseTable"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "DamageMax", "90", "DamageMin and DamageMax must lie around 20"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "FireRate", "4", "108 must be the shots a minute, 240"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "AttackRange", "7", "107 must be the range, 70000"},
    {"tables/WeaponStatsTable", "Weapon_Pistol_001", "MaxAmmo", "0", "there is no magazine"},
    {"tables/WeaponStatsTable", "Weapon_Shotgun_001", "MaxAmmo", "17", "no whole number of shots"},
    {"tables/WeaponStatsTable", "Weapon_Shotgun_001", "BulletsPerShotMin", "0", "one number above 0"},
    {"tables/WeaponRandomTermTable", "1", "Type", "2", "terms are attributes"},
    {"tables/AttributeTable", "Damage_Ratio", "GroupID", "104", "worth nothing"},
    {"tables/AttributeTable", "RemoteDefense", "FightValueRatio", "0", "counts for power"},
    {"tables/GlobeTable", "3", "Value", "0", "leave the row out"},
    // Workshop
    {"tables/WorkShopMakeFunctionTable", "101", "MakeType", "5", "MakeType 5"},
    {"tables/WorkShopMakeFunctionTable", "201", "NeedType", "1", "merging takes a category"},
    {"tables/WorkShopMakeFunctionTable", "101", "BigType", "2", "weapons are no material"},
    {"tables/WorkShopMakeFunctionTable", "101", "Exp", "0", "Exp must be above 0"},
    {"tables/WorkShopMakeFunctionTable", "101", "NeedItems", "10000001+5", "both material and price"},
    {"tables/WorkShopMakeFunctionTable", "101", "DropPoolId", "5", "there is no drop pool 5"},
    {"tables/WorkShopMakeFunctionTable", "101", "IsRandomDrop", "1", "question mark"},
    {"tables/WorkShopChangeFunctionTable", "301", "NeedItems", "10010001+9", "gives something else"},
    {"tables/WorkShopMakeFunctionTable", "131", "NeedItems", "10010005+2", "gives back more than it takes"},
    {"tables/WeaponFragmentTypeTable", "Weapon_Pistol_001", "FragmentItemID", "5", "there is no item 5"},
    // Campaign and tower
    {"tables/LevelStatsTable", "1012", "ID", "1010", "order of play"},
    {"tables/LevelStatsTable", "1012", "DropWeaponsId", "10000001", "10000001 is no weapon"},
    {"tables/LevelStatsTable", "1014", "TrialItemGoods", "5+1+501", "no goods 5+1+501 that sell 20050401"},
    {"tables/LevelStatsTable", "2026", "TrialItem", "20050401+1+2", "a lent weapon is no help"},
    {"tables/TrialLevel", "10001", "ID", "10000", "begins with 10001"},
    {"tables/TrialLevel", "10001", "DropBoxs", "70020101+80;70020201+21", "must add up to 100"},
    {"tables/TrialLevel", "10001", "DropBoxs", "70020101+80;70020201+20", "pool 70020 has other chances"},
    {"tables/TrialLevel", "10004", "WeaponLevelMax", "20", "have levels 7 to 14"},
    {"tables/TrialLevel", "10004", "DropWeaponsId", "20010501", "no parcel of this floor holds 20010501"},
    // Shop, tasks, talk, unlocking
    {"tables/ShopItemConfig", "3", "ItemConfig", "5+1", "there is no item 5"},
    {"tables/ShopItemConfig", "3", "GoodsPrice", "10000002+1", "mint money"},
    {"tables/ShopItemConfig", "5", "NeedAd", "20", "is cheaper and better"},
    {"tables/PaySku", "gems_1", "Price", "700", "not that of gems_1"},
    {"tables/PaySku", "gems_1", "PaySKU", "gems_0", "PaySku has no row gems_1"},
    {"tables/MonthlyCardTable", "90000001", "CardTime", "0", "paid for nothing"},
    {"tables/MonthlyCardTable", "90000001", "GoodsPrice", "10000002+500", "not that of pass_1"},
    {"tables/BossMoney", "1", "Money", "5+100", "there is no item 5"},
    {"tables/GlobeTable", "23", "Value", "1+6+20030401+1+60", "last level of a world"},
    {"tables/GlobeTable", "23", "Value", "1+4+20050401+1+60", "has no picture"},
    {"tables/MainTaskTable", "1", "ID", "0", "ID must be above 0"},
    {"tables/MainTaskTable", "1", "TargetTypeParam", "8+1", "a task of type 8"},
    {"tables/MainTaskTable", "1", "RewardItems", "10000001+0", "the reward of 10000001"},
    {"tables/MainTaskTable", "3", "TextParam", "2+nowhere", "there is no text nowhere"},
    {"tables/MainTaskTable", "3", "TargetTypeParam", "3+50010201", "can't make one"},
    {"tables/IdleTalk", "1", "RandomWeight", "0", "RandomWeight"},
    {"tables/IdleTalk", "1", "Role", "3", "Role is 1"},
    {"tables/FunctionUnlock", "101", "TargetTypeParam", "1+2", "7+level"},
    {"tables/FunctionUnlock", "301", "ID", "shop", "ID is \"shop\", not like 7"},
    {"tables/FunctionUnlock", "301", "ID", "302", "301 never opens"},
};

// Complaints come from two steps, the constructor for the format and CheckContent for the rules,
// so both must have run before the list is looked at.
bool IsShippedContentRight() {
    Content content(ShippedFiles());
    CheckContent(content);
    return content.Complaints().empty();
}

class ContentMistakes : public testing::TestWithParam<Mistake> {
protected:
    // A slip that is there already would hide all others: Content.FollowsItsRules names it.
    void SetUp() override {
        // SetUp runs before every case, but the static value is worked out only once. Skipping
        // here keeps the body of the test from running, which might otherwise take an older
        // complaint for the one it expects.
        static const bool isRight = IsShippedContentRight();
        if (!isRight) GTEST_SKIP();
    }
};

}

TEST(Content, FollowsItsRules) {
    Content content(ShippedFiles());
    CheckContent(content);
    // All complaints are printed together, one to a line and each with its place, so that many
    // slips can be mended after one run.
    EXPECT_TRUE(content.Complaints().empty()) << fmt::format("{}", fmt::join(content.Complaints(), "\n"));
}

TEST(Content, HasTheFilesThatItsTablesName) {
    struct Named {
        const char *table, *column, *file;
    };
    // The braces in the last text take the cell: the Icon "Res/ItemIcon/items/20010101" asks for
    // content/sprites/Res/ItemIcon/items/20010101.png.
    constexpr Named All[] = {
        {"ItemTable", "Icon", "sprites/{}.png"},          {"AttributeTable", "Icon", "sprites/{}.png"},
        {"SkillBuffTable", "Icon", "sprites/{}.png"},     {"WeaponRandomTermTable", "Icon", "sprites/{}.png"},
        {"ChestInfo", "ChestIcon", "sprites/{}.png"},     {"ChestInfo", "ChestOpenIcon", "sprites/{}.png"},
        {"ItemTable", "Drop3Dmodel", "templates/{}.xml"}, {"TrialLevel", "LevelData", "levels/{}.xml"},
        {"TrialLevel", "EnemyData", "levels/{}.xml"},
    };
    Content content(ShippedFiles());
    for (const auto& [table, column, file] : All)
        for (const Row& row : content.Rows(std::string("tables/") + table)) {
            // The pattern comes from the list above and isn't a constant at this point, hence
            // fmt::runtime. Empty cells are not passed over: an empty Icon asks for
            // content/sprites/.png, so each row has to name a file.
            std::string path = "content/" + fmt::format(fmt::runtime(file), row.Text(column));
            EXPECT_TRUE(std::filesystem::exists(path)) << row.Place() << ": there is no " << path;
        }
}

TEST(Content, KeepsItsWeaponsInTheOrderOfTheRoster) {
    pugi::xml_document file;
    ASSERT_TRUE(file.load_file("content/settings/Weapon Database.xml"));
    // pugixml answers a missing node or attribute with an empty text, so a renamed one shows up as
    // a mismatch at the first row and not as a crash.
    std::istringstream weapons(file.child("WeaponDatabase").attribute("weapons").value());
    std::string weapon;
    Content content(ShippedFiles());
    for (const Row& row : content.Rows("plan/roster")) {
        // The rows and the entries of the attribute advance together, so one that is missing or
        // swapped shows at the row where the order breaks. Blanks and line breaks before an entry
        // are skipped, which lets the attribute be wrapped.
        std::getline(weapons >> std::ws, weapon, ';');
        EXPECT_EQ(weapon, "WeaponData/" + row.Text("WeaponId")) << row.Place();
    }
    // Anything left is a weapon that the roster lacks. A semicolon or blanks at the end are no
    // entry, since nothing can be read after them. Without a separator the rest of the line is
    // read in one go, so the message can show several weapons.
    EXPECT_FALSE(std::getline(weapons >> std::ws, weapon)) << weapon << " has no row in plan/roster";
}

TEST(Content, ExperienceBeginsAtNoneAndRises) {
    pugi::xml_document file;
    ASSERT_TRUE(file.load_file("content/settings/Experience Database.xml"));
    // Below zero means that no level has been seen yet, which is how the loop knows the first one.
    int reached = -1;
    for (pugi::xml_node level : file.child("ExperienceDatabase").child("experienceData")) {
        // A level without the attribute counts as -1, which fails both as the first level and as a
        // later one.
        int needed = level.attribute("experienceRequired").as_int(-1);
        // The first level must need exactly 0 and each later one more than the level before: 0,
        // 100, 250 passes, while 0, 100, 100 fails with "100 after 100".
        EXPECT_TRUE(reached < 0 ? needed == 0 : needed > reached) << needed << " after " << reached;
        reached = needed;
    }
    // An empty list leaves -1 and a single level leaves 0, and the loop complains of neither, so
    // there must be at least one level to rise to.
    EXPECT_GT(reached, 0);
}

TEST_P(ContentMistakes, AreFound) {
    // A copy, so that the mistake is gone again for the next case.
    Content::Files files = ShippedFiles();
    // A table name that doesn't exist would create an empty text here, in which Make finds no
    // column, so a misspelt entry fails instead of passing unnoticed.
    Make(GetParam(), files[GetParam().table]);
    Content content(files);
    CheckContent(content);
    bool isFound = std::ranges::any_of(content.Complaints(), [](const std::string& complaint) {
        return complaint.find(GetParam().complaint) != complaint.npos;
    });
    // The output tells two failures apart: nothing printed means that no rule noticed the mistake,
    // other complaints mean that it was noticed in different words or by another rule.
    EXPECT_TRUE(isFound) << fmt::format("{}", fmt::join(content.Complaints(), "\n"));
}
// Cases are numbered by their position in the list, as in All/ContentMistakes.AreFound/0, so an
// entry added in the middle shifts the numbers behind it.
INSTANTIATE_TEST_SUITE_P(All, ContentMistakes, testing::ValuesIn(Mistakes));

}
