/*
 * Fills item cards from small tables and reads back what the player would see. The fixture puts
 * the tables and two wrapped card templates into the test's folder, then runs the set-up of
 * GameTest. A test gets a card from Make, hands it an ItemData through Refresh and looks at its
 * child objects by path with Text, IsShown and Stars. One card is filled several times in a row,
 * because whatever the former item left on it has to go.
 */
#include "engine/scene/Resources.h"
#include "engine/ui/Button.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

// The real card templates with a small item table.
class CardTest : public GameTest {
protected:
    void SetUp() override {
        std::filesystem::create_directories(folder / "content/templates");
        std::filesystem::copy("content/templates/Widgets", folder / "content/templates/Widgets");
        // The target is made absolute because a relative one would be resolved from the folder
        // that holds the link, not from the working directory.
        std::filesystem::create_directory_symlink(std::filesystem::absolute("content/sprites"),
                                                  folder / "content/sprites");
        // Both wrappers add a Button to the widget, which the press test needs for its clicks.
        for (std::string name : {"Item Card", "Equip Card"})
            WriteContent("templates/" + name + ".xml",
                         "<Object name='Card' from='Widgets/" + name + "'><Button/></Object>");
        WriteTable("ItemTable",
                   "ItemId,TextId,Quality,BigType,TabType\n20,gun,2,2,1\n21,rifle,4,2,1\n30,cloth,1,1,2\n31,parts,1,3,"
                   "2\n32,coins,1,1,0");
        WriteTable(
            "LanguageTable",
            "TextId,en\ngun,Gun\ncloth,Cloth\nparts,Parts\ncoins,Coins\nui-count-times,x{0}\nui-level-short,Mk.{0}");
        WriteTable("WeaponQualityOfStarTable", "Quality,MaxStar,MaxLevel\n2,2,3\n4,4,10");
        WriteTable("WeaponLevelUpTable",
                   "Level,FragmentNumber,ComponentNumber,NeedItems\n1,,,30+5\n2,,,30+5\n3,,,30+5");
        GameTest::SetUp();
    }
    template <class T>
    T& Make(const char* name) {
        return *Clone(*Resources::LoadTemplate(name)).GetComponent<T>();
    }
    static const std::string& Text(const ItemCard& card, const char* path) {
        return card.Object().FindChild(path)->GetComponent<Label>()->Text();
    }
    static bool IsShown(const ItemCard& card, const char* path) { return card.Object().FindChild(path)->IsActive(); }
    static int Stars(const ItemCard& card) {
        int count = 0;
        // Stars that are switched off stay in the list, so the number of children says nothing;
        // IsActive adds 0 or 1.
        for (SceneObject* star : card.Object().FindChild("starList")->Children()) count += star->IsActive();
        return count;
    }
};

TEST_F(CardTest, AWeaponShowsWhenItCanBeRaised) {
    InventoryFlowModel& model = InventoryFlowRuntime::Model();
    ItemData& gun = *model.AddItem(20, 1, 2).front();
    auto& card = Make<EquipItemView>("Equip Card");
    // The level table asks for 30+5, five of item 30. Four pieces leave the tip hidden, and the
    // fifth brings it up.
    model.AddItem(30, 4, 1);
    card.Refresh(&gun);
    EXPECT_EQ(Text(card, "EquipName"), "Mk.2");
    EXPECT_EQ(Text(card, "upgrades/Text"), "1/3");
    EXPECT_FALSE(IsShown(card, "upgrades/upTips"));
    model.AddItem(30, 1, 1);
    card.Refresh(&gun);
    EXPECT_TRUE(IsShown(card, "upgrades/upTips"));
    // Three is the MaxLevel of quality 2. The five pieces are still in the inventory, yet the tip
    // goes away.
    gun.Level = 3;
    card.Refresh(&gun);
    EXPECT_EQ(Text(card, "upgrades/Text"), "3/3");
    EXPECT_FALSE(IsShown(card, "upgrades/upTips")) << "it is at its highest";
}

TEST_F(CardTest, CardsAreFilledAgainAndAgain) {
    auto& card = Make<EquipItemView>("Equip Card");
    // Quality 4 gives four stars and quality 2 gives two. Going down and up again shows that stars
    // are switched off as well as on.
    for (auto [itemId, stars] : {std::pair{21, 4}, {20, 2}, {21, 4}}) {
        ItemData item(itemId);
        card.Refresh(&item);
        EXPECT_EQ(Stars(card), stars);
    }
    card.Clear();
    EXPECT_EQ(Stars(card), 0);

    auto& pile = Make<CommonItemView>("Item Card");
    ItemData parts(31);
    parts.Count = 12;
    pile.Refresh(&parts);
    EXPECT_EQ(Text(pile, "Foot/CountText"), "x12");
    EXPECT_TRUE(IsShown(pile, "fragment"));
    EXPECT_EQ(Text(pile, "fragmentName"), "Parts");
    ItemData none(30);
    none.Count = 0;
    pile.Refresh(&none);
    EXPECT_FALSE(IsShown(pile, "Foot"));
    EXPECT_FALSE(IsShown(pile, "fragment"));
    EXPECT_EQ(Text(pile, "fragmentName"), "Cloth");
    ItemData gun(20);
    pile.Refresh(&gun);
    EXPECT_EQ(Text(pile, "fragmentName"), "Gun") << "out of a parcel";
    ItemData coins(32);
    // Coins share their BigType with cloth but have TabType 0, and their card leaves the name
    // empty.
    pile.Refresh(&coins);
    EXPECT_EQ(Text(pile, "fragmentName"), "") << "everybody knows them";
}

TEST_F(CardTest, APressIsToldWhileTheItemExists) {
    auto& card = Make<CommonItemView>("Item Card");
    auto item = std::make_unique<ItemData>(30);
    int told = 0;
    // Adds 1 only if the press carries this very card object and this very item, so a copy of
    // either would not count.
    card.Refresh(item.get(), [&](SceneObject& object, ItemData& pressed) {
        told += &object == &card.Object() && &pressed == item.get();
    });
    auto* button = card.GetComponent<Button>();
    button->Click();
    EXPECT_EQ(told, 1);
    item.reset();
    button->Click();
    EXPECT_EQ(told, 1);
}

}
