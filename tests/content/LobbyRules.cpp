/*
 * Checks shop goods, passes, the gift, tasks, idle talk and the rows that unlock functions.
 * CheckLobby reads the tables row by row and hands rows to the smaller checks, which report to the
 * shared Content. A failed Require doesn't end a check, so code that follows a pointer tests it
 * again. The checks pass nothing on to one another, so their order matters only for the order of
 * the reports.
 */
#include <algorithm>
#include <limits>

#include "game/rules/progression/FunctionUnlockFeature.h"
#include "game/rules/progression/MainTaskTargetType.h"
#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

enum Shop { CoinsForDiamonds = 3, DiamondsForCoins = 4, Weapons = 5 };

// Takes the last number of the first list, so "4+500" gives 500. The cell must hold a number, as
// nothing is tested here. The double keeps later divisions from being cut to whole numbers.
double Amount(const Row& goods, const char* column) { return goods.Lists(column)[0].back(); }

// Buying diamonds and selling them again must lose coins.
void CheckExchange(Content& content) {
    // Starting at the largest double lets every rate pass when no goods give diamonds for coins.
    double cheapestDiamond = std::numeric_limits<double>::max();
    for (const Row& goods : content.Rows("tables/ShopItemConfig"))
        if (goods.Number("ShopId") == DiamondsForCoins) {
            // The buyer's best case counts: 1000 coins for 10 diamonds, doubled at the first
            // purchase, make 50 coins a diamond. Goods that give 3000 coins for 50 diamonds, 60
            // for each, are then refused.
            double diamonds = Amount(goods, "ItemConfig") * (goods.Number("FirstBuyDouble") ? 2 : 1);
            cheapestDiamond = std::min(cheapestDiamond, Amount(goods, "GoodsPrice") / diamonds);
        }
    for (const Row& goods : content.Rows("tables/ShopItemConfig"))
        if (goods.Number("ShopId") == CoinsForDiamonds && !goods.Text("GoodsPrice").empty())
            content.Require(Amount(goods, "ItemConfig") / Amount(goods, "GoodsPrice") <= cheapestDiamond, goods,
                            "a diamond costs {:.0f} coins, so these goods mint money", cheapestDiamond);
}

void CheckPrice(Content& content, const Row& goods) {
    if (goods.Text("PaySKU").empty()) return;
    const Row* offer = content.Find("tables/PaySku", "PaySKU", goods.Text("PaySKU"));
    content.Require(offer, goods, "PaySku has no row {}", goods.Text("PaySKU"));
    // A missing row has been reported just above. The plus sign is part of the comparison: a Price
    // of 6 fits a shown price ending in "+6", but not one ending in "+16".
    content.Require(!offer || goods.Text("GoodsPrice").ends_with("+" + offer->Text("Price")), goods,
                    "the shown price is not that of {}", goods.Text("PaySKU"));
}

// Whoever has taken the piece apart can make another one from the first day on.
void CheckGoalStaysPossible(Content& content, const Row& task) {
    constexpr int WearItem = 3;
    std::vector<int> goal = task.Lists("TargetTypeParam")[0];
    // goal[1] is read only for this type, so goals of other types may have a single number.
    if (goal[0] != WearItem) return;
    auto makesIt = [&](const Row& recipe) {
        return recipe.Number("UnlockLevel") == 1 && recipe.Text("ShowItemIcon").starts_with(std::to_string(goal[1]));
    };
    content.Require(std::ranges::any_of(content.Rows("tables/WorkShopMakeFunctionTable"), makesIt), task,
                    "a player without {} can't make one", goal[1]);
}

// As they are sold, the better one is the one of higher quality.
void CheckWeaponOffers(Content& content) {
    auto price = [](const Row& offer) {  // diamonds are dearer than advertisements
        // Pairs are compared by their first number first: five advertisements, (0, 5), stay below
        // one diamond, (1, 1).
        return offer.Number("NeedAd") > 0 ? std::pair(0, offer.Number("NeedAd"))
                                          : std::pair(1, static_cast<int>(Amount(offer, "GoodsPrice")));
    };
    auto quality = [&](const Row& offer) {
        const Row* item = content.Find("tables/ItemTable", "ItemId", offer.Lists("ItemConfig")[0][0]);
        return item ? item->Number("Quality") : 0;
    };
    // Two offers meet in both orders, so testing one direction is enough, and equal prices ask for
    // nothing. An offer for 300 diamonds with quality 3 is refused beside one for 200 with quality
    // 4.
    for (const Row& offer : content.Rows("tables/ShopItemConfig"))
        for (const Row& other : content.Rows("tables/ShopItemConfig"))
            if (offer.Number("ShopId") == Weapons && other.Number("ShopId") == Weapons && price(offer) > price(other))
                content.Require(quality(offer) >= quality(other), offer, "{} is cheaper and better",
                                other.Text("GoodsId"));
}

