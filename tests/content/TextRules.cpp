#include <algorithm>
#include <regex>
#include <set>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

std::set<std::string> Placeholders(const std::string& text) {
    static const std::regex placeholder(R"(\{\d[^}]*\})");
    return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), {}};
}

std::ptrdiff_t CountLetters(const std::string& text) {
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

struct TextColumns {
    const char* table;
    std::vector<const char*> columns;
};
const TextColumns TextsNamedByTables[] = {
    {"tables/ItemTable", {"TextId", "TextDesc"}},
    {"tables/AttributeTable", {"TextId"}},
    {"tables/SkillBuffTable", {"TextId", "DescriptionId"}},
    {"tables/WeaponBaseTable", {"TextId"}},
    {"tables/WeaponRandomTermTable", {"Name"}},
    {"tables/WeaponQualityOfStarTable", {"QualityText"}},
    {"tables/WorkShopMakeFunctionTable", {"Name"}},
    {"tables/WorkShopChangeFunctionTable", {"Name"}},
    {"tables/MainTaskTable", {"Name"}},
    {"tables/IdleTalk", {"LanguageId"}},
    {"tables/ChestInfo", {"ChestName"}},
    {"tables/TrialLevel", {"DifficultyName"}},
    {"tables/MonthlyCardTable", {"CardName"}},
    {"tables/PrivilegeTable", {"Description"}},
    {"plan/texts_named_in_code", {"TextId"}},
};

}

void CheckTexts(Content& content) {
    for (const Row& text : content.Rows("tables/LanguageTable")) {
        const std::string& chinese = text.Text("cn");
        const std::string& english = text.Text("en");
        content.Require(Placeholders(chinese) == Placeholders(english), text,
                        "the languages have different placeholders");
        if (text.Text("TextId").starts_with("tut_"))
            content.Require(CountLetters(chinese) <= 30 && CountLetters(english) <= 60, text,
                            "a guide's bubble holds 30 Chinese or 60 Latin letters");
    }
    for (const auto& [table, columns] : TextsNamedByTables)
        for (const Row& row : content.Rows(table))
            for (const char* column : columns) content.RequireText(row.Text(column), row);

    for (const Row& attribute : content.Rows("tables/AttributeTable"))
        if (const Row* text = content.Find("tables/LanguageTable", "TextId", attribute.Text("TextId")))
            content.Require(
                text->Text("en").starts_with(' '), *text,
                "an attribute's name stands right behind its number, so the English one begins with a blank");
}

}
