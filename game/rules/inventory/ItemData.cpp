/*
 * Reads the attributes of an item by key and type, and its bonuses in their present form. The
 * typed getters go through Find and give nothing both for a missing key and for a value of another
 * type, since std::get_if returns null in either case.
 */
#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

const ItemAttrValue* ItemAttributes::Find(std::string_view key) const {
    auto found = values.find(key);
    return found == values.end() ? nullptr : &found->second;
}

std::optional<int> ItemAttributes::TryGetInt(std::string_view key) const {
    const int* number = std::get_if<int>(Find(key));
    return number ? std::optional(*number) : std::nullopt;
}

std::optional<float> ItemAttributes::TryGetFloat(std::string_view key) const {
    if (const float* number = std::get_if<float>(Find(key))) return *number;
    // A stored 3 is read as 3.0; TryGetInt does not turn fractions into whole numbers.
    return TryGetInt(key);
}

std::optional<std::string> ItemAttributes::TryGetString(std::string_view key) const {
    const std::string* text = std::get_if<std::string>(Find(key));
    return text ? std::optional(*text) : std::nullopt;
}

const std::vector<TermEntry>* ItemAttributes::TryGetTermEntries(std::string_view key) const {
    return std::get_if<std::vector<TermEntry>>(Find(key));
}

void ItemAttributes::Remove(std::string_view key) {
    if (auto found = values.find(key); found != values.end()) values.erase(found);
}

std::vector<TermEntry> ItemData::Terms() const {
    const std::vector<TermEntry>* saved = Attributes.TryGetTermEntries(AttrKeys::Entry);
    std::vector<TermEntry> terms = saved ? *saved : std::vector<TermEntry>();
    // Converts the copy only; the saved attribute keeps its old form.
    for (TermEntry& term : terms) term.NormalizeLegacyIfNeeded();
    return terms;
}

}
