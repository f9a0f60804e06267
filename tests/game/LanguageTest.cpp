/*
 * Checks how texts are looked up, filled, shown on labels and switched between languages, and how
 * amounts are shortened. Each test starts with "English" as the stored language, writes a small
 * table or a loose file where it needs one, and then asks LanguageTable, whose current language
 * also decides how LocalizedNumberFormatter writes a number.
 */
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/StoredSettings.h"
#include "engine/scene/Resources.h"
#include "engine/ui/text/Label.h"
#include "game/rules/tables/LanguageTable.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

class LanguageTest : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        StoredSettings::Set("language_table.current_language", std::string_view("English"));
    }
    void WriteTexts() {
        // The rows differ on purpose: ui_Cost has spaces around its Chinese text, ui_Only stops
        // after the Chinese column, and ui_None is empty in both.
        WriteTable(
            "LanguageTable",
            "TextId,Chinese,en\nui_Start,开始,Start\nui_Cost, 花费{0}/{1} ,Costs {0} of {1}\nui_Only,只有\nui_None,,");
    }
};

}

TEST_F(LanguageTest, TextsFallBackToOtherLanguages) {
    WriteTexts();
    // The stored "English" is matched to the column that this table calls "en".
    EXPECT_EQ(LanguageTable::GetCurrentLanguageColumnName(), "en");
    EXPECT_EQ(LanguageTable::Get("UI_START"), "Start");
    EXPECT_EQ(LanguageTable::Get("ui_Only"), "只有");
    EXPECT_EQ(LanguageTable::Get("ui_None"), "ui_None");
    EXPECT_EQ(LanguageTable::Get("ui_None", "nothing"), "nothing");
    EXPECT_EQ(LanguageTable::Get("ui_Missing", ""), "");
    // This id isn't in the table written above and yet has texts. Its case matters, as the
    // lower-case try below shows, while UI_START finds ui_Start.
    EXPECT_EQ(LanguageTable::Get("ui_Currency_Coins", "money"), "Gold");
    EXPECT_EQ(LanguageTable::GetByColumn("ui_Currency_Coins", "zh-CN", ""), "金币");
    EXPECT_EQ(LanguageTable::Get("ui_currency_coins"), "ui_currency_coins");
    EXPECT_EQ(LanguageTable::GetByColumn("ui_Cost", "Chinese", ""), " 花费{0}/{1} ");
}

TEST_F(LanguageTest, TextsAreFilled) {
    WriteTexts();
    EXPECT_EQ(LanguageTable::Format("ui_Cost", 12000, "all"), "Costs 12.00K of all");
    LogCapture log;
    // One argument for two places leaves the whole template as it is, rather than filling only
    // {0}.
    EXPECT_EQ(LanguageTable::Format("ui_Cost", 12000), "Costs {0} of {1}");
    EXPECT_TRUE(log.Contains("[LanguageTable] 格式化失败: template=Costs {0} of {1}, args=1"));
}

TEST_F(LanguageTest, ATextMayBelongToAnotherLabel) {
    WriteTexts();
    WriteContent("templates/Button.xml",
                 R"(<Object><Label text="own"/><LocalizedRichText textId="ui_Start" targetText="Words"/>
        <Object name="Words"><Label/></Object></Object>)");
    SceneObject& button = Clone(*Resources::LoadTemplate("Button"), nullptr);
    EXPECT_EQ(button.FindChild("Words")->GetComponent<Label>()->Text(), "Start");
    EXPECT_EQ(button.GetComponent<Label>()->Text(), "own");
}

TEST_F(LanguageTest, TheChosenLanguageIsToldAndKept) {
    WriteTexts();
    int changes = 0;
    auto count = [&changes] { ++changes; };
    LanguageTable::LanguageChanged.Add(count);
    LanguageTable::SetCurrentLanguageColumnName("french");
    EXPECT_EQ(changes, 0);
    LanguageTable::SetCurrentLanguageColumnName("zh-CN");
    // "zh-CN" and "cn" mean the same column, so this second call raises no change, but its
    // spelling is the one that is stored.
    LanguageTable::SetCurrentLanguageColumnName("cn");
    // The listener counts in a local variable, so it must be gone before the test returns.
    LanguageTable::LanguageChanged.Clear();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(LanguageTable::Get("ui_Start"), "开始");
    EXPECT_EQ(StoredSettings::Text("language_table.current_language"), "cn");
}

TEST_F(LanguageTest, AMissingLanguageBecomesOneThatIsThere) {
    WriteTable("LanguageTable", "TextId,cn\nui_Start,开始");
    EXPECT_EQ(LanguageTable::GetCurrentLanguageColumnName(), "cn");
}

TEST_F(LanguageTest, ALooseFileGoesBeforeThePackagedOne) {
    WriteTexts();
    std::filesystem::path file = Device::ApplicationDataFolder() / "Resources/LanguageTable.csv";
    // Makes sure that the file is written inside the test's own folder.
    ASSERT_EQ(file.string().find(folder.string()), 0u);
    // The last byte can't occur in UTF-8 and comes back as the replacement character.
    Files::Write(file, "TextId,en\nui_Start,Go\xFF");
    EXPECT_EQ(LanguageTable::Get("ui_Start"), "Go\uFFFD");
}

TEST_F(LanguageTest, ChineseSpreadsheetsAreRead) {
    // These bytes aren't UTF-8 either, but here they must become Chinese characters, not
    // replacement marks.
    Files::Write(Device::ApplicationDataFolder() / "Resources/LanguageTable.csv",
                 "TextId,cn\nui_Start,\xBF\xAA\xCA\xBC");
    EXPECT_EQ(LanguageTable::Get("ui_Start"), "开始");
}

TEST_F(LanguageTest, AmountsAreWrittenShort) {
    WriteTexts();
    // English shortens above 5000 in steps of a thousand, Chinese from its own unit of ten
    // thousand, so 5001 is "5.00K" but stays "5001". The unit is chosen before rounding: 999999 is
    // 999.999K and becomes "1000.00K". Small numbers lose their trailing zeros, and -0.001 loses
    // its sign too.
    struct {
        double value;
        std::string_view english, chinese;
    } cases[] = {{5000, "5000", "5000"},
                 {5001, "5.00K", "5001"},
                 {12000, "12.00K", "1.20万"},
                 {1.5e6, "1.50M", "150.00万"},
                 {2.5e8, "250.00M", "2.50亿"},
                 {3e12, "3.00T", "3.00兆"},
                 {999999, "1000.00K", "100.00万"},
                 {-12000, "-12.00K", "-1.20万"},
                 {12.3, "12.3", "12.3"},
                 {2.5, "2.5", "2.5"},
                 {1.005, "1.01", "1.01"},
                 {0.004, "0", "0"},
                 {7.0000001, "7", "7"},
                 {-0.001, "0", "0"},
                 {0.1f, "0.1", "0.1"},
                 {12345, "12.35K", "1.23万"}};
    for (const auto& [value, english, chinese] : cases) {
        LanguageTable::SetCurrentLanguageColumnName("en");
        EXPECT_EQ(LocalizedNumberFormatter::Format(value), english);
        LanguageTable::SetCurrentLanguageColumnName("cn");
        EXPECT_EQ(LocalizedNumberFormatter::Format(value), chinese);
    }
}

}
