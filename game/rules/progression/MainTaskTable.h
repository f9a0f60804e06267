#pragma once

#include <boost/describe/class.hpp>

#include "game/rules/progression/MainTaskTargetType.h"
#include "game/rules/tables/Table.h"

namespace Tolvane {

struct ItemTableRow;

// "4+20010101+5": the type and what it needs to know.
struct MainTaskTargetDefinition {
    MainTaskTargetType TargetType = MainTaskTargetType::Unknown;
    std::vector<std::string> RawParams;

    bool IsSupported() const { return Tolvane::IsSupported(TargetType); }
    int GetIntParam(int index, int otherwise) const;
    std::string GetStringParam(int index, const std::string& otherwise) const;
};

enum class MainTaskTextParamSourceType { Unknown = 0, DirectValue = 1, LanguageTextId = 2 };

// Fills a placeholder in a task's name: "1+3" with a 3, "2+item_30" with a translated text.
struct MainTaskTextParamToken {
    MainTaskTextParamSourceType SourceType = MainTaskTextParamSourceType::Unknown;
    std::string Value;

    std::string ResolveValue() const;
};

struct MainTaskRewardDefinition {
    int ItemId = 0, Count = 0;
    bool operator==(const MainTaskRewardDefinition&) const = default;

    const ItemTableRow* ResolveItem() const;
};

struct MainTaskTableRow {
    int ID = 0;
    std::string Name;           // text of its name
    std::string Des;            // the name when there is no such text
    int NeedHistoryRecord = 0;  // not 0: what the player did before it began counts too
    int TaskProgress = 0;       // the goal when the target names none
    std::string JumpID;
    MainTaskTargetDefinition ParsedTarget;
    std::vector<MainTaskTextParamToken> ParsedTextParams;
    std::vector<MainTaskRewardDefinition> ParsedRewards;

    static constexpr TableFormat Format{"MainTaskTable", "MainTaskTable", {}};
    int Key() const { return ID; }
    bool Read(const CsvTableReader& line);
    bool NeedsHistoryRecord() const { return NeedHistoryRecord != 0; }
    BOOST_DESCRIBE_CLASS(MainTaskTableRow, (), (ID, Name, Des, NeedHistoryRecord, TaskProgress, JumpID), (), ())
};

// The main tasks. The order of the file is the order in which the player gets them.
class MainTaskTable : public Table<MainTaskTableRow> {
public:
    static int Count() { return static_cast<int>(GetAllRows().size()); }
    static const MainTaskTableRow* GetRowByIndex(int index);  // empty outside the chain
};

}
