/*
 * Checks the campaign's levels and the tower's floors against the item, shop and pool tables they
 * point to. CheckCampaign takes the levels first and then the floors, and each broken rule is
 * reported to Content with the row it belongs to. Entries of a cell are picked by position without
 * a look at their number, so CheckCells must have accepted the tables before.
 */
#include <algorithm>
#include <limits>
#include <tuple>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

constexpr int Weapons = 2;  // of BigType
constexpr int StagesWithOffers = 10;

// Tuples compare from the left: map 1, loop 2, level 1 comes after map 1, loop 1, level 9.
std::tuple<int, int, int> PlayOrder(const Row& level) {
    return {level.Number("MapId"), level.Number("LoopID"), level.Number("LevelOrder")};
}

void RequireWeapon(Content& content, int id, const Row& row) {
    const Row* item = content.Find("tables/ItemTable", "ItemId", id);
    // An id that ItemTable does not have fails just like an item of another type.
    content.Require(item && item->Number("BigType") == Weapons, row, "{} is no weapon", id);
}

// A lent weapon comes without upgrades, and when it was a hit the shop goes on selling it.
void CheckOffer(Content& content, const Row& level, int stage) {
    std::vector<int> item = level.Lists("TrialItem")[0];
    // Stages count from 1, so the tenth may still have an offer and the eleventh may not.
    content.Require(stage <= StagesWithOffers, level, "after stage {} a lent weapon is no help", StagesWithOffers);
    RequireWeapon(content, item[0], level);
    // An empty cell counts as 0+0+0. That fails at the slot rule below at the latest, since its
    // middle number is 0.
    std::vector<int> goods =
        level.Text("TrialItemGoods").empty() ? std::vector{0, 0, 0} : level.Lists("TrialItemGoods")[0];
    // The three numbers are ShopId, SubId and GoodsId in this order. The row they name must also
    // sell the lent weapon itself.
    content.Require(std::ranges::any_of(content.Rows("tables/ShopItemConfig"),
                                        [&](const Row& row) {
                                            return row.Number("ShopId") == goods[0] &&
                                                   row.Number("SubId") == goods[1] &&
                                                   row.Number("GoodsId") == goods[2] &&
                                                   row.Lists("ItemConfig")[0][0] == item[0];
                                        }),
                    level, "the shop has no goods {} that sell {}", level.Text("TrialItemGoods"), item[0]);
    content.Require(goods[1] == 1 || goods[1] == 2, level, "only the slots 1 and 2 of the shop take an offer");
}

void CheckLevels(Content& content) {
    const Row* previous = nullptr;
    int stage = 0;
    for (const Row& level : content.Rows("tables/LevelStatsTable")) {
        // Both comparisons are strict, so a repeated id or a repeated place is refused too.
        content.Require(
            !previous || (previous->Number("ID") < level.Number("ID") && PlayOrder(*previous) < PlayOrder(level)),
            level, "ids rise in the order of play");
        previous = &level;
        // The stage is the row's place in the table, not its ID.
        ++stage;
        // Even single numbers come as lists: 7;8 gives {7} and {8}, hence id[0].
        for (const std::vector<int>& id : level.Lists("DropWeaponsId")) RequireWeapon(content, id[0], level);
        if (!level.Text("TrialItem").empty()) CheckOffer(content, level, stage);
    }
}

// Chances of the parcels on a floor's card, and the pool that really picks one.
void CheckOdds(Content& content, const Row& floor, const char* shown, const char* pools) {
    std::vector<std::vector<int>> odds = floor.Lists(shown);
    int sum = 0;
    // Each entry is a parcel and its chance: 8+70;9+30 adds up to 100.
    for (const std::vector<int>& parcel : odds) sum += parcel[1];
    content.Require(sum == 100, floor, "{} must add up to 100", shown);
    for (const std::vector<int>& id : floor.Lists(pools)) {
        content.RequirePool(id[0], floor);
        const Row* pool = content.Find("tables/DropPoolTable", "DropID", id[0]);
        if (!pool) continue;
        std::vector<std::vector<int>> real;
        // Of a drop's four numbers the first and the last are compared: 8+1+1+70 becomes 8+70. The
        // order counts as well, so the pool must list its parcels as the card does.
        for (const std::vector<int>& drop : pool->Lists("RandomItem")) real.push_back({drop[0], drop[3]});
        content.Require(real == odds, floor, "pool {} has other chances than {}", id[0], shown);
    }
}

// What a floor promises is in its parcels.
void CheckPromise(Content& content, const Row& floor) {
    std::vector<int> guns;
    // Starts inside out, so that the first parcel sets both ends. Parcels with levels 3 to 5 and 4
    // to 8 give 3 to 8.
    std::pair levels{std::numeric_limits<int>::max(), 0};
    // Only the ordinary parcels count here, not those of DropBoxsLuxury.
    for (const std::vector<int>& parcel : floor.Lists("DropBoxs")) {
        const Row* item = content.Find("tables/ItemTable", "ItemId", parcel[0]);
        const Row* pool = item ? content.Find("tables/DropPoolTable", "DropID", item->Text("FunctionValue")) : nullptr;
        // With one pool unknown, neither the levels nor the weapons would be complete, so nothing
        // is said about the promise.
        if (!pool) return;
        for (const std::vector<int>& drop : pool->Lists("RandomItem")) guns.push_back(drop[0]);
        levels.first = std::min(levels.first, pool->Number("WeaponLevelMin"));
        levels.second = std::max(levels.second, pool->Number("WeaponLevelMax"));
    }
    content.Require(levels == std::pair(floor.Number("WeaponLevelMin"), floor.Number("WeaponLevelMax")), floor,
                    "the weapons in its parcels have levels {} to {}", levels.first, levels.second);
    for (const std::vector<int>& id : floor.Lists("DropWeaponsId"))
        content.Require(std::ranges::count(guns, id[0]) > 0, floor, "no parcel of this floor holds {}", id[0]);
}

void CheckTower(Content& content) {
    const std::vector<Row>& floors = content.Rows("tables/TrialLevel");
    if (!floors.empty()) content.Require(floors[0].Number("ID") == 10001, floors[0], "the tower begins with 10001");
    for (const Row& floor : floors) {
        CheckOdds(content, floor, "DropBoxs", "PassBoxsDropID");
        CheckOdds(content, floor, "DropBoxsLuxury", "PassBoxsLuxuryDropID");
        for (const std::vector<int>& pool : floor.Lists("DropPoolId")) content.RequirePool(pool[0], floor);
        for (const std::vector<int>& id : floor.Lists("DropWeaponsId")) RequireWeapon(content, id[0], floor);
        CheckPromise(content, floor);
    }
}

}

void CheckCampaign(Content& content) {
    CheckLevels(content);
    CheckTower(content);
}

}
