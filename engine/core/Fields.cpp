/*
 * Turns authored XML text into typed values and puts them into an object's members by name.
 * ReadFields matches the attributes and children of an element with a field table and calls the
 * readers stored there, which come back to the ParseText overloads or, for nested records, to
 * ReadFields. A value that can't be read gives false, an unknown name is reported, and reading
 * goes on in both cases.
 */
#include "engine/core/Fields.h"

#include <charconv>

namespace Engine {

namespace {

std::string_view Trim(std::string_view text) {
    std::size_t first = text.find_first_not_of(" \t\r\n");
    if (first == std::string_view::npos) return {};
    // The result is a view into the same text: " ab " has first 1 and last 2, so 2 characters
    // remain.
    return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

template <class Number>
bool ParseNumber(std::string_view text, Number& value) {
    text = Trim(text);
    // from_chars accepts no plus sign, so one is taken off. "+-5" keeps its plus and is refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be used up. "1.5" read as an int stops at the point and gives false,
    // though value already holds 1.
    return error == std::errc() && end == text.data() + text.size();
}

// Numbers between blanks or commas; the count must match exactly.
bool ParseNumbers(std::string_view text, std::span<float> values) {
    for (float& value : values) {
        std::size_t start = text.find_first_not_of(" ,\t");
        if (start == std::string_view::npos) return false;
        // The last number has no separator behind it; without the limit, npos would reach
        // remove_prefix.
        std::size_t end = std::min(text.find_first_of(" ,\t", start), text.size());
        if (!ParseNumber(text.substr(start, end - start), value)) return false;
        text.remove_prefix(end);
    }
    // Blanks may follow the last number, but a further number or a comma gives false.
    return Trim(text).empty();
}

}

bool ParseText(std::string_view text, bool& value) {
    text = Trim(text);
    value = text == "true" || text == "1";
    return value || text == "false" || text == "0";
}

bool ParseText(std::string_view text, int& value) { return ParseNumber(text, value); }
bool ParseText(std::string_view text, std::int64_t& value) { return ParseNumber(text, value); }
bool ParseText(std::string_view text, float& value) { return ParseNumber(text, value); }
bool ParseText(std::string_view text, double& value) { return ParseNumber(text, value); }

bool ParseText(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool ParseText(std::string_view text, Vector2& value) {
    float parts[2];
    if (!ParseNumbers(text, parts)) return false;
    value = {parts[0], parts[1]};
    return true;
}

bool ParseText(std::string_view text, Vector3& value) {
    float parts[3];
    if (!ParseNumbers(text, parts)) return false;
    value = {parts[0], parts[1], parts[2]};
    return true;
}

bool ParseText(std::string_view text, Quaternion& value) {
    Vector3 degrees;
    if (!ParseText(text, degrees)) return false;
    value = Quaternion::Euler(degrees);
    return true;
}

bool ParseText(std::string_view text, Color& value) { return Color::TryParse(Trim(text), value); }

// The entries point into text, which must outlive them. A blank text has no entries, but "a;;b"
// has three, the middle one empty.
std::vector<std::string_view> SplitList(std::string_view text) {
    std::vector<std::string_view> entries;
    if (Trim(text).empty()) return entries;
    while (true) {
        std::size_t end = text.find(';');
        entries.push_back(Trim(text.substr(0, end)));
        if (end == std::string_view::npos) return entries;
        text.remove_prefix(end + 1);
    }
}

void ReadFields(void* object, std::span<const Field> fields, const XmlElement& element, FieldSource& source) {
    source.At(element.Line());
    auto find = [&](std::string_view name) -> const Field* {
        for (const Field& field : fields)
            if (field.name == name) return &field;
        source.Report("<" + element.Name() + "> has no field \"" + std::string(name) + "\"");
        return nullptr;
    };
    for (const auto& [name, text] : element.Attributes())
        if (const Field* field = find(name)) field->readText(object, text, source);
    // Children come after attributes, so a child replaces what an attribute of the same name has
    // set.
    for (const XmlElement& child : element.Children())
        if (const Field* field = find(child.Name())) field->readElement(object, child, source);
}

}
