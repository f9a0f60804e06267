/*
 * Turns three kinds of cells, joined by plus signs, into checked numbers. Each parser splits the
 * cell, reads the pieces it needs and gives up the whole cell when one of them fails. They share
 * no state, and only the item parser asks another table, because its first piece must lead to a
 * weapon.
 */
#include "game/rules/tables/LevelStatsTrialParsers.h"

#include <algorithm>
#include <string>

#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

std::optional<LevelStatsTrialItemParser::Offer> LevelStatsTrialItemParser::TryParse(std::string_view raw) {
    std::vector<std::string_view> pieces = Split(raw, '+');
    if (pieces.size() < 3) return std::nullopt;
    std::optional<int> count = ParseInt(pieces[1]), displayLevel = ParseInt(pieces[2]);
    if (!count || !displayLevel) return std::nullopt;
    std::optional<int> itemId = TryResolveWeaponItemId(pieces[0]);
    return itemId ? std::optional(Offer{*itemId, *count, *displayLevel}) : std::nullopt;
}

std::optional<int> LevelStatsTrialItemParser::TryResolveWeaponItemId(std::string_view token) {
    // A number is taken as an item only if that item is a weapon. Any other token, numeric or not,
    // gets a second try as a weapon's own id, where 0 means that none was found.
    if (std::optional<int> id = ParseInt(token); id && ItemTable::IsWeaponBigType(ItemTable::Get(*id))) return id;
    int itemId = ItemTable::GetWeaponId(token);
    return itemId != 0 ? std::optional(itemId) : std::nullopt;
}

std::optional<LevelStatsTrialValueParser::Value> LevelStatsTrialValueParser::TryParse(std::string_view raw) {
    // The full-width plus takes several bytes in UTF-8, while Split looks for a single character,
    // so it is replaced first. The pieces point into the local text, which must not change after
    // the split.
    constexpr std::string_view WidePlus = "＋";
    std::string text(raw);
    for (std::size_t at = 0; (at = text.find(WidePlus, at)) != text.npos;) text.replace(at, WidePlus.size(), "+");
    std::vector<std::string_view> pieces = Split(text, '+');
    if (pieces.size() < 2) return std::nullopt;
    std::optional<int> attribute = ParseInt(pieces[0]), current = ParseInt(pieces[1]);
    // Without a third piece the bar is full: "309+1010" gives 1010 of 1010.
    std::optional<int> denominator = pieces.size() > 2 ? ParseInt(pieces[2]) : current;
    if (!attribute || !current || !denominator) return std::nullopt;
    // The whole is never less than the value, so "309+1010+500" gives 1010 of 1010. "309+0" leaves
    // a whole of 0 and is refused below, so whoever divides by the denominator never meets 0.
    int value = std::max(*current, 0), whole = std::max(*denominator, value);
    if (*attribute <= 0 || whole <= 0) return std::nullopt;
    return Value{*attribute, value, whole};
}

std::optional<LevelStatsTrialItemGoodsParser::Goods> LevelStatsTrialItemGoodsParser::TryParse(std::string_view raw) {
    std::vector<int> numbers = ParseEntry(raw);
    if (numbers.size() < 3) return std::nullopt;
    Goods goods{numbers[0], numbers[1], numbers[2]};
    // All three numbers must be in range: "5+4+502" gives nothing, because the middle one only
    // goes from 1 to 3.
    bool isKnown = goods.shopId > 0 && goods.subId >= 1 && goods.subId <= 3 && goods.goodsId > 0;
    return isKnown ? std::optional(goods) : std::nullopt;
}

}
