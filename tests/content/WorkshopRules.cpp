#include <algorithm>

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

    for (const std::vector<int>& id : recipe.Lists("DropPoolId")) {
        content.RequirePool(id[0], recipe);
        const Row* pool = content.Find("tables/DropPoolTable", "DropID", id[0]);
        if (!pool || type != TakeApart || materials.empty()) continue;
        // Here the card shows the first of NeedItems as what comes out.
        content.Require(
            std::ranges::any_of(
                pool->Lists("MustDropItem"),
                [&](const std::vector<int>& drop) { return drop[0] == materials[0][0] && drop[1] == materials[0][1]; }),
            recipe, "the card shows {} of {}, pool {} gives something else", materials[0][1], materials[0][0], id[0]);
    }
}

}

void CheckWorkshop(Content& content) {
    for (const char* table : {"tables/WorkShopMakeFunctionTable", "tables/WorkShopChangeFunctionTable"})
        for (const Row& recipe : content.Rows(table)) CheckRecipe(content, recipe);
    for (const Row& weapon : content.Rows("tables/WeaponFragmentTypeTable")) {
        content.RequireItem(weapon.Number("FragmentItemID"), weapon);
        content.RequireItem(weapon.Number("ComponentItemID"), weapon);
    }
}

}
