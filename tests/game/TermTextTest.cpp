/*
 * Checks how a bonus is turned into its icon, name, value, highest value and description. The
 * set-up writes linked tables for attributes, buffs, random terms, talents and language, and one
 * test runs a list of bonuses through TermText::Of. A second test covers cutting numbers to one
 * decimal.
 */
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/pages/equipment/details/TermText.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

class TermTextTest : public GameTest {
protected:
    // The tables are written before the base set-up runs, so it already finds them.
    void SetUp() override {
        WriteTable("AttributeTable",
                   "AttributeId,IndexId,TextId,type,Icon\nCritRate,105,crit,2,crit_icon\nhp,101,hp,1,\nAmmo,110,,1,");
        WriteTable("SkillBuffTable",
                   "IndexId,Icon,TextId,DescriptionId,type\n501,heart,hearty,,1+101\n504,eye,keen,keen_desc,1+105\n"
                   "506,foot,quick,quick_desc,2+15");
        // The last two columns say what a term stands for: Type 1 points to an attribute, Type 2
        // to a buff, and Value is its index.
        WriteTable("WeaponRandomTermTable",
                   "ID,Icon,MIN,MAX,Type,Value\n1,,100,400,1,105\n2,leaf,1,50,1,101\n3,,10,80,2,501");
        // Two value ranges for buff 504; the upper end of the last one, 350, is its highest value.
        WriteTable("EquipRandomTalentTermTable", "ID,RandomValueZone,Type,Value\n1,150+250;250+350,2,504");
        WriteTable("LanguageTable",
                   "TextId,en\ncrit, Critical chance\nhp,Health\nhearty,Hearty\nkeen,Keen Eye\n"
                   "keen_desc,Crit chance +{0}\nquick,Quick\nquick_desc,A dash every {0} s\n"
                   "ui_quality_2,Fine\nui_quality_5,Legendary\nui-term-talent-quality-fmt,[from {0} on] ");
        GameTest::SetUp();
    }
};

TEST_F(TermTextTest, TellsEveryKindOfBonus) {
    using Kind = TermEntryKind;
    struct Case {
        TermEntry term;
        const char *icon, *name, *value;
        int most;
        const char* description = "";
    };
    // Health has no icon of its own and borrows "leaf" from its random term. Ammo has no text id,
    // so its AttributeId is shown. Buff 506 fills its description with the 15 from its type, not
    // with the bonus's 1. The unknown kind is looked up as random term 3, which leads to buff 501.
    // Without a table row the highest value is the value itself, but at least 1.
    for (const Case& expected :
         {Case{{Kind::Attribute, 105, 250}, "crit_icon", "Critical chance", "+2.5%", 400},
          {{Kind::Attribute, 101, -20}, "leaf", "Health", "-20", 50},
          {{Kind::Attribute, 110, 0}, "", "Ammo", "0", 1},
          {{Kind::Buff, 504, 300, 2}, "eye", "[from Fine on] Keen Eye", "+3%", 350, "Crit chance +3%"},
          {{Kind::Buff, 504, 300, 5}, "eye", "[from Legendary on] Keen Eye", "+3%", 350, "Crit chance +3%"},
          {{Kind::Buff, 506, 1}, "foot", "Quick", "+1", 1, "A dash every 15 s"},
          {{Kind::Unknown, 3, 40}, "heart", "Hearty", "+40", 80},
          {{Kind::Attribute, 7, 30}, "", "", "+30", 30}}) {
        TermText text = TermText::Of(expected.term);
        EXPECT_EQ(text.icon, expected.icon);
        EXPECT_EQ(text.name, expected.name);
        EXPECT_EQ(text.value, expected.value) << expected.name;
        EXPECT_EQ(text.most, expected.most) << expected.name;
        EXPECT_EQ(text.description, expected.description) << expected.name;
    }
}

TEST(ItemDetailsAttrView, CutsToOneDecimal) {
    // The cut goes downwards, so -0.05 becomes -0.1, not 0. A value a hair below a whole number,
    // such as 104.99999, counts as that number instead of turning into 104.9.
    for (auto [value, text] : {std::pair{12.39f, "12.3"}, {12.0f, "12"}, {-0.05f, "-0.1"}, {104.99999f, "105"}})
        EXPECT_EQ(ItemDetailsAttrView::TruncateToOneDecimal(value), text);
}

}
