/*
 * Judges conditions written as text: a type number, then integer parameters, joined by '+'.
 * Evaluate checks the text piece by piece, finds the handler for the type in a map that all calls
 * share, and hands back its Outcome. Bad text, a type without a handler and a std::exception
 * thrown by one all become a failed Outcome with a message, so a caller needs no error path of its
 * own.
 */
#include "game/rules/inventory/ConditionCheckRegistry.h"

#include <boost/describe/enum_to_string.hpp>
#include <map>

#include "engine/core/Log.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

using Outcome = ConditionCheckRegistry::Outcome;

// Reads the first parameter and ignores the rest. With 20 given, level 20 passes and level 19 gets
// the message.
Outcome IsPlayerLevelReached(const std::vector<int>& parameters) {
    if (parameters.empty()) return {false, "缺少玩家等级条件参数"};
    if (ExperienceController::CurrentLevel() >= parameters[0]) return {true, ""};
    return {false, LanguageTable::FormatByColumn("unlock-level-not", LanguageTable::GetCurrentLanguageColumnName(),
                                                 "玩家等级需要达到{0}级", parameters[0])};
}

// Empty for a number that is no type.
const char* NameOf(ConditionCheckType type) { return boost::describe::enum_to_string(type, nullptr); }

// Built at the first call, so a registration from another static object's constructor finds it
// ready. The level check is in it from the start, but can be replaced or removed like the others.
std::map<ConditionCheckType, ConditionCheckRegistry::Handler>& Handlers() {
    static std::map<ConditionCheckType, ConditionCheckRegistry::Handler> handlers = {
        {ConditionCheckType::PlayerExpLevelReached, &IsPlayerLevelReached}};
    return handlers;
}

}

void ConditionCheckRegistry::Register(ConditionCheckType type, Handler handler) {
    if (type == ConditionCheckType::None) return Log::Warning("[ConditionCheckRegistry] 忽略对 None 的注册。");
    if (handler) Handlers()[type] = std::move(handler);
    else {
        Handlers().erase(type);
        Log::Warning("[ConditionCheckRegistry] handler 为空，已移除该类型注册: {}", NameOf(type));
    }
}

void ConditionCheckRegistry::Unregister(ConditionCheckType type) { Handlers().erase(type); }
bool ConditionCheckRegistry::IsRegistered(ConditionCheckType type) { return Handlers().contains(type); }

Outcome ConditionCheckRegistry::Evaluate(std::string_view spec) {
    std::vector<std::string_view> pieces = Split(spec, '+');
    // Relies on Split giving at least one piece, even for an empty text. "+5" gives two pieces,
    // the first empty, so there it is the type that is missing.
    if (pieces[0].empty()) return {false, pieces.size() == 1 ? "spec empty" : "missing type segment"};
    std::optional<int> number = ParseInt(pieces[0]);
    if (!number) return {false, "invalid type segment"};
    auto type = static_cast<ConditionCheckType>(*number);
    if (type == ConditionCheckType::None) return {false, "type cannot be None"};
    const char* name = NameOf(type);
    // Must come before the name is formatted below, as it is null for a number without an
    // enumerator.
    if (!name) return {false, fmt::format("unknown ConditionCheckType: {}", *number)};

    std::vector<int> parameters;
    for (std::size_t i = 1; i < pieces.size(); ++i) {
        // The type is piece 0, so parameters count from 1: a known type followed by "++5" fails at
        // index 1.
        if (pieces[i].empty()) return {false, fmt::format("empty parameter at index {}", i)};
        std::optional<int> parameter = ParseInt(pieces[i]);
        if (!parameter) return {false, fmt::format("invalid integer parameter at index {}", i)};
        parameters.push_back(*parameter);
    }
    auto handler = Handlers().find(type);
    if (handler == Handlers().end()) return {false, fmt::format("no handler for {}", name)};
    try {
        return handler->second(parameters);
    } catch (const std::exception& error) {
        std::string message = fmt::format("handler exception: {}", error.what());
        Log::Warning("[ConditionCheckRegistry] {}", message);
        return {false, message};
    }
}

}
