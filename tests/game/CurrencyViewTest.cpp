/*
 * Checks a currency bar built from a small template: its counts against the inventory, its fill
 * against the share it is given. SetUp writes the tables and the template, runs the base set-up,
 * then clones the bar and gives its fill a sliced sprite. The tests change amounts through
 * CurrencyController and the fill through the view, and read both back from the cloned objects.
 */
#include "engine/scene/Resources.h"
#include "game/interface/framework/UICurrencyView.h"
#include "game/rules/inventory/CurrencyController.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

class CurrencyViewTest : public GameTest {
protected:
    void SetUp() override {
        WriteTable("ItemTable", "ItemId,TextId,TabType\n10000001,,0\n10000002,,0");
        WriteTable("LanguageTable", "TextId,en\nui-count-fraction,{0} of {1}");
        WriteContent("templates/Bar.xml", R"(
            <Object name="Bar" rect="0 0 500 100"><Canvas/>
                <UICurrencyView goldCountText="Gold" diamondCountText="Diamonds" expCountText="Exp" leveFill="Fill"/>
                <Object name="Gold" rect="fill"><Label/></Object><Object name="Diamonds" rect="fill"><Label/></Object>
                <Object name="Exp" rect="fill"><Label/></Object>
                <Object name="Fill" rect="0 0 200 20"><Image/></Object>
            </Object>)");
        GameTest::SetUp();
        bar = &Clone(*Resources::LoadTemplate("Bar"));
        bar->FindChild("Fill")->GetComponent<Image>()->SetSprite(&round);
    }
    std::string Text(const char* name) const { return bar->FindChild(name)->GetComponent<Label>()->Text(); }

    // The left and right slices of 15 add up to 30, the least width at which both round ends still
    // fit.
    Sprite round{{.file = "round.png", .size = {40, 20}, .slice = {15, 0, 15, 0}, .over = {0, 0, 0, 0}, .tile = ""}};
    Ref<SceneObject> bar;
};

TEST_F(CurrencyViewTest, CountsFollowTheInventoryWhileTheyAreSeen) {
    CurrencyController::Add(CurrencyType::Coins, 4999);
    CurrencyController::Add(CurrencyType::Diamonds, 123456);
    EXPECT_EQ(Text("Gold"), "4999");
    EXPECT_EQ(Text("Diamonds"), "123.46K");
    // An inactive bar keeps its old text; activating it has to fetch the amount again, 4999 - 999
    // = 4000.
    bar->SetActive(false);
    CurrencyController::Substract(CurrencyType::Coins, 999);
    EXPECT_EQ(Text("Gold"), "4999");
    bar->SetActive(true);
    EXPECT_EQ(Text("Gold"), "4000");
}

TEST_F(CurrencyViewTest, TheBarGrowsFromItsLeftEdgeAndKeepsItsRoundEnds) {
    auto& view = *bar->GetComponent<UICurrencyView>();
    RectTransform& fill = *RectTransform::Of(*bar->FindChild("Fill"));
    // Of a full width of 200, a half is 100, 150 of 100 stops at 200, and 1 of 1000 would be 0.2
    // but is raised to the 30 of the two ends.
    for (auto [current, max, width] : {std::tuple{50, 100, 100.0f}, {150, 100, 200.0f}, {1, 1000, 30.0f}}) {
        view.SetFillImmediate(current, max);
        EXPECT_TRUE(fill.Object().IsActive());
        EXPECT_EQ(fill.Width(), width);
        EXPECT_EQ(fill.LocalRect().x + fill.AnchoredPosition().x, -100);
    }
    // An empty amount and a maximum of zero both hide the fill, instead of leaving the 30 that a
    // tiny share gets.
    for (auto [current, max] : {std::pair{0, 100}, {10, 0}}) {
        view.SetFillImmediate(current, max);
        EXPECT_FALSE(fill.Object().IsActive());
    }
}

}
