#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

// Every text the player reads, by id, in the language he has chosen:
//
//     title.SetText(LanguageTable::Format("ui-level-stage", world, level));
//
// A text that the language lacks comes in English, then in Chinese; without either the id itself is shown.
class LanguageTable {
public:
    static std::string Get(std::string_view textId);
    static std::string Get(std::string_view textId, std::string_view fallback);
    // Fills {0}, {1} and so on. Numbers are written short: see LocalizedNumberFormatter.
    template <class... Arguments>
    static std::string Format(std::string_view textId, const Arguments&... arguments) {
        return ApplyFormat(Get(textId), {LocalizedNumberFormatter::FormatArgumentIfNumber(arguments)...});
    }

    // In another language than the present one.
    static std::string GetByColumn(std::string_view textId, std::string_view columnName, std::string_view fallback);
    template <class... Arguments>
    static std::string FormatByColumn(std::string_view textId, std::string_view columnName, std::string_view fallback,
                                      const Arguments&... arguments) {
        return ApplyFormat(GetByColumn(textId, columnName, fallback),
                           {LocalizedNumberFormatter::FormatArgumentIfNumber(arguments)...});
    }
    // For texts and arguments from elsewhere. A text that can't be filled comes back as it is.
    static std::string ApplyFormat(std::string text, const std::vector<std::string>& arguments);

    static const std::string& GetCurrentLanguageColumnName();  // "cn", "en"
    // Kept for the next start.
    static void SetCurrentLanguageColumnName(std::string_view columnName);
    static inline Event<> LanguageChanged;
};

}
