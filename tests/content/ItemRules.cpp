/*
 * Checks items, the parcels among them, the pools they draw from and the pages that show what is
 * inside. CheckItems is the way in: each item is checked by itself, and a parcel is followed
 * through FunctionValue to its pool and through CfgId to its row in ChestInfo. ParcelContents
 * works out what the pool gives, and CheckPreview compares that with the page. Numbers of a list
 * are taken by position without asking for its length, so the format of the cells must have been
 * checked before.
 */
#include <algorithm>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

constexpr int Coins = 10000001, Diamonds = 10000002;
enum BigType { Weapon = 2, Part = 3, Gear = 5, HeroCard = 6, Parcel = 7 };

const Row* FindItem(const Content& content, int id) { return content.Find("tables/ItemTable", "ItemId", id); }
// An unknown item has type 0, which is none of the types above, so comparisons with them simply
// fail.
int BigTypeOf(const Content& content, int id) {
    const Row* item = FindItem(content, id);
    return item ? item->Number("BigType") : 0;
}

int TabOf(const Row& item) {
    int id = item.Number("ItemId");
    switch (item.Number("BigType")) {
        case Weapon: return 1;
        case Gear: return 3;
        case HeroCard:
        case Parcel: return 0;
        // Only the two currencies have tab 0 here; parts and all other types go to tab 2.
        default: return id == Coins || id == Diamonds ? 0 : 2;
    }
}

void CheckItem(Content& content, const Row& item) {
    int type = item.Number("BigType");
    int kind = item.Number("SmallType");
    int quality = item.Number("Quality");
    content.Require(quality >= 1 && quality <= 5, item, "Quality goes from 1 to 5");
    content.Require(item.Number("TabType") == TabOf(item), item, "TabType must be {}", TabOf(item));
    // Reads as "if it is a weapon, then": SmallType 7 is refused for a weapon, while other types
    // pass whatever they hold.
    content.Require(type != Weapon || (kind >= 1 && kind <= 6), item, "a weapon's SmallType goes from 1 to 6");
    content.Require(type != Gear || (kind >= 5001 && kind <= 5004), item, "gear's SmallType goes from 5001 to 5004");
    // The parcel preview finds pictures by the bare id.
    std::string icon = type == Parcel ? fmt::format("Res/ItemIcon/parcel_{}", quality)
                                      : fmt::format("Res/ItemIcon/items/{}", item.Text("ItemId"));
    content.Require(item.Text("Icon") == icon, item, "Icon must be {}", icon);
}

// The shop opens whichever parcels come first.
void CheckShopParcels(Content& content) {
    for (auto [quality, id] : {std::pair(1, 70000101), std::pair(2, 70000201)}) {
        const std::vector<Row>& items = content.Rows("tables/ItemTable");
        // The order of rows matters: if 70000101 gets quality 2 and stands before 70000201, it
        // becomes the first of that quality and is refused. A quality without parcels passes.
        auto first = std::ranges::find_if(items, [&](const Row& item) {
            return item.Number("BigType") == Parcel && item.Number("Quality") == quality;
        });
        if (first != items.end())
            content.Require(first->Number("ItemId") == id, *first,
                            "the first parcel of quality {} must be {}, which the shop sells", quality, id);
    }
}

// Or a coat that has only this one is worth "0.00%".
void CheckBonuses(Content& content) {
    for (const Row& bonus : content.Rows("tables/EquipRandomValueTermTable"))
        if (const Row* attribute = content.Find("tables/AttributeTable", "IndexId", bonus.Text("Value")))
            content.Require(attribute->Number("FightValueRatio") > 0, *attribute,
                            "gear has it, so it counts for power");
}

