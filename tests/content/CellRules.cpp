/*
 * Compares the cells of the content tables with a list of how each column is written, and runs the
 * other content checks when they fit. CheckCells splits each entry of the list into column names
 * and format words. IsWritten judges a cell by its word and leaves the number formats to
 * AreNumbers, while Describe turns the same word into the end of the complaint.
 */
#include <algorithm>
#include <sstream>

#include "game/rules/tables/FormulaExpressionEvaluator.h"
#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

// How a cell is written. A column's word in the list below is one of these, with "?" where the cell may be empty.
struct Format {
    // The example is what Describe shows to whoever wrote the cell wrong.
    std::string_view name, example;
    int joined = 0;       // numbers joined by "+", 0: any count
    bool isList = false;  // several of them with ";"
};
// A list may have just one entry, so 7 fits "numbers" as well as "number".
constexpr Format Formats[] = {
    {"number", "7", 1},
    {"numbers", "7;8", 1, true},
    {"pair", "7+8", 2},
    {"pairs", "7+8;9+1", 2, true},
    {"triple", "7+8+9", 3},
    {"triples", "7+8+9;1+2+3", 3, true},
    {"fours", "7+8+9+1", 4, true},
    {"joined", "7+8+9", 0},
    {"groups", "7+8+9;1+2", 0, true},
};

