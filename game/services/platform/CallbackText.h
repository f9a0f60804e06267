#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Tolvane {

// Reads the platform's answers. They are JSON in name, but keys wander between levels and payloads come wrapped in
// texts, so values are looked up by key wherever they first stand.
class CallbackText {
public:
    explicit CallbackText(std::string text) : text(std::move(text)) {}

    // The first of these keys that has a value. Numbers and flags come as they are written.
    std::optional<std::string> Value(std::initializer_list<std::string_view> keys) const;
    std::string ValueOr(std::initializer_list<std::string_view> keys, std::string otherwise = "") const;
    std::vector<CallbackText> Objects(std::string_view key) const;  // in the list of that name
    // What lies under "data", unwrapped; the whole text when there is no such thing.
    CallbackText Payload() const;
    const std::string& Text() const { return text; }

    // For the log: without login tokens and accounts.
    static std::string WithoutSecrets(std::string text);

private:
    std::optional<std::size_t> FindValue(std::string_view key) const;
    std::optional<std::string> ObjectAt(std::size_t start) const;
    std::optional<std::string> ReadValue(std::string_view key) const;

    std::string text;
};

}
