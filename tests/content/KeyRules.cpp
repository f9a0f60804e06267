/*
 * Refuses rows that repeat an id. CheckKeys goes through Keys, builds an id for each row from the
 * columns of the key and keeps the ids met so far in a set; an id that is already there is
 * reported at the later row.
 */
#include <set>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

struct Key {
    std::vector<const char*> tables;  // several tables may share their ids
    std::vector<const char*> columns;
};
const Key Keys[] = {
    {{"AttributeTable"}, {"AttributeId"}},
    {{"AttributeTable"}, {"IndexId"}},
    {{"ChestInfo"}, {"ID"}},
    {{"DropPoolTable"}, {"DropID"}},
    {{"EnemyConfig"}, {"Id"}},
    {{"GlobeTable"}, {"ID"}},
    {{"ItemTable"}, {"ItemId"}},
    {{"LanguageTable"}, {"TextId"}},
    {{"LevelStatsTable"}, {"ID"}},
    {{"LevelStatsTable"}, {"MapId", "LoopID", "LevelOrder"}},
    {{"MainTaskTable"}, {"ID"}},
    {{"ShopItemConfig"}, {"ShopId", "GoodsId"}},
    {{"SkillBuffTable"}, {"IndexId"}},
    {{"TrialLevel"}, {"ID"}},
    {{"WeaponBaseTable"}, {"WeaponId"}},
    {{"WeaponFragmentTypeTable"}, {"TypeId"}},
    {{"WeaponStatsTable"}, {"WeaponId", "Level"}},
    {{"WorkShopMakeFunctionTable", "WorkShopChangeFunctionTable"}, {"ID"}},
};

std::string InSmallLetters(std::string text) {
    for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

}

void CheckKeys(Content& content) {
    for (const Key& key : Keys) {
        // One set serves all tables of a key, so an ID of WorkShopMakeFunctionTable may not come
        // back in WorkShopChangeFunctionTable.
        std::set<std::vector<std::string>> seen;
        for (const char* table : key.tables)
            for (const Row& row : content.Rows(std::string("tables/") + table)) {
                // The parts stay apart in a vector, in small letters: "Gun" and "1" equal "gun"
                // and "1", while "a" and "12" differ from "a1" and "2".
                std::vector<std::string> id;
                for (const char* column : key.columns) id.push_back(InSmallLetters(row.Text(column)));
                content.Require(seen.insert(id).second, row, "{} {} is there twice", fmt::join(key.columns, "+"),
                                fmt::join(id, "+"));
            }
    }
}

}
