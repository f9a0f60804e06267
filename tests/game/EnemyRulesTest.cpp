/*
 * Tries small rules one by one: formulas in tables, pairs of numbers, enemy stats, pickup lines,
 * painted damage text and the wrapping of talk. The plain tests call pure functions with a text
 * and compare the answer. Those on EnemyRulesTest need the game's tables, templates or clock, and
 * write what they need before the first use.
 */
#include "engine/scene/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/text/Label.h"
#include "game/rules/tables/FormulaExpressionEvaluator.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/enemies/EnemyConfigTable.h"
#include "game/world/signs/FloatingTextHitBehaviour.h"
#include "game/world/signs/GameDropHintService.h"
#include "game/world/signs/IdleTalkRuntimeService.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

TEST(Formula, FollowsItsOwnRulesOfBinding) {
    struct Case {
        const char* formula;
        double value;
        const char* error = "";
    };
    // With level = 3, powers are worked out from the right, 2^(3^2) = 512, and a sign binds
    // tighter than a power, (-2)^2 = 4. Names are case-sensitive, and a number directly before a
    // name is no multiplication.
    for (auto [formula, value, error] : {Case{"level*10+5", 35},
                                         {" ( level + 1 ) * 2 ", 8},
                                         {"2^3^2", 512},
                                         {"-2^2", 4},
                                         {"2^-1", 0.5},
                                         {"+-+3", -3},
                                         {"8/2/2-1", 1},
                                         {"10/(level-level)", 0, "division_by_zero"},
                                         {" ", 0, "formula_empty"},
                                         {"1+", 0, "formula_unexpected_end"},
                                         {"(1+2", 0, "formula_expected_rparen"},
                                         {"1+*2", 0, "formula_unexpected_char"},
                                         {".", 0, "formula_invalid_number"},
                                         {"1.2.3", 0, "formula_trailing_chars"},
                                         {"2level", 0, "formula_trailing_chars"},
                                         {"Level*2", 0, "formula_unknown_var:Level"}}) {
        // Starting at -1 shows that a failed formula really sets the result to 0 and doesn't just
        // leave it alone.
        double result = -1;
        std::string problem;
        EXPECT_EQ(FormulaExpressionEvaluator::TryEvaluate(formula, {{"level", 3}}, result, problem), !*error)
            << formula;
        EXPECT_EQ(result, value) << formula;
        EXPECT_EQ(problem, error) << formula;
    }
}

TEST(DuoInt, IsCutTowardsZero) {
    // 4.5 and 10.5 lose their halves. Below zero the cut goes upwards, from -1.5 to -1.
    EXPECT_EQ((DuoInt{3, 7} * 1.5f), (DuoInt{4, 10}));
    EXPECT_EQ((DuoInt{-3, 7} * 0.5f), (DuoInt{-1, 3}));
    EXPECT_EQ((DuoInt{-3, 7} / 2.0f), (DuoInt{-1, 3}));
    // Each step is cut by itself: -7 / 2 gives -3 and 7 / 3 gives 2, and only then come the
    // factors 2 and 5.
    EXPECT_EQ((DuoInt{-7, 7} / DuoInt{2, 3} * DuoInt{2, 5}).ToString(), "(-6, 10)");
}

class EnemyRulesTest : public GameTest {};

TEST_F(EnemyRulesTest, FormulasAreRoundedToTheEvenNeighbour) {
    // The columns are found by their headings, not their order, and the later row for 7 replaces
    // the earlier.
    WriteTable("EnemyConfig", "Damage,Id,Hp,SmallType\n1,7,1,1\nlevel,7,level*12.5,3\n1/0,8,level+0.5,1\n");
    LogCapture log;
    const EnemyConfigTableRow &half = *EnemyConfigTable::Get(7), &broken = *EnemyConfigTable::Get(8);
    EXPECT_TRUE(log.Contains("[EnemyConfigTable] 重复 Id=7，覆盖旧行。"));
    EXPECT_EQ(half.SmallType, 3);
    // 12.5 goes down to 12 and 13.5 up to 14, both to the even neighbour. The division by zero
    // counts as 0.
    EXPECT_EQ(half.HpAt(1), 12);
    EXPECT_EQ(broken.HpAt(13), 14);
    EXPECT_EQ(broken.DamageAt(1), 0);
}

// Without a row in the table his numbers follow the hero's health and the gun in his hand.
TEST_F(EnemyRulesTest, StatsAreScaledToTheHero) {
    EnemyStats stats;
    stats.damage = {8, 12};
    stats.healForPlayer = {8, 12};
    // The ranges are set first, then related to a health of 100. A hero with 300 triples them: 8
    // to 12 becomes 24 to 36 for healing, and half of that, 12 to 18, for damage.
    stats.InitStatsRelation(100);
    stats.SetCurrentCreatureStats(300, 25, {.healthMult = 2, .damageMult = 0.5f}, "");
    EXPECT_EQ(stats.Hp(), 50) << "no weapon to compare with: one hit, for twice the health";
    EXPECT_EQ(stats.Damage(), (DuoInt{12, 18}));
    EXPECT_EQ(stats.HpForPlayer(), (DuoInt{24, 36}));
    // Empty ranges have to stay at zero when they are scaled.
    stats.damage = stats.healForPlayer = {};
    stats.InitStatsRelation(100);
    stats.SetCurrentCreatureStats(300, 25, {}, "");
    EXPECT_EQ(stats.Damage(), DuoInt{});
    EXPECT_EQ(stats.HpForPlayer(), DuoInt{});
}

