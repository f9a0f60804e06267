/*
 * Keeps the JSON library behind untyped pointers, so that the templates in the header work without
 * it. Parse hands out the owner of a whole tree, and each JsonValue only points into that tree, so
 * the owner must live as long as the values are used. For writing, JsonBuilder grows a tree of its
 * own along a stack of open records and lists, and Text prints it.
 */
#include "engine/core/Json.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace Engine {

namespace {

using Node = nlohmann::ordered_json;

// Far more than any record of ours. What is nested deeper was made to exhaust the stack.
constexpr int MaxDepth = 100;

// The pointer must not be null: a JsonValue that came from Member has to be tested before anything
// else is asked of it.
const Node& NodeOf(const void* node) { return *static_cast<const Node*>(node); }

// The number whose shortest text is also the shortest for the float, so that 0.1 is written as 0.1.
double Shortest(float value) {
    // 0.1f widened to double would print as 0.10000000149011612. Its shortest float text is "0.1",
    // and reading that as a double gives the number to write. If it doesn't lead back to the same
    // float, as with NaN, the plain widening is used.
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, value).ptr;
    double number = 0;
    std::from_chars(text, end, number);
    return static_cast<float>(number) == value ? number : static_cast<double>(value);
}

}

std::shared_ptr<const void> Json::Parse(std::string_view text) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
    // A blank text becomes a null node, which ReadInto takes as "keep the present values".
    if (text.find_first_not_of(" \t\r\n") == std::string_view::npos) return std::make_shared<Node>();
    try {
        return std::make_shared<Node>(Node::parse(text, [](int depth, Node::parse_event_t, Node&) {
            // JsonError is no Node::exception, so it passes the catch below with its own message.
            if (depth > MaxDepth) throw JsonError("nested too deeply");
            return true;
        }));
    } catch (const Node::exception& error) {
        throw JsonError(error.what());
    }
}

JsonValue JsonValue::Member(std::string_view name) const {
    // On anything but a record, find gives the end, so the answer is empty there too.
    auto member = NodeOf(node).find(name);
    return JsonValue(member == NodeOf(node).end() ? nullptr : &*member);
}

std::vector<std::string> JsonValue::Names() const {
    std::vector<std::string> names;
    for (const auto& member : NodeOf(node).items()) names.push_back(member.key());
    return names;
}

std::size_t JsonValue::Count() const { return NodeOf(node).size(); }
// The index isn't checked and must be below Count.
JsonValue JsonValue::Entry(std::size_t index) const { return JsonValue(&NodeOf(node)[index]); }
bool JsonValue::IsNull() const { return NodeOf(node).is_null(); }
bool JsonValue::IsList() const { return NodeOf(node).is_array(); }
bool JsonValue::IsRecord() const { return NodeOf(node).is_object(); }

bool JsonValue::Read(bool& value) const {
    if (!NodeOf(node).is_boolean()) return false;
    value = NodeOf(node).get<bool>();
    return true;
}

bool JsonValue::Read(std::int64_t& value) const {
    const Node& number = NodeOf(node);
    if (!number.is_number_integer()) return false;
    // The parser keeps numbers without a minus sign as unsigned. 9223372036854775808 is one too
    // large for int64 and would turn negative in the conversion, so it is refused.
    if (number.is_number_unsigned() && !std::in_range<std::int64_t>(number.get<std::uint64_t>())) return false;
    value = number.get<std::int64_t>();
    return true;
}

bool JsonValue::Read(std::uint64_t& value) const {
    // A negative number is stored as signed and is refused here.
    if (!NodeOf(node).is_number_unsigned()) return false;
    value = NodeOf(node).get<std::uint64_t>();
    return true;
}

bool JsonValue::Read(double& value) const {
    // Integers count as well, so 3 can be read into a floating-point member.
    if (!NodeOf(node).is_number()) return false;
    value = NodeOf(node).get<double>();
    return true;
}

bool JsonValue::Read(std::string& value) const {
    if (!NodeOf(node).is_string()) return false;
    value = NodeOf(node).get_ref<const std::string&>();
    return true;
}

struct JsonBuilder::State {
    Node root;
    // Growing a record or list may move its entries. The pointers stay good because only the
    // innermost open one grows, and none of its entries is open then.
    std::vector<Node*> open;  // records and lists that are not ended, the innermost last
    std::string name;

    // Puts a value where the next one belongs.
    Node& Add(Node value) {
        // With nothing open, the value becomes the whole document and replaces an earlier one.
        if (open.empty()) return root = std::move(value);
        Node& parent = *open.back();
        if (parent.is_array()) return parent.emplace_back(std::move(value));
        // The name stays until the next call of Name, so each member needs its own call first; a
        // repeated name overwrites the earlier value.
        return parent[name] = std::move(value);
    }
};

JsonBuilder::JsonBuilder() : state(std::make_unique<State>()) {}
JsonBuilder::~JsonBuilder() = default;

void JsonBuilder::Name(std::string_view name) { state->name = name; }
void JsonBuilder::BeginRecord() { state->open.push_back(&state->Add(Node::object())); }
void JsonBuilder::BeginList() { state->open.push_back(&state->Add(Node::array())); }
// Each Begin needs exactly one End, as popping an empty stack is undefined.
void JsonBuilder::End() { state->open.pop_back(); }

void JsonBuilder::Write(std::nullptr_t) { state->Add(nullptr); }
void JsonBuilder::Write(bool value) { state->Add(value); }
void JsonBuilder::Write(std::int64_t value) { state->Add(value); }
void JsonBuilder::Write(std::uint64_t value) { state->Add(value); }
void JsonBuilder::Write(double value) { state->Add(value); }
void JsonBuilder::Write(float value) { state->Add(Shortest(value)); }
void JsonBuilder::Write(const std::string& value) { state->Add(value); }

// A player's name cut in the middle of a letter must not keep the rest from being saved.
std::string JsonBuilder::Text(int indent) const {
    return state->root.dump(indent, ' ', false, Node::error_handler_t::replace);
}

}