// Columns are written as name:format with spaces between, in the order of the file's first line.
// The compiler joins neighbouring strings as they are, so a piece that another one follows must
// end with a space, or two columns become one word.
struct TableColumns {
    // Without the folder; CheckCells puts "tables/" in front.
    const char* table;
    const char* columns;
};
// Besides the formats above: decimal, text, any, formula (of a level), qualities (a range for each of the five), price
// (a pair, or "…" for an offer that is closed).
constexpr TableColumns Tables[] = {
    {"AttributeTable",
     "AttributeId:text IndexId:number TextId:text type:number Icon:text FightValueRatio:number "
     "GroupID:number"},
    {"BossMoney", "PlayerLevel:number Money:pair"},
    {"ChestInfo",
     "ID:number ChestName:text ChestBg:text AdNeed:number DiamondNeed:pair? TimeNeed:number "
     "ShowRandomItem:text ShowMustDropItem:any ShowMustDropWeapon:any ShowRareWeapon:any ChestIcon:text "
     "ChestOpenIcon:text"},
    {"DropPoolTable",
     "DropID:number MustDropItem:triples? RandomItem:fours? IsSummedWeights:number IsUnique:number "
     "RandomTimes:number WeaponLevelMin:number WeaponLevelMax:number"},
    {"EnemyConfig", "Id:number SmallType:number Hp:formula Damage:formula"},
    {"EquipRandomTalentTermTable",
     "ID:number Term:text RandomValueZone:qualities Type:number Value:number "
     "Probability:number"},
    {"EquipRandomValueTermTable",
     "ID:number Term:text RandomValueZone:qualities Type:number Value:number "
     "Probability:number"},
    {"FunctionUnlock", "ID:number Des:any TargetTypeParam:pair"},
    {"GlobeTable", "ID:number Des:any Value:groups"},
    {"IdleTalk", "Id:number LanguageId:text Role:number RandomWeight:number"},
    {"ItemTable",
     "ItemId:number TextId:text Description:text Icon:text TextDesc:text Quality:number BigType:number "
     "SmallType:number TabType:number WeaponId:any Drop3Dmodel:text FunctionValue:numbers? CfgId:number?"},
    {"LanguageTable", "TextId:text cn:text en:text"},
    {"LevelStatsTable",
     "ID:number MapId:number LoopID:number Power:number LevelOrder:number BoxRewardLevel:number "
     "WeaponLevelMin:number WeaponLevelMax:number Exp:number Star:number DropWeaponsId:numbers "
     "TrialItem:triple? TrialValue:triple? TrialItemGoods:triple?"},
    {"MainTaskTable",
     "ID:number Name:text TextParam:text Des:any NeedHistoryRecord:number TargetTypeParam:joined "
     "TaskProgress:number RewardItems:pairs JumpID:any"},
    {"MonthlyCardTable",
     "ID:number CardName:text BuyItemConfig:pairs PrivilegeText:any PrivilegeId:numbers "
     "DailyReward:pairs CardTime:number BuyMax:number GoodsPrice:any PaySKU:any ItemShow:number"},
    {"PaySku", "PaySKU:text type:number ChannelSKUID:any Price:number"},
    {"PrivilegeTable", "ID:number Description:text Type:number Value:number"},
    {"ShopItemConfig",
     "ShopId:number GoodsId:number Order:number SubId:number IsRandomGoods:number Weight:number "
     "ItemConfig:pair ItemShow:number IsUse:number IsAd:number NeedAd:number DayAdTimes:number "
     "AdCd:number IsCash:number GoodsPrice:price? PaySKU:any FirstBuyDouble:number"},
    {"SkillBuffTable", "IndexId:number Icon:text TextId:text DescriptionId:text type:pair"},
    {"TrialLevel",
     "ID:number LevelData:text EnemyData:text WorldIndex:number DifficultyName:text NameParam:number "
     "Power:number EnemyLevel:number BoxRewardLevel:number DropBoxs:pairs DropBoxsLuxury:pairs "
     "WeaponLevelMin:number WeaponLevelMax:number Exp:number Star:number DropWeaponsId:numbers "
     "DropPoolId:numbers PassBoxsDropID:numbers PassBoxsLuxuryDropID:numbers"},
    {"WeaponBaseTable", "WeaponId:text TextId:text BasicLevelRation:number LevelupRation:number ShowAttribute:pairs"},
    {"WeaponFragmentTypeTable", "TypeId:text FragmentItemID:number ComponentItemID:number"},
    {"WeaponLevelUpTable", "Level:number FragmentNumber:number ComponentNumber:number NeedItems:pairs?"},
    {"WeaponQualityOfStarTable",
     "Quality:number MaxStar:number MaxLevel:number Maxterm:number "
     "EquipValueMaxterm:number EquipTalentMaxterm:number MustQuality:number "
     "PoolofTalentTerm:pairs FightValueRatio:number Description:any QualityText:text "
     "WeaponQualityBg:text"},
    {"WeaponRandomTermTable",
     "ID:number Term:text Icon:text Name:text Des:any MIN:number MAX:number Type:number "
     "Value:number Probability:number"},
    {"WeaponStatsTable",
     "WeaponId:text Level:number DamageMin:number DamageMax:number Damage:number CritRate:decimal "
     "CritDamageMultiplier:decimal AttackRange:decimal FireRate:decimal Spread:decimal "
     "MaxAmmo:number ReloadCooldown:decimal Power:number BulletsPerShotMin:number "
     "BulletsPerShotMax:number BulletSpeedMin:decimal BulletSpeedMax:decimal Accuracy:number"},
    {"WorkShopChangeFunctionTable",
     "ID:number Name:text MakeType:number ShowItemIcon:pair? NeedType:number "
     "BigType:number Quality:number TypeItemNumbers:number NeedItems:pairs "
     "NeedMoney:pairs? IsRandomDrop:number DropPoolId:numbers? Exp:number "
     "UnlockLevel:number"},
    {"WorkShopLevelUpTable", "Level:number Exp:number"},
    {"WorkShopMakeFunctionTable",
     "ID:number Name:text MakeType:number ShowItemIcon:pair? NeedType:number "
     "BigType:number Quality:number TypeItemNumbers:number NeedItems:pairs "
     "NeedMoney:pairs? IsRandomDrop:number DropPoolId:numbers? Exp:number "
     "UnlockLevel:number"},
};

// A minus may stand in front, a plus may not. With a fraction allowed, both sides of the point
// need digits: 0.5 and -1.25 pass, .5 and 5. do not.
bool IsNumber(std::string_view text, bool mayHaveFraction = false) {
    if (text.starts_with('-')) text.remove_prefix(1);
    // When no fraction is allowed this stays npos. The whole text then counts as the part before
    // the point, and a "." in it is refused like a letter.
    std::size_t point = mayHaveFraction ? text.find('.') : text.npos;
    auto isDigits = [](std::string_view part) {
        return !part.empty() && part.find_first_not_of("0123456789") == part.npos;
    };
    return isDigits(text.substr(0, point)) && (point == text.npos || isDigits(text.substr(point + 1)));
}

// Checks the entry before the first ";" and calls itself for the rest. As pairs, 7+8;9+1 is first
// 7+8 with a count of 2, then 9+1. An empty text is refused, so a cell that may be empty needs the
// "?".
bool AreNumbers(std::string_view text, const Format& format) {
    // Where no list is allowed the entry is the whole text, and a ";" in it fails as part of a
    // number.
    std::string_view entry = format.isList ? text.substr(0, text.find(';')) : text;
    int count = 0;
    // Runs up to and including the end of the entry, so that a "+" at the end leaves an empty
    // number behind it. That is how 7+ is refused.
    for (std::size_t start = 0, end; start <= entry.size(); start = end + 1, ++count) {
        end = std::min(entry.find('+', start), entry.size());
        if (!IsNumber(entry.substr(start, end - start))) return false;
    }
    if (format.joined && count != format.joined) return false;
    // After a ";" at the end the rest is empty, which the next call refuses.
    return entry.size() == text.size() || AreNumbers(text.substr(entry.size() + 1), format);
}