void CheckGoods(Content& content, const Row& goods) {
    content.RequireItem(goods.Lists("ItemConfig")[0][0], goods);
    CheckPrice(content, goods);
}

// The gift comes when the level after its own is the next one, and its picture lies under its bare number.
void CheckGift(Content& content) {
    const Row* gift = content.Find("tables/GlobeTable", "ID", 23);
    if (!gift) return;
    std::vector<int> values = gift->Lists("Value")[0];  // world, level, item, count, seconds
    // A short cell is filled up with zeros, so that the numbers read below exist.
    values.resize(5);
    // For a value of "2+5+..." it looks for MapId 1 and LevelOrder 5, as the world is written one
    // higher than MapId.
    bool hasNextLevel = std::ranges::any_of(content.Rows("tables/LevelStatsTable"), [&](const Row& level) {
        return level.Number("MapId") == values[0] - 1 && level.Number("LevelOrder") == values[1];
    });
    content.Require(hasNextLevel, *gift, "no gift can follow the last level of a world");
    content.RequireItem(values[2], *gift);
    // The path is relative, so the working directory must be the one that holds content.
    content.Require(std::filesystem::exists(fmt::format("content/sprites/{}.png", values[2])), *gift,
                    "the gift {} has no picture", values[2]);
}

void CheckTask(Content& content, const Row& task) {
    CheckGoalStaysPossible(content, task);
    content.Require(task.Number("ID") > 0, task, "ID must be above 0");
    int type = task.Lists("TargetTypeParam")[0][0];
    content.Require(IsSupported(static_cast<MainTaskTargetType>(type)), task, "no player would get a task of type {}",
                    type);
    for (const std::vector<int>& reward : task.Lists("RewardItems")) {
        content.RequireItem(reward[0], task);
        content.Require(reward[1] > 0, task, "the reward of {} must be above 0", reward[0]);
    }
    // Parameters are "1+number" or "2+text".
    std::string parameters = ";" + task.Text("TextParam") + ";";
    // The added semicolons make the first and last parameter look like those between. In
    // ";1+5;2+label_a;" the search stops at 4, the text begins at 7 and ends before the semicolon
    // at 14. The next search may begin with that same semicolon, so neighbours are found too.
    for (std::size_t at = 0; (at = parameters.find(";2+", at)) != parameters.npos; ++at)
        content.RequireText(parameters.substr(at + 3, parameters.find(';', at + 1) - at - 3), task.Place());
}

// What the game asks for by its number stays shut without a row.
void CheckDoors(Content& content) {
    using enum FunctionUnlockFeature;
    // With no row to point at, the report names the file.
    for (FunctionUnlockFeature door : {FeatureWorkshop, GameplayHunt, CommerceShop, GameplayBossSupply})
        if (int id = static_cast<int>(door); !content.Find("tables/FunctionUnlock", "ID", id))
            content.Refuse("content/tables/FunctionUnlock.csv", fmt::format("{} never opens", id));
    for (const Row& door : content.Rows("tables/FunctionUnlock")) {
        int condition = door.Lists("TargetTypeParam")[0][0];
        content.Require(condition == 7, door, "only the player's level unlocks, \"7+level\"");
    }
}

}

void CheckLobby(Content& content) {
    for (const Row& goods : content.Rows("tables/ShopItemConfig")) CheckGoods(content, goods);
    CheckWeaponOffers(content);
    for (const Row& pass : content.Rows("tables/MonthlyCardTable")) {
        content.Require(pass.Number("CardTime") > 0, pass, "a pass for no days would be paid for nothing");
        for (const char* column : {"BuyItemConfig", "DailyReward"})
            for (const std::vector<int>& item : pass.Lists(column)) content.RequireItem(item[0], pass);
        CheckPrice(content, pass);
    }
    CheckExchange(content);
    for (const Row& money : content.Rows("tables/BossMoney")) content.RequireItem(money.Lists("Money")[0][0], money);
    CheckGift(content);
    for (const Row& task : content.Rows("tables/MainTaskTable")) CheckTask(content, task);
    for (const Row& talk : content.Rows("tables/IdleTalk")) {
        content.Require(talk.Number("RandomWeight") > 0, talk, "RandomWeight must be above 0");
        content.Require(talk.Number("Role") == 1 || talk.Number("Role") == 2, talk,
                        "Role is 1 for the hero, 2 for enemies");
    }
    CheckDoors(content);
}

}