// A certain drop is item+least+most, a random one has its weight as a fourth number.
void CheckDropPool(Content& content, const Row& pool) {
    std::vector<std::vector<int>> certain = pool.Lists("MustDropItem");
    std::vector<std::vector<int>> random = pool.Lists("RandomItem");
    content.Require(!certain.empty() || !random.empty(), pool, "the pool is empty");
    int chances = 0;
    for (const std::vector<int>& drop : random) {
        content.Require(drop[3] > 0, pool, "the weight of {} must be above 0", drop[0]);
        chances += drop[3];
    }
    // Chances that aren't summed count in ten thousandths.
    content.Require(pool.Number("IsSummedWeights") || chances <= 10000, pool, "chances of {} are more than 10000",
                    chances);

    // From here on both kinds are checked alike, since their first three numbers mean the same.
    certain.insert(certain.end(), random.begin(), random.end());
    for (const std::vector<int>& drop : certain) {
        content.RequireItem(drop[0], pool);
        // Least may be 0 but most may not: 0 to 1 passes, 0 to 0 and 5 to 4 are refused.
        content.Require(drop[1] >= 0 && drop[2] >= std::max(drop[1], 1), pool, "{} drops {} to {} times", drop[0],
                        drop[1], drop[2]);
    }
}

// What a parcel's pool gives, for comparison with what its page promises.
class ParcelContents {
public:
    // Keeps a reference to the content, which must outlive this object, but its own lists of the
    // drops.
    ParcelContents(const Content& content, const Row& pool)
        : content(content),
          certain(pool.Lists("MustDropItem")),
          random(pool.Lists("RandomItem")),
          isSummed(pool.Number("IsSummedWeights")) {}

    // How many of an item are certain, at least and at most. Parts of all families count as one thing.
    std::pair<int, int> Certain(int item) const {
        bool isPart = BigTypeOf(content, item) == Part;
        // Begins as 0 to 0, which is also the answer for an item that isn't certain. Entries add
        // up: one part at 1 to 2 and another at 3 to 3 make 4 to 5 for either.
        std::pair<int, int> range;
        for (const std::vector<int>& drop : certain)
            if (drop[0] == item || (isPart && BigTypeOf(content, drop[0]) == Part)) {
                range.first += drop[1];
                range.second += drop[2];
            }
        return range;
    }

    bool MayHold(int item, int most) const {
        return std::ranges::any_of(random,
                                   [&](const std::vector<int>& drop) { return drop[0] == item && drop[2] == most; });
    }

    // In ten thousandths.
    int ChanceOf(int item) const {
        int sum = 0, weight = 0;
        for (const std::vector<int>& drop : random) {
            sum += drop[3];
            if (drop[0] == item) weight = drop[3];
        }
        // The division cuts off the rest: one of three equal weights is 3333. Without random drops
        // the sum is 0, and the chance too, instead of a division by zero.
        return sum ? weight * 10000 / sum : 0;
    }

    bool AlwaysHoldsWeaponOf(int quality) const {
        // Chances that aren't summed may come to less than 10000, so nothing is certain with them.
        // One drop that is unknown, no weapon or of another quality is enough to refuse.
        return isSummed && std::ranges::all_of(random, [&](const std::vector<int>& drop) {
                   const Row* item = FindItem(content, drop[0]);
                   return item && item->Number("BigType") == Weapon && item->Number("Quality") == quality;
               });
    }

private:
    const Content& content;
    std::vector<std::vector<int>> certain, random;
    bool isSummed;
};

