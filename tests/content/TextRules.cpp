/*
 * Compares the languages of LanguageTable and asks for the texts that are named elsewhere.
 * CheckTexts first goes through the rows of that table, then takes ids from the columns in
 * TextsNamedByTables, then those that TextsNamedInFiles finds below content and game. Both folders
 * are relative, so the working directory must be the one that holds them.
 */
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

// A set forgets order and repetition, so the languages may place {0} and {1} differently. What
// follows the digit counts too: {0} and {0:F1} are not the same.
std::set<std::string> Placeholders(const std::string& text) {
    static const std::regex placeholder(R"(\{\d[^}]*\})");
    return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), {}};
}

std::ptrdiff_t CountLetters(const std::string& text) {
    // In UTF-8 the bytes after the first one of a letter are 10xxxxxx and are skipped, so a
    // Chinese letter of three bytes counts once.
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
};

struct NamedText {
    std::string id, place;
};

void AddTextsNamedIn(const std::filesystem::path& path, const std::regex& pattern, std::vector<NamedText>& named) {
    std::ostringstream stream;
    stream << std::ifstream(path).rdbuf();
    std::string file = stream.str();
    for (std::sregex_iterator found(file.begin(), file.end(), pattern), end; found != end; ++found) {
        // A match fills just one group; the other, or a second one that the pattern lacks, gives
        // an empty string.
        std::string id = found->str(1) + found->str(2);
        if (id.empty() || id.ends_with('_') || id.ends_with('-')) continue;  // its end is known in the game
        auto line = 1 + std::count(file.begin(), file.begin() + found->position(), '\n');
        named.push_back({id, fmt::format("{}:{}", path.generic_string(), line)});
    }
}

// In templates and settings it is textId="label_resume". In the code it is what the table is asked for, and whatever
// begins as the ids of texts do.
std::vector<NamedText> TextsNamedInFiles() {
    const std::regex inContent(R"re([tT]extId="([\w-]+)")re");
    // The first half finds any id written straight into a call of LanguageTable, the second needs
    // a known beginning. The lookahead leaves out names of tables such as
    // "WorkShopMakeFunctionTable".
    const std::regex inCode(
        R"re(LanguageTable::(?:Get|Format)\w*\(\s*"([\w-]+)|"((?:label_|text_|tut_|ui[-_]|UI_|WorkShop(?!\w*Table))[\w-]+))re");
    std::vector<NamedText> named;
    for (const auto& [folder, pattern] : {std::pair("content", &inContent), std::pair("game", &inCode)})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (std::string type = entry.path().extension(); type == ".xml" || type == ".h" || type == ".cpp")
                AddTextsNamedIn(entry.path(), *pattern, named);
    return named;
}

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
            for (const char* column : columns) content.RequireText(row.Text(column), row.Place());
    // Static, so the folders are searched once in a run, however often CheckTexts is called.
    static const std::vector<NamedText> named = TextsNamedInFiles();
    for (const NamedText& text : named) content.RequireText(text.id, text.place);

    // A missing text is passed over here, since the loop over TextsNamedByTables has asked for it.
    for (const Row& attribute : content.Rows("tables/AttributeTable"))
        if (const Row* text = content.Find("tables/LanguageTable", "TextId", attribute.Text("TextId")))
            content.Require(
                text->Text("en").starts_with(' '), *text,
                "an attribute's name stands right behind its number, so the English one begins with a blank");
}

}
