/*
 * Checks the recipes of the workshop one by one and then together. CheckRecipe compares a recipe
 * with the items and pools it names. WaysToUse turns it into Ways with the help of MakeWay and
 * AddRoll, and CheckThatNothingPaysItselfBack takes those of both tables at once, as a chain may
 * pass from one to the other. The Ways point at rows of Content, which must outlive them.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

enum MakeType { Merge = 2, TakeApart = 3, Unused = 5 };
constexpr int ByCategory = 2;  // of NeedType
constexpr int Weapons = 2;     // of BigType

void CheckRecipe(Content& content, const Row& recipe) {
    int type = recipe.Number("MakeType");
    content.Require(type != Unused, recipe, "nothing shows recipes of MakeType 5");
    content.Require(type != Merge || recipe.Number("NeedType") == ByCategory, recipe,
                    "merging takes a category, NeedType 2");
    content.Require(recipe.Number("BigType") != Weapons, recipe, "weapons are no material");
    content.Require(recipe.Number("Exp") > 0, recipe, "Exp must be above 0");

    std::vector<std::vector<int>> materials = recipe.Lists("NeedItems");
    std::vector<std::vector<int>> price = recipe.Lists("NeedMoney");
    for (const std::vector<int>& material : materials) {
        content.RequireItem(material[0], recipe);
        content.Require(std::ranges::none_of(price, [&](auto& cost) { return cost[0] == material[0]; }), recipe,
                        "{} is both material and price", material[0]);
    }
    for (const std::vector<int>& cost : price) content.RequireItem(cost[0], recipe);

    std::set<int> products;
    for (const std::vector<int>& id : recipe.Lists("DropPoolId")) {
        content.RequirePool(id[0], recipe);
        const Row* pool = content.Find("tables/DropPoolTable", "DropID", id[0]);
        // RequirePool has asked for the pool already; this only keeps the code below from reading
        // a missing row.
        if (!pool) continue;
        for (const char* column : {"MustDropItem", "RandomItem"})
            for (const std::vector<int>& drop : pool->Lists(column)) products.insert(drop[0]);
        if (type != TakeApart || materials.empty()) continue;
        // Here the card shows the first of NeedItems as what comes out.
        content.Require(
            std::ranges::any_of(
                pool->Lists("MustDropItem"),
                [&](const std::vector<int>& drop) { return drop[0] == materials[0][0] && drop[1] == materials[0][1]; }),
            recipe, "the card shows {} of {}, pool {} gives something else", materials[0][1], materials[0][0], id[0]);
    }
    // products holds each id once: two pools that both give just item 1001 need IsRandomDrop 0,
    // and a second id makes it 1.
    content.Require(recipe.Number("IsRandomDrop") == (products.size() > 1), recipe,
                    "the card may bear a question mark only where several things can come out");
}

// ---- nothing pays itself back ----

// One way to use a recipe: how much of each item is lost on average. What is gained counts below 0; coins don't count.
struct Way {
    const Row* recipe;
    // MakeWay scales these to a common length, so afterwards they are proportions and no longer
    // counts.
    std::map<int, double> loss;
};

void AddRoll(const Content& content, int poolId, double times, std::map<int, double>& loss) {
    const Row* pool = content.Find("tables/DropPoolTable", "DropID", poolId);
    if (!pool) return;
    auto gain = [&](const std::vector<int>& drop, double chance) {
        loss[drop[0]] -= times * chance * (drop[1] + drop[2]) / 2;
    };
    for (const std::vector<int>& drop : pool->Lists("MustDropItem")) gain(drop, 1);
    std::vector<std::vector<int>> random = pool->Lists("RandomItem");
    // The fourth number is a chance out of 10000 or, with IsSummedWeights, a share of the sum:
    // 2500 gives 0.25, while 30 beside 10 gives 0.75.
    double weights = pool->Number("IsSummedWeights") ? 0 : 10000;
    if (weights == 0)
        for (const std::vector<int>& drop : random) weights += drop[3];
    // This is an average, not a probability, so it may exceed 1. RandomTimes of 0 counts as one
    // draw; two draws at 0.25 make 0.5.
    for (const std::vector<int>& drop : random)
        gain(drop, std::max(pool->Number("RandomTimes"), 1) * drop[3] / weights);
}

// The quality is that of the material, where it decides what comes out.
Way MakeWay(const Content& content, const Row& recipe, std::map<int, double> materials, int quality) {
    std::vector<std::vector<int>> product = recipe.Lists("ShowItemIcon"), pools = recipe.Lists("DropPoolId");
    Way way{&recipe, std::move(materials)};
    // The count beside the icon repeats the rolls of the pools. Without pools the icon itself is
    // the product.
    double times = product.empty() ? 1 : product[0][1];
    if (pools.empty() && !product.empty()) way.loss[product[0][0]] -= times;
    // Merging rolls only the pool whose place, counted from 1, is the quality: quality 3 takes the
    // third. Other recipes roll every pool.
    for (int i = 1; const std::vector<int>& pool : pools)
        if (recipe.Number("MakeType") != Merge || i++ == quality) AddRoll(content, pool[0], times, way.loss);
    // Scaling keeps the signs and gives recipes with large counts no more weight than others: a
    // loss of 3 and a gain of 4 become 0.6 and -0.8.
    double length = 0;
    for (auto [item, amount] : way.loss) length += amount * amount;
    for (auto& [item, amount] : way.loss) amount /= std::sqrt(length);
    return way;
}

std::vector<Way> WaysToUse(const Content& content, const Row& recipe) {
    if (recipe.Number("NeedType") != ByCategory) {
        std::map<int, double> materials;
        for (const std::vector<int>& need : recipe.Lists("NeedItems")) materials[need[0]] += need[1];
        return {MakeWay(content, recipe, materials, 0)};
    }
    // Each item of the category may be the material and may bring something else, so each gets its
    // own way. A wanted Quality of 0 admits them all.
    std::vector<Way> ways;
    int wanted = recipe.Number("Quality"), count = std::max(recipe.Number("TypeItemNumbers"), 1);
    for (const Row& item : content.Rows("tables/ItemTable"))
        if (int quality = item.Number("Quality");
            item.Number("BigType") == recipe.Number("BigType") && (wanted == 0 || wanted == quality))
            ways.push_back(MakeWay(content, recipe, {{item.Number("ItemId"), count}}, quality));
    return ways;
}

// No chain of making, merging and taking apart gives more than it took, if every item can be given a worth above 0 so
// that each single step loses some. Such worths are looked for by mending them wherever a step still gains.
void CheckThatNothingPaysItselfBack(Content& content, const std::vector<Way>& ways) {
    constexpr int Rounds = 20000;
    // If two A make one B and B gives back two A, no worths fit, as 2a > b and b > 2a exclude each
    // other. If B gives back one A, 1 and 1.5 do.
    std::map<int, double> worth;
    for (const Way& way : ways)
        for (auto [item, amount] : way.loss) worth[item] = 1;
    const Row* gaining = nullptr;
    for (int round = 0; round < Rounds; ++round) {
        gaining = nullptr;
        for (const Way& way : ways) {
            double lost = 0;
            for (auto [item, amount] : way.loss) lost += worth[item] * amount;
            if (lost > 0) continue;
            gaining = way.recipe;
            // As the loss has length 1, this raises lost by 1: with 0.6 and -0.8 and worths of 1,
            // -0.2 turns into 0.8. It may spoil a way tested before, so another round follows.
            for (auto [item, amount] : way.loss) worth[item] += amount;
        }
        bool isAboveZero = true;
        for (auto& [item, value] : worth)
            if (value <= 0) {
                value += 1;
                isAboveZero = false;
            }
        // Only a round that changed nothing shows that the same worths suit every way.
        if (!gaining && isAboveZero) return;
    }
    // The recipe named is the last one that gained in the final round; the chain may be broken at
    // another recipe as well. One that gives items and takes none can't lose, so it ends here too.
    if (gaining) content.Refuse(gaining->Place(), "with other recipes it gives back more than it takes");
}

}

void CheckWorkshop(Content& content) {
    std::vector<Way> ways;
    for (const char* table : {"tables/WorkShopMakeFunctionTable", "tables/WorkShopChangeFunctionTable"})
        for (const Row& recipe : content.Rows(table)) {
            CheckRecipe(content, recipe);
            for (Way& way : WaysToUse(content, recipe)) ways.push_back(std::move(way));
        }
    // This has to wait until the recipes of both tables are collected.
    CheckThatNothingPaysItselfBack(content, ways);
    for (const Row& weapon : content.Rows("tables/WeaponFragmentTypeTable")) {
        content.RequireItem(weapon.Number("FragmentItemID"), weapon);
        content.RequireItem(weapon.Number("ComponentItemID"), weapon);
    }
}

}
