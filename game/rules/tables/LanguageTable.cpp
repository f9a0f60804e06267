/*
 * Keeps the texts of all languages in one static store and looks them up by text id and language.
 * TheTexts() fills the store on first need and again when the edition of the resources changes, so
 * everything here goes through it. Language names are normalized both when the table is read and
 * when somebody asks, which lets "zh-CN" find a column "Chinese". The current language is worked
 * out on the first request after a load, from the stored setting or else from the device.
 */
#include "game/rules/tables/LanguageTable.h"

#include <fmt/args.h>

#include <optional>
#include <set>

#include "engine/core/CodePage.h"
#include "engine/core/IgnoreCase.h"
#include "engine/core/Utf8.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/StoredSettings.h"
#include "engine/scene/Resources.h"
#include "game/rules/tables/CsvTableReader.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr std::string_view CurrentLanguagePrefsKey = "language_table.current_language";

struct Texts {
    int edition = 0;                     // of the resources they were read from
    NameMap<NameMap<std::string>> rows;  // by text id, then by language
    std::set<std::string> languages;
    std::string current;  // empty until somebody asks
};

std::string NormalizeLanguageColumnName(std::string_view columnName) {
    std::string name(Utf8::Trim(columnName));
    // Changes ASCII letters only, so the bytes of other letters in UTF-8 stay whole.
    std::ranges::transform(name, name.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    // "zh-CN" is "zh-cn" by now and becomes "cn"; a name without an alias, such as "FR", just
    // becomes "fr".
    for (std::string_view alias : {"zh", "zh-cn", "chinese", "chinesesimplified"})
        if (name == alias) return "cn";
    for (std::string_view alias : {"english", "en-gb", "en-us"})
        if (name == alias) return "en";
    return name;
}

// Chinese spreadsheet programs write neither UTF-8 nor a word about it.
std::string Decode(std::string_view text) {
    constexpr std::string_view Damaged = "\uFFFD";
    // UTF-8 is tried first, because its bytes may also decode as a Chinese code page, into wrong
    // characters. A text that already holds replacement characters counts as damaged even if it is
    // valid.
    if (Utf8::IsValid(text) && text.find(Damaged) == text.npos) return std::string(text);
    for (const char* codePage : {"GB18030", "GBK"})
        if (auto decoded = DecodeCodePage(text, codePage); decoded && decoded->find(Damaged) == text.npos)
            return *decoded;
    return Utf8::Repair(text);
}

// A file that translators lay over the packaged one to see their work in the game.
std::string ReadLooseText() {
    // With an empty folder the path below would be relative to the working directory.
    if (Device::ApplicationDataFolder().empty()) return "";
    std::filesystem::path file = Device::ApplicationDataFolder() / "Resources" / "LanguageTable.csv";
    try {
        return Decode(Files::Read(file).value_or(""));
    } catch (const FileError& error) {
        Log::Warning("[LanguageTable] 读取 CSV 文件失败: {} — {}", file.string(), error.what());
        return "";
    }
}

void ReadRow(Texts& texts, const CsvTableReader& line) {
    std::string_view textId = line.GetCell("TextId");
    if (textId.empty()) return;
    NameMap<std::string> row;
    // Lines may end before the last column, hence the smaller count. Cells are stored as written,
    // with their outer spaces; only the text id is trimmed.
    for (std::size_t i = 0; i < std::min(line.Columns().size(), line.Cells().size()); ++i)
        if (!line.Columns()[i].empty()) row[NormalizeLanguageColumnName(line.Columns()[i])] = line.Cells()[i];
    // A later line with the same text id replaces the whole earlier row, not just its filled
    // cells.
    texts.rows[std::string(textId)] = std::move(row);
}

void Load(Texts& texts) {
    // The edition is noted before reading, so a table that fails to load isn't tried again at
    // every lookup. Clearing the current language makes it be chosen anew among the languages of
    // the new table.
    texts = {Resources::Edition(), {}, {}, ""};
    std::string text = ReadLooseText();
    // The loose file replaces the packaged one as a whole; ids it lacks aren't looked up there.
    if (text.empty()) text = Resources::LoadText("tables/LanguageTable.csv").value_or("");
    if (text.empty()) {
        Log::Warning("[LanguageTable] 未找到或为空: Resources/LanguageTable.csv/.txt");
        return;
    }
    // The reader's views point into the local text, so whatever outlives this function is copied
    // into strings.
    CsvTableReader line(text, ByteOrderMark::Kept);
    if (!line.HasLines()) return;
    if (!line.HasColumn("TextId")) {
        Log::Warning("[LanguageTable] CSV 缺少 TextId 列");
        return;
    }
    for (std::string_view column : line.Columns())
        if (!column.empty() && !EqualsIgnoringCase(column, "TextId"))
            texts.languages.insert(NormalizeLanguageColumnName(column));
    while (line.Next()) ReadRow(texts, line);
}

Texts& TheTexts() {
    static Texts texts;
    if (texts.edition != Resources::Edition()) Load(texts);
    return texts;
}

// The wanted language, or one that the table has.
std::string Resolve(std::string_view columnName) {
    const std::set<std::string>& languages = TheTexts().languages;
    std::string name = NormalizeLanguageColumnName(columnName);
    if (name.empty()) name = "en";
    // Without a table there is nothing to compare with, so any name is accepted. With the columns
    // en and cn, "fr" becomes "en".
    if (languages.empty() || languages.contains(name)) return name;
    if (languages.contains("en")) return "en";
    return languages.contains("cn") ? "cn" : name;
}

// The few texts without which a broken table would leave the player clueless.
std::optional<std::string> BuiltInText(std::string_view textId, std::string_view language) {
    struct Entry {
        std::string_view textId, cn, en;
    };
    constexpr Entry Entries[] = {{"ui_Currency_Coins", "金币", "Gold"},
                                 {"ui_Currency_Diamonds", "钻石", "Diamond"},
                                 {"ui_TrialProduct_free", "免费试用", "Try it free"},
                                 {"ui_TrialProduct_try", "试用", "Try"}};
    // Every language but "cn" gets the English text.
    for (const Entry& entry : Entries)
        if (entry.textId == textId) return std::string(language == "cn" ? entry.cn : entry.en);
    return std::nullopt;
}

}

