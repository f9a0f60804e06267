/*
 * Scans the raw text for values instead of building a tree. FindValue locates the first quoted key
 * and the start of its value, and ReadValue, Objects and Payload go on from there. Payload takes
 * off one level of wrapping, because a key whose quotes are escaped doesn't match in FindValue.
 * WithoutSecrets works apart from these and handles plain and escaped text alike.
 */
#include "game/services/platform/CallbackText.h"

#include <algorithm>

namespace Tolvane {

namespace {

constexpr std::string_view Blanks = " \t\r\n";

std::string Trimmed(std::string_view text) {
    std::size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(Blanks) - first + 1));
}

std::string Quoted(std::string_view key) { return "\"" + std::string(key) + "\""; }

// The end of a quoted text that begins after the given quote; npos when it never ends.
std::size_t ClosingQuote(std::string_view text, std::size_t position) {
    for (; position < text.size(); ++position) {
        if (text[position] == '"') return position;
        if (text[position] == '\\') ++position;
    }
    return text.npos;
}

// Also inside payloads that are texts themselves, where every quote has backslashes in front: a text ends with as many
// as it began.
std::size_t EndOfValue(std::string_view text, std::size_t start) {
    std::size_t first = std::min(text.find_first_not_of(Blanks, start), text.size());
    std::size_t quote = std::min(text.find_first_not_of('\\', first), text.size());
    // A number or flag has no quote and ends before the next comma or bracket, or with the text.
    if (quote == text.size() || text[quote] != '"') return std::min(text.find_first_of(",}]", first), text.size());
    // Counts the backslashes right before each quote. A value that begins with \" ends at the next
    // quote with exactly one; a quote with three belongs to a text further in and is passed over.
    for (std::size_t end = text.find('"', quote + 1); end != text.npos; end = text.find('"', end + 1))
        if (end - text.find_last_not_of('\\', end - 1) - 1 == quote - first) return end + 1;
    return text.size();
}

std::string Unescaped(std::string_view quoted) {
    std::string plain;
    for (std::size_t i = 0; i < quoted.size(); ++i) {
        // Takes off one level only, and only for quotes and backslashes: \\\" becomes \", while \n
        // stays two characters.
        if (quoted[i] == '\\' && i + 1 < quoted.size() && (quoted[i + 1] == '"' || quoted[i + 1] == '\\')) ++i;
        plain += quoted[i];
    }
    return plain;
}

}

std::optional<std::size_t> CallbackText::FindValue(std::string_view key) const {
    std::size_t name = text.find(Quoted(key));
    // An empty key would match any "" in the text, so it finds nothing.
    if (key.empty() || name == text.npos) return std::nullopt;
    std::size_t colon = text.find(':', name);
    std::size_t value = colon == text.npos ? colon : text.find_first_not_of(Blanks, colon + 1);
    return value == text.npos ? std::nullopt : std::optional(value);
}

std::optional<std::string> CallbackText::ReadValue(std::string_view key) const {
    auto start = FindValue(key);
    if (!start) return std::nullopt;
    // Without a closing mark the length runs past the end, and substr stops at the end of the
    // text. For "code": 0, the value is "0", and null comes back as the text "null".
    if (text[*start] != '"') return Trimmed(text.substr(*start, text.find_first_of(",}]", *start) - *start));
    std::size_t end = ClosingQuote(text, *start + 1);
    if (end == text.npos) return std::nullopt;
    return Unescaped(std::string_view(text).substr(*start + 1, end - *start - 1));
}

std::optional<std::string> CallbackText::Value(std::initializer_list<std::string_view> keys) const {
    for (std::string_view key : keys)
        if (auto value = ReadValue(key)) return value;
    return std::nullopt;
}

std::string CallbackText::ValueOr(std::initializer_list<std::string_view> keys, std::string otherwise) const {
    return Value(keys).value_or(std::move(otherwise));
}

// The start must be at an opening brace. Quoted texts are jumped over, so braces inside them don't
// count; nothing is returned when the object never closes.
std::optional<std::string> CallbackText::ObjectAt(std::size_t start) const {
    int depth = 0;
    for (std::size_t i = start; i < text.size(); ++i) {
        if (text[i] == '"') {
            i = ClosingQuote(text, i + 1);
            if (i == text.npos) return std::nullopt;
        } else if (text[i] == '{') ++depth;
        else if (text[i] == '}' && --depth == 0) return text.substr(start, i - start + 1);
    }
    return std::nullopt;
}

std::vector<CallbackText> CallbackText::Objects(std::string_view key) const {
    std::vector<CallbackText> objects;
    auto start = FindValue(key);
    if (!start || text[*start] != '[') return objects;
    // A bracket inside an object doesn't end the list, as ObjectAt takes the object whole:
    // [{"a":1},{"b":[2]}] gives two.
    for (std::size_t i = *start + 1; i < text.size() && text[i] != ']';) {
        if (text[i] != '{') {
            ++i;
            continue;
        }
        auto object = ObjectAt(i);
        // An object that never closes ends the reading; those found before it are kept.
        if (!object) break;
        i += object->size();
        objects.emplace_back(std::move(*object));
    }
    return objects;
}

CallbackText CallbackText::Payload() const {
    auto start = FindValue("data");
    if (!start) return *this;
    if (text[*start] == '{')
        if (auto object = ObjectAt(*start)) return CallbackText(std::move(*object));
    // For a quoted payload, ReadValue has already removed one level of escapes, so {\"code\":1}
    // arrives as {"code":1} and its keys can be found.
    std::string wrapped = Trimmed(ValueOr({"data"}));
    return wrapped.starts_with('{') || wrapped.starts_with('[') ? CallbackText(wrapped) : *this;
}

std::string CallbackText::WithoutSecrets(std::string text) {
    for (std::string_view key : {"sdk_token", "sdkToken", "account_id", "AccountId", "user_id", "userId"})
        for (std::size_t at = text.find(key); at != text.npos; at = text.find(key, at)) {
            // Moved on before the checks, or the continue below would find the same place for
            // ever.
            at += key.size();
            std::size_t colon = text.find_first_not_of("\\\" \t", at);
            if (colon == text.npos || text[colon] != ':') continue;
            // The quotes go with the value: "userId":"42" becomes "userId":... and the text after
            // it stays.
            text.replace(colon + 1, EndOfValue(text, colon + 1) - colon - 1, "...");
        }
    return text;
}

}
