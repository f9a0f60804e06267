/*
 * Turns a table cell such as "7+5" into a type and its numbers, then hands the numbers to the
 * handler kept for that type. A cell that can't be read, a type without a handler and a handler
 * that throws a std::exception end alike: not satisfied, not checked, with a message. The handlers
 * lie in one static map, which registration changes and Evaluate reads. It starts with the player
 * level alone; the other types need Register first.
 */
#include "game/rules/progression/ConditionCheckRegistry.h"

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

// Reads only the first number, so "7+5+9" asks for level 5 too.
Outcome IsPlayerLevelReached(const std::vector<int>& parameters) {
    if (parameters.empty()) return {false, "缺少玩家等级条件参数"};
    if (ExperienceController::CurrentLevel() >= parameters[0]) return {true, ""};
    return {false, LanguageTable::FormatByColumn("unlock-level-not", LanguageTable::GetCurrentLanguageColumnName(),
                                                 "玩家等级需要达到{0}级", parameters[0])};
}

// Empty for a number that is no type.
const char* NameOf(ConditionCheckType type) { return boost::describe::enum_to_string(type, nullptr); }

// Made at the first call, so a Register that runs while other statics are still being set up finds
// it ready.
std::map<ConditionCheckType, ConditionCheckRegistry::Handler>& Handlers() {
    static std::map<ConditionCheckType, ConditionCheckRegistry::Handler> handlers = {
        {ConditionCheckType::PlayerExpLevelReached, &IsPlayerLevelReached}};
    return handlers;
}

}

void ConditionCheckRegistry::Register(ConditionCheckType type, Handler handler) {
    if (type == ConditionCheckType::None) return Log::Warning("[ConditionCheckRegistry] 忽略对 None 的注册。");
    // An empty std::function would throw when called. Taking the entry out lets Evaluate answer
    // "no handler" instead.
    if (handler) Handlers()[type] = std::move(handler);
    else {
        Handlers().erase(type);
        Log::Warning("[ConditionCheckRegistry] handler 为空，已移除该类型注册: {}", NameOf(type));
    }
}

void ConditionCheckRegistry::Unregister(ConditionCheckType type) { Handlers().erase(type); }
// Takes the player level check away as well. The map is filled only when it is made, so that check
// returns only through Register.
void ConditionCheckRegistry::Clear() { Handlers().clear(); }
bool ConditionCheckRegistry::IsRegistered(ConditionCheckType type) { return Handlers().contains(type); }

std::optional<ConditionCheckRegistry::Condition> ConditionCheckRegistry::TryParse(std::string_view spec,
                                                                                  std::string& errorMessage) {
    auto refuse = [&errorMessage](std::string reason) {
        errorMessage = std::move(reason);
        return std::nullopt;
    };
    errorMessage.clear();
    std::vector<std::string_view> pieces = Split(spec, '+');
    // The first piece is read without asking for the size, so Split must give at least one. An
    // empty cell is "spec empty", "+5" is "missing type segment".
    if (pieces[0].empty()) return refuse(pieces.size() == 1 ? "spec empty" : "missing type segment");
    std::optional<int> number = ParseInt(pieces[0]);
    if (!number) return refuse("invalid type segment");
    Condition condition{static_cast<ConditionCheckType>(*number), {}};
    if (condition.type == ConditionCheckType::None) return refuse("type cannot be None");
    // The cast takes whatever number stands there; only one that the enum describes has a name. 99
    // is refused here, 7 goes on.
    if (!NameOf(condition.type)) return refuse(fmt::format("unknown ConditionCheckType: {}", *number));
    for (std::size_t i = 1; i < pieces.size(); ++i) {
        // Piece 0 is the type, so parameters count from 1: in "7+x" the bad one is at index 1.
        if (pieces[i].empty()) return refuse(fmt::format("empty parameter at index {}", i));
        std::optional<int> parameter = ParseInt(pieces[i]);
        if (!parameter) return refuse(fmt::format("invalid integer parameter at index {}", i));
        condition.parameters.push_back(*parameter);
    }
    return condition;
}

Outcome ConditionCheckRegistry::Evaluate(std::string_view spec) {
    std::string message;
    std::optional<Condition> condition = TryParse(spec, message);
    if (!condition) return {false, message, false};
    auto handler = Handlers().find(condition->type);
    // A type may be known and still have no handler, as "2+10" until OpenChestCount is registered.
    if (handler == Handlers().end()) return {false, fmt::format("no handler for {}", NameOf(condition->type)), false};
    try {
        return handler->second(condition->parameters);
    } catch (const std::exception& error) {
        message = fmt::format("handler exception: {}", error.what());
        Log::Warning("[ConditionCheckRegistry] {}", message);
        return {false, message, false};
    }
}

}
