#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Reference.h"
#include "game/rules/inventory/Rarity.h"
#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

using namespace Engine;

struct AttrKeys {
    static constexpr std::string_view Entry = "Entry";      // its random bonuses
    static constexpr std::string_view InitLevel = "Level";  // the level it was found or made at
    static constexpr std::string_view New = "New";
    static constexpr std::string_view Lock = "Lock";
};

// In the order in which saves number the kinds.
using ItemAttrValue = std::variant<int, float, std::string, std::vector<TermEntry>>;

// What a single piece has of its own, by key.
class ItemAttributes {
public:
    // Empty when there is no such value. Whole numbers can be read as fractions too.
    std::optional<int> TryGetInt(std::string_view key) const;
    std::optional<float> TryGetFloat(std::string_view key) const;
    std::optional<std::string> TryGetString(std::string_view key) const;
    const std::vector<TermEntry>* TryGetTermEntries(std::string_view key) const;

    void Set(std::string_view key, ItemAttrValue value) { values.insert_or_assign(std::string(key), std::move(value)); }
    void Remove(std::string_view key);

    bool IsEmpty() const { return values.empty(); }
    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }

private:
    const ItemAttrValue* Find(std::string_view key) const;

    std::map<std::string, ItemAttrValue, std::less<>> values;
};

// One entry of the inventory: a pile of equal things, or a single weapon or piece of gear. What kind of thing it is
// stands in the item table.
class ItemData : public Referable {
public:
    explicit ItemData(int itemId) : ItemId(itemId) {}

    int ItemId;
    std::int64_t InstanceId = 0;  // 0 for piles, below 0 for single pieces
    int Count = 1;
    int Level = 1;                      // raised by upgrades
    Rarity ItemRarity = Rarity::White;  // as it was made; not saved
    ItemAttributes Attributes;

    std::int64_t MapKey() const { return InstanceId != 0 ? InstanceId : ItemId; }
    bool IsLocked() const { return Attributes.TryGetInt(AttrKeys::Lock).value_or(0) != 0; }
    void SetLocked(bool isLocked) { Attributes.Set(AttrKeys::Lock, isLocked ? 1 : 0); }
    bool IsUsedUp() const { return InstanceId == 0 && Count <= 0; }  // a pile of which nothing is left
    bool IsNew() const { return Attributes.TryGetInt(AttrKeys::New).value_or(0) != 0; }
    // Its random bonuses, in their present form.
    std::vector<TermEntry> Terms() const;
};

}