void CheckPreview(Content& content, const Row& preview, const ParcelContents& parcel) {
    // Entries are text+item+least+most; from 0 on stands for "with luck".
    std::string entries = preview.Text("ShowRandomItem") + ";";
    // The semicolon added above ends the last entry as well. An empty cell therefore still has one
    // entry, an empty one, and is refused.
    for (std::size_t start = 0, end; (end = entries.find(';', start)) != entries.npos; start = end + 1) {
        std::string entry = entries.substr(start, end - start);
        int item = 0, least = 0, most = 0;
        std::size_t plus = entry.find('+');
        // Reading starts at the first plus, so "ui_Currency_Coins+10000001+500+600" gives item
        // 10000001, 500 to 600, and the text before it is looked up separately.
        if (plus == entry.npos || std::sscanf(entry.c_str() + plus, "+%d+%d+%d", &item, &least, &most) != 3) {
            content.Require(false, preview, "ShowRandomItem holds \"{}\", not text+item+least+most", entry);
            continue;
        }
        content.RequireText(entry.substr(0, plus), preview.Place());
        bool isByLuck = least == 0 && parcel.MayHold(item, most);
        content.Require(isByLuck || parcel.Certain(item) == std::pair(least, most), preview,
                        "the page promises {} to {} of {}, which the parcel doesn't give", least, most, item);
    }
    if (!preview.Text("ShowMustDropItem").empty()) {
        std::vector<int> shown = preview.Lists("ShowMustDropItem")[0];  // item, level, count
        // Only the least amount of the parcel is compared, as no more than that is certain.
        content.Require(parcel.Certain(shown[0]).first == shown.back(), preview, "the parcel gives another count of {}",
                        shown[0]);
    }
    if (!preview.Text("ShowMustDropWeapon").empty()) {
        // The leading text reads as 0, so "parcel_weapon_5+5+5+1" is {0, 5, 5, 1} with quality 5
        // at index 1. A last number of 0 makes the quality 0.
        int quality = preview.Lists("ShowMustDropWeapon")[0].back() ? preview.Lists("ShowMustDropWeapon")[0][1] : 0;
        content.Require(parcel.AlwaysHoldsWeaponOf(quality), preview, "a weapon of quality {} is not certain", quality);
        // The plus belongs to the comparison, or the picture of quality 2 would also match a name
        // that goes on with more digits.
        content.Require(preview.Text("ShowMustDropWeapon").starts_with(fmt::format("parcel_weapon_{}+", quality)),
                        preview, "the picture of the certain weapon shows another quality than {}", quality);
    }
    if (!preview.Text("ShowRareWeapon").empty()) {
        std::vector<int> shown = preview.Lists("ShowRareWeapon")[0];  // item, quality, stars, chance
        content.Require(parcel.ChanceOf(shown[0]) == shown.back(), preview, "the chance of {} is {}, not {}", shown[0],
                        parcel.ChanceOf(shown[0]), shown.back());
    }
}

void CheckParcel(Content& content, const Row& item) {
    for (const std::vector<int>& id : item.Lists("FunctionValue")) {
        content.RequirePool(id[0], item);
        const Row* pool = content.Find("tables/DropPoolTable", "DropID", id[0]);
        // RequirePool has already complained, and without a pool there is nothing to compare the
        // page with.
        if (!pool) continue;
        content.Require(!pool->Text("MustDropItem").empty(), *pool,
                        "a parcel that may turn out empty can never be opened: something must always drop");
        const Row* preview = content.Find("tables/ChestInfo", "ID", item.Text("CfgId"));
        content.Require(preview, item, "ChestInfo has no row {}", item.Text("CfgId"));
        if (preview) CheckPreview(content, *preview, ParcelContents(content, *pool));
    }
    // An empty FunctionValue gives no lists, so the loop above passes over it in silence.
    content.Require(!item.Text("FunctionValue").empty(), item, "a parcel names its pool in FunctionValue");
}

}

void CheckItems(Content& content) {
    for (const Row& item : content.Rows("tables/ItemTable")) {
        CheckItem(content, item);
        if (item.Number("BigType") == Parcel) CheckParcel(content, item);
    }
    CheckShopParcels(content);
    CheckBonuses(content);
    // Goes through the whole table, so pools and chests that no parcel leads to are checked too.
    for (const Row& pool : content.Rows("tables/DropPoolTable")) CheckDropPool(content, pool);
    for (const Row& chest : content.Rows("tables/ChestInfo"))
        content.Require(chest.Number("TimeNeed") > 0, chest, "TimeNeed must be above 0");
}

}