bool IsFormula(std::string_view text) {
    double value;
    std::string error;
    // Worked out once for level 1. The value is thrown away; what counts is that there is one.
    return FormulaExpressionEvaluator::TryEvaluate(text, {{"level", 1}}, value, error);
}

bool IsWritten(std::string_view cell, std::string_view format) {
    // The "?" comes off first and the rest is judged as usual, so the words below never see it.
    if (format.ends_with('?')) return cell.empty() || IsWritten(cell, format.substr(0, format.size() - 1));
    if (format == "any") return true;
    // Spaces alone are no text.
    if (format == "text") return cell.find_first_not_of(' ') != cell.npos;
    if (format == "decimal") return IsNumber(cell, true);
    if (format == "formula") return IsFormula(cell);
    if (format == "price") return cell == "…" || IsWritten(cell, "pair");
    // Five entries have four ";" between them. Empty entries have already failed as pairs, so the
    // count is exact: 1+2;3+4;5+6;7+8;9+9 passes, and one pair less does not.
    if (format == "qualities") return IsWritten(cell, "pairs") && std::ranges::count(cell, ';') == 4;
    auto found = std::ranges::find(Formats, format, &Format::name);
    // A word that is no format refuses each filled cell of its column, so a slip in the list above
    // shows up as complaints.
    return found != std::end(Formats) && AreNumbers(cell, *found);
}

std::string Describe(std::string_view format) {
    // The "?" is left out: "pairs?" becomes "like 7+8;9+1". Words without an example, such as
    // decimal, stand for themselves.
    format = format.substr(0, format.find('?'));
    auto found = std::ranges::find(Formats, format, &Format::name);
    return found == std::end(Formats) ? std::string(format) : fmt::format("like {}", found->example);
}

}

void CheckCells(Content& content) {
    for (const auto& [name, formats] : Tables) {
        std::string table = std::string("tables/") + name;
        std::vector<std::string> columns;
        std::vector<std::string> words;
        std::istringstream stream(formats);
        // "Exp:number" becomes the column Exp and the word number. Both lists grow together, so
        // the same index belongs to the same column.
        for (std::string word; stream >> word;) {
            columns.push_back(word.substr(0, word.find(':')));
            words.push_back(word.substr(word.find(':') + 1));
        }
        auto found = content.Tables().find(table);
        if (found == content.Tables().end()) {
            // A table that is listed but not there is a complaint too, not just one with wrong
            // cells.
            content.Refuse("content/" + table + ".csv", "the table is missing");
        } else if (found->second.columns != columns) {
            // Names and order must both be the same. The cells of such a table are not looked at,
            // since they are fetched by column name.
            content.Refuse("content/" + table + ".csv:1",
                           fmt::format("the columns must be {}", fmt::join(columns, ",")));
        } else {
            for (const Row& row : found->second.rows)
                for (std::size_t i = 0; i < columns.size(); ++i)
                    content.Require(IsWritten(row.Text(columns[i]), words[i]), row, "{} is \"{}\", not {}", columns[i],
                                    row.Text(columns[i]), Describe(words[i]));
        }
    }
    // The other way round: a table in the folder that the list does not know is refused, so a new
    // one cannot go unchecked. Tables outside "tables/" are passed over, and 7 is the length of
    // that prefix.
    for (const auto& [name, table] : content.Tables())
        if (name.starts_with("tables/") &&
            std::ranges::find(Tables, name.substr(7), &TableColumns::table) == std::end(Tables))
            content.Refuse("content/" + name + ".csv", "say in the list of tables how its cells are written");
}

void CheckContent(Content& content) {
    CheckCells(content);
    // The checks below take numbers out of cells by position, such as the third of a triple, and
    // rely on them being there. Their own complaints therefore appear only once the cells are
    // right.
    if (!content.Complaints().empty()) return;
    CheckKeys(content);
    CheckTexts(content);
    CheckItems(content);
    CheckWeapons(content);
    CheckWorkshop(content);
    CheckCampaign(content);
    CheckLobby(content);
}

}