std::string LanguageTable::Get(std::string_view textId) { return Get(textId, textId); }

std::string LanguageTable::Get(std::string_view textId, std::string_view fallback) {
    return GetByColumn(textId, GetCurrentLanguageColumnName(), fallback);
}

std::string LanguageTable::GetByColumn(std::string_view textId, std::string_view columnName,
                                       std::string_view fallback) {
    // Copied before TheTexts() is called, as the name may be a view of the current language, which
    // a reload clears.
    std::string language = NormalizeLanguageColumnName(columnName);
    const Texts& texts = TheTexts();
    auto row = texts.rows.find(textId);
    // The built-in texts help only when the id has no row; a row with blank cells ends at the
    // fallback.
    if (row == texts.rows.end()) return BuiltInText(textId, language).value_or(std::string(fallback));
    // A blank cell counts as missing: with "fr" blank, "en" is tried and then "cn".
    for (std::string_view column : {std::string_view(language), std::string_view("en"), std::string_view("cn")})
        if (auto cell = row->second.find(column); cell != row->second.end() && !cell->second.empty())
            return cell->second;
    return std::string(fallback);
}

std::string LanguageTable::ApplyFormat(std::string text, const std::vector<std::string>& arguments) {
    // Without arguments the text isn't formatted at all, so doubled braces stay doubled.
    if (text.empty() || arguments.empty()) return text;
    fmt::dynamic_format_arg_store<fmt::format_context> store;
    for (const std::string& argument : arguments) store.push_back(argument);
    try {
        // All arguments are strings, so a numeric format such as {0:d} fails, as does a
        // placeholder without an argument. Either way the unfilled text is returned.
        return fmt::vformat(text, store);
    } catch (const fmt::format_error& error) {
        Log::Warning("[LanguageTable] 格式化失败: template={}, args={}, error={}", text, arguments.size(),
                     error.what());
        return text;
    }
}

const std::string& LanguageTable::GetCurrentLanguageColumnName() {
    Texts& texts = TheTexts();
    if (texts.current.empty()) {
        std::string_view ofDevice = Device::Language() == "zh" ? "cn" : "en";
        // Resolved as well, because the stored language may be absent from the present table.
        texts.current = Resolve(StoredSettings::Text(CurrentLanguagePrefsKey, ofDevice));
    }
    return texts.current;
}

void LanguageTable::SetCurrentLanguageColumnName(std::string_view columnName) {
    // Resolved first, so a language the table lacks is compared, and stored, as its substitute.
    std::string name = Resolve(columnName);
    if (name == GetCurrentLanguageColumnName()) return;
    TheTexts().current = name;
    StoredSettings::Set(CurrentLanguagePrefsKey, std::string_view(name));
    StoredSettings::WriteNow();
    // Comes last, so that listeners who fetch their texts again already get the new language.
    LanguageChanged.Raise();
}

}