TEST_F(EnemyRulesTest, PickupsOfOneKindShareALine) {
    WriteTable("LanguageTable", "TextId,cn,en\ntext_GetItems_tips,{0} x{1},{0} x{1}\nui_Currency_Coins,Coins,Coins\n");
    WriteContent("templates/Line.xml", R"(<Object rect="0 0 400 70"><CanvasGroup/><Label/></Object>)");
    SceneObject& page = SceneObject::Create("Page");
    page.AddComponent<Canvas>();
    // Lines are 58 apart, and at most two are shown.
    GameDropHintService::Bind(Resources::LoadTemplate("Line"), &RectTransform::Ensure(page), 58, 2);
    auto lines = [&] {
        std::vector<std::string> texts;
        for (Label* label : page.GetComponentsInChildren<Label>()) texts.push_back(label->Text());
        return texts;
    };
    using Texts = std::vector<std::string>;
    constexpr int Coins = 10000001;
    // Each pickup comes 0.8 seconds after the last and still joins the line, 3 * 5 = 15. It also
    // renews the line's time, as the line outlives the 2 seconds that clear the page at the end.
    for (int i = 0; i < 3; ++i) {
        GameDropHintService::ShowObtainedItem(Coins, 5);
        PassTime(0.8);
    }
    EXPECT_EQ(lines(), Texts{"Coins x15"});
    // Now 1.2 seconds have passed since the last pickup, and a line of its own is begun.
    PassTime(0.4);
    GameDropHintService::ShowObtainedItem(Coins, 5);
    EXPECT_EQ(lines(), (Texts{"Coins x15", "Coins x5"})) << "too late";
    GameDropHintService::ShowObtainedName("Feather", 1);
    // An empty name adds no line and pushes none out.
    GameDropHintService::ShowObtainedName("", 1);
    EXPECT_EQ(lines(), (Texts{"Coins x5", "Feather x1"})) << "no room for three";
    PassTime(0.4);
    auto heightOfCoins = [&] {
        return RectTransform::Of(page.GetComponentsInChildren<Label>()[0]->Object())->AnchoredPosition().y;
    };
    // This pickup comes 0.4 seconds after the last and joins the upper line, which stays one step
    // above the feather's.
    GameDropHintService::ShowObtainedItem(Coins, 1);
    EXPECT_EQ(heightOfCoins(), 58) << "more of something doesn't move its line";
    PassTime(2);
    EXPECT_EQ(lines(), Texts{});
}

TEST(DamageText, IsWrittenInPaintedDigits) {
    auto write = [](const char* text, bool isCritical = false) {
        return FloatingTextHitBehaviour::FormatAsSpriteText(text, isCritical);
    };
    EXPECT_EQ(write("miss"), "<sprite name=\"Miss\">");
    // The sprites continue after the nine: 0 is painted as 010, minus as 011 and plus as 012.
    EXPECT_EQ(write("-10"), "<sprite name=\"number_011\"><sprite name=\"number_01\"><sprite name=\"number_010\">");
    // A critical text gets its own mark in front and its own set of digits. The K has no sprite
    // and stays a coloured letter.
    EXPECT_EQ(write("+5K", true),
              "<sprite name=\"Critical\"><sprite name=\"CriticalHit_012\"><sprite name=\"CriticalHit_05\">"
              "<color=#FFD23D>K</color>");
    // A sign without any digit stays plain text.
    EXPECT_EQ(write("+"), "+");
    EXPECT_EQ(write(" Miss "), "<sprite name=\"Miss\">");
    // A full-width digit is painted like the ordinary one.
    EXPECT_EQ(write("５"), "<sprite name=\"number_05\">");
}

TEST(IdleTalk, FitsIntoABubble) {
    // Text with spaces is broken after eight words, text without them after ten characters. Line
    // breaks already in the text are kept, with "\r\n" shortened to "\n".
    auto wrap = &IdleTalkRuntimeService::WrapTalkText;
    EXPECT_EQ(wrap("1 2 3 4 5 6 7 8"), "1 2 3 4 5 6 7 8");
    EXPECT_EQ(wrap("1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17"), "1 2 3 4 5 6 7 8\n9 10 11 12 13 14 15 16\n17");
    EXPECT_EQ(wrap("信信信信信信信信信信灯灯灯灯灯灯灯灯灯灯笼"), "信信信信信信信信信信\n灯灯灯灯灯灯灯灯灯灯\n笼");
    EXPECT_EQ(wrap("信信信信信信\r\n灯灯灯灯灯灯\nlantern post"), "信信信信信信\n灯灯灯灯灯灯\nlantern post");
}

}
