/*
 * Checks text from its letters to its quads: where lines end, what tags do, which size fits, and
 * what a Label draws. LabelTest puts the real settings into the test's folder, so its labels find
 * their fonts; FontTest does without them and tries missing and broken ones. Some tests ask
 * TaggedText and TextLayout directly, while others set up a Label and read its sizes or the mesh
 * that Build fills. Measured sizes have to follow each setter at once, without a frame in between.
 */
#include <gmock/gmock.h>

#include "engine/core/Utf8.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/PlainLabel.h"
#include "engine/ui/text/TextLayout.h"
#include "tests/engine/UiTest.h"

namespace Engine {

using testing::ElementsAre;

class LabelTest : public UiTest {
protected:
    LabelTest() {
        // The target is made absolute because a relative one would be looked up from the folder
        // that holds the link.
        std::filesystem::create_directory_symlink(std::filesystem::absolute("content/settings"),
                                                  folder / "content/settings");
    }

    static Label& MakeLabel(std::string text, Vector2 size = {1000, 100}) {
        Label& label = SceneObject::Create("Text", &Ui()).AddComponent<Label>();
        label.Transform().SetSize(size);
        label.SetFontSize(40);
        label.SetText(std::move(text));
        return label;
    }
    // The lines of a text that is broken after so many font sizes.
    static std::vector<std::string> Lines(std::string_view text, float width) {
        // Plain text has scale 1 throughout, so widths count in font sizes: at 3.1 three Chinese
        // letters fit, with 0.1 to spare for rounding.
        TaggedText plain = TaggedText::Plain(text);
        std::u32string letters = plain.letters;
        std::vector<std::string> lines;
        for (const TextLayout::Line& line : TextLayout(plain, *Font::Default(), 0).Break(width).lines) {
            std::string& shown = lines.emplace_back();
            // Lines are half-open ranges of code points, not bytes, so each letter is turned back
            // into UTF-8. Spaces at the end of a line belong to it and appear in the expected
            // texts.
            for (std::size_t i = line.first; i < line.end; ++i) Utf8::Append(shown, letters[i]);
        }
        return lines;
    }
};

TEST_F(LabelTest, MeasuresTheTextThatWasJustSet) {
    Label& label = MakeLabel("Open");
    float width = label.PreferredWidth();
    // Four letters of size 40 should take between 80 and 160.
    EXPECT_GT(width, 2 * 40);
    EXPECT_LT(width, 4 * 40);
    label.SetText("Open Open");
    // More than twice as wide, since the space between the words counts too.
    EXPECT_GT(label.PreferredWidth(), 2 * width);
    label.SetFontSize(80);
    label.SetText("Open");
    EXPECT_NEAR(label.PreferredWidth(), 2 * width, 0.01f);
    EXPECT_NEAR(label.RenderedWidth(), 2 * width, 0.01f);
    EXPECT_FLOAT_EQ(label.PreferredHeight(), 80 * Font::LineHeight);

    // A rect as wide as the text holds it, a narrower one wraps it, and height follows in the same call.
    label.SetText("Open the parcel");
    label.Transform().SetWidth(label.PreferredWidth());
    EXPECT_FLOAT_EQ(label.RenderedHeight(), 80 * Font::LineHeight);
    // One unit less than the text needs pushes the last word into a second line. Both heights must
    // see the new width without a layout pass.
    label.Transform().SetWidth(label.PreferredWidth() - 1);
    EXPECT_FLOAT_EQ(label.RenderedHeight(), 2 * 80 * Font::LineHeight);
    EXPECT_FLOAT_EQ(label.PreferredHeight(), 2 * 80 * Font::LineHeight);
    label.SetWraps(false);
    EXPECT_FLOAT_EQ(label.RenderedHeight(), 80 * Font::LineHeight);
}

TEST_F(LabelTest, BubblesGrowWithTheirText) {
    SceneObject& bubble = Make(R"(<Object name="Bubble" rect="0 0 50 50">
        <Label size="40" text="Hi"/><SizeFitter width="true" height="true"/></Object>)");
    Label& label = *bubble.GetComponent<Label>();
    Layout::LayOutNow(label.Transform());
    float before = label.Transform().Width();
    label.SetText("Hi there");
    Layout::LayOutNow(label.Transform());
    // The rect of 50 by 50 is only a start: the fitter replaces both sides, so the width follows
    // the text and the height is that of one line.
    EXPECT_GT(label.Transform().Width(), 2 * before);
    EXPECT_FLOAT_EQ(label.Transform().Height(), 40 * Font::LineHeight);
}

TEST_F(LabelTest, EndsLinesWhereTheLanguageAllowsIt) {
    EXPECT_THAT(Lines("Expand it or recycle", 5), ElementsAre("Expand it ", "or recycle"));
    // A hyphen, slash or dot between digits is no place to break, so 2-4, 24/30 and 12.48K stay
    // whole.
    EXPECT_THAT(Lines("Stage 2-4, 24/30 and 12.48K", 4), ElementsAre("Stage ", "2-4, ", "24/30 ", "and ", "12.48K"));
    EXPECT_THAT(Lines("I don’t know", 2.6f), ElementsAre("I ", "don’t ", "know"));
    EXPECT_THAT(Lines("Windmill", 3), ElementsAre("Wind", "mill")) << "a word that is longer than the line is cut";
    EXPECT_THAT(Lines("背包已满请先回收", 3.1f), ElementsAre("背包已", "满请先", "回收"));
    // Filling each line would give 背包满 and then a line that begins with the comma. So 满 moves down
    // together with it.
    EXPECT_THAT(Lines("背包满，请回收", 3.1f), ElementsAre("背包", "满，请", "回收")) << "no line begins with a comma";
    // The opening bracket would fit as the third letter but moves down to 武. Then 器 has to follow,
    // or the last line would begin with the closing bracket.
    EXPECT_THAT(Lines("回收（武器）。", 3.1f), ElementsAre("回收", "（武", "器）。")) << "no line ends with a bracket";
    EXPECT_THAT(Lines("获得 Pepper Mill x1", 6), ElementsAre("获得 Pepper ", "Mill x1"));
    // Two breaks in a row leave an empty line, \r\n counts as one break, and a break at the very
    // end opens one more line. A text without letters has no lines at all.
    EXPECT_THAT(Lines("a\n\nb\r\n", 9), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(Lines("", 9), ElementsAre());
}

TEST_F(LabelTest, FollowsTags) {
    // Sizes become factors of the base size 40, the second argument: 50% gives 0.5 and 80 gives 2.
    TaggedText text = TaggedText::Read("24<size=50%>/30</size> <color=#FF66FF>+<size=80>1</color>2", 40, "");
    EXPECT_EQ(text.letters, U"24/30 +12");
    // Finds the span that covers a letter: the one before the first span that begins after it.
    // This needs a span that begins at 0, or there would be nothing to step back to.
    auto at = [&](std::size_t letter) {
        auto after =
            std::ranges::find_if(text.spans, [&](const TaggedText::Span& span) { return span.first > letter; });
        return *std::prev(after);
    };
    EXPECT_EQ(at(0).scale, 1);
    EXPECT_EQ(at(2).scale, 0.5f);
    EXPECT_EQ(at(5).scale, 1);
    EXPECT_EQ(at(6).color, Color::Hex("FF66FF"));
    EXPECT_EQ(at(7).scale, 2);
    EXPECT_EQ(at(7).color, Color::Hex("FF66FF"));
    EXPECT_EQ(at(8).scale, 2) << "never closed";
    // The colour was closed while the size opened inside it was still open, so tags need not be
    // nested properly.
    EXPECT_EQ(at(8).color, std::nullopt);
}

TEST_F(LabelTest, ShowsBrokenTagsAsTheyAreWritten) {
    // A tag that is unknown, unfinished or has a bad value stays visible as text, while a good one
    // beside it still works. Closing tags for colour and size vanish even when nothing was opened.
    struct {
        std::string_view text;
        std::u32string_view shown;
    } cases[] = {
        {"I <3 you", U"I <3 you"},
        {"<color=#GG0000>red", U"<color=#GG0000>red"},
        {"<size=-4>a <size=>b <size=x%>c", U"<size=-4>a <size=>b <size=x%>c"},
        {"<b>a</b> < <color=#FF0000>b", U"<b>a</b> < b"},
        {"a</color></size>b", U"ab"},
        {"<sprite name=\"../../secret\">", U"<sprite name=\"../../secret\">"},
        {"a <color=#FF0000", U"a <color=#FF0000"},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(TaggedText::Read(text, 40, "").letters, shown) << text;
}

TEST_F(LabelTest, ChoosesASizeThatFits) {
    Label& label = MakeLabel("Recycle", {600, 60});
    // A smallest size switches the fitting on; 0 switches it off again below, and the label
    // returns to 40 although the text does not fit.
    label.SetSmallestFontSize(20);
    EXPECT_EQ(label.ShownFontSize(), 40);
    label.Transform().SetWidth(label.PreferredWidth() * 0.75f);
    // Width grows in step with size, so three quarters of the width leaves 40 * 0.75 = 30.
    EXPECT_NEAR(label.ShownFontSize(), 30, 0.3f);
    EXPECT_LE(label.RenderedWidth(), label.Transform().Width());
    label.Transform().SetWidth(10);
    // 20 is the limit, even if the text then sticks out of the rect.
    EXPECT_EQ(label.ShownFontSize(), 20);
    // Two smaller lines rather than one that is smaller still.
    label.SetText("推荐战力不足，请先升级武器");
    label.Transform().SetSize({280, 80});
    // On one line, 13 letters in a width of 280 could be no larger than about 21.5. Anything above
    // that proves that two lines were chosen.
    EXPECT_GT(label.ShownFontSize(), 280 / 13.0f);
    EXPECT_FLOAT_EQ(label.RenderedHeight(), 2 * Font::LineHeight * label.ShownFontSize());
    label.SetSmallestFontSize(0);
    EXPECT_EQ(label.ShownFontSize(), 40);
}

TEST_F(LabelTest, DrawsWhatItHasLettersFor) {
    auto quads = [](Label& label) {
        UiMesh mesh;
        label.Build(mesh);
        // Each drawn letter is a quad of four corners.
        return mesh.Vertices().size() / 4;
    };
    EXPECT_EQ(quads(MakeLabel("")), 0u);
    EXPECT_EQ(MakeLabel("").PreferredHeight(), 0);
    EXPECT_EQ(quads(MakeLabel("a b\n中")), 3u);
    // FF is one damaged letter, and the cut-off E4 B8 together is another; with the a that makes
    // three.
    EXPECT_EQ(quads(MakeLabel("\xff\xe4\xb8 a")), 3u) << "damaged letters get a sign each";
    EXPECT_EQ(quads(MakeLabel("a<color=#FF0000>b")), 2u);
    EXPECT_EQ(quads(MakeLabel("a\u3000b\u200b\u00a0c")), 3u) << "all kinds of spaces";
    EXPECT_EQ(quads(MakeLabel("a😀")), 2u) << "a letter that no font has is a box";

    Label& plain = SceneObject::Create("Plain", &Ui()).AddComponent<PlainLabel>();
    plain.SetText("<获得>");
    // PlainLabel reads no tags, so both angle brackets are drawn like the two letters between
    // them.
    EXPECT_EQ(quads(plain), 4u);
}

TEST_F(LabelTest, FadesWithoutChangingItsColours) {
    Label& label = MakeLabel("a<color=#FF0000>b");
    label.SetStyle(Resources::Load<TextStyle>("Outlined"));
    label.SetColor(Color::Hex("00FF00"));
    label.SetAlpha(0.5f);
    UiMesh mesh;
    label.Build(mesh);
    std::vector<Rgba> colors;
    for (std::size_t i = 0; i < mesh.Vertices().size(); i += 4) colors.push_back(mesh.Vertices()[i].color);
    // The quads that the style adds come first for both letters, then the letters themselves, so
    // none of them covers a neighbouring letter. The tag's red wins over the label's green, but
    // the alpha of 0.5, which is 80 in hex, reaches all four.
    Rgba ink = Color::Hex("2B183880");
    EXPECT_THAT(colors, ElementsAre(ink, ink, Rgba(Color::Hex("00FF0080")), Rgba(Color::Hex("FF000080"))));
}

// Does not derive from LabelTest, so the settings are not linked in and each test decides whether
// there is a Fonts.xml.
class FontTest : public UiTest {};

TEST_F(FontTest, ToleratesMissingFiles) {
    // Fonts are tried in the order of the list, and each file is looked for in both folders. The
    // third one has to be installed on the machine that runs the test.
    WriteContent("settings/Fonts.xml", R"(<TextSettings folders="fonts; /usr/share/fonts"><fonts>
        <Font name="Lost" file="lost.otf"/><Font name="Broken" file="broken.otf"/>
        <Font name="Han" file="truetype/wqy/wqy-microhei.ttc"/></fonts></TextSettings>)");
    WriteContent("fonts/broken.otf", "no font");
    LogCapture log;
    Label& label = SceneObject::Create("Text", &Ui()).AddComponent<Label>();
    label.SetText("ab");
    EXPECT_GT(label.PreferredWidth(), 0) << "the next font steps in";
    EXPECT_TRUE(log.Contains("lost.otf"));
    EXPECT_TRUE(log.Contains("broken.otf"));
    // One error for each bad file, not one for each letter or each measurement.
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST_F(FontTest, ShowsNothingWithoutFonts) {
    LogCapture log;
    Label& label = SceneObject::Create("Text", &Ui()).AddComponent<Label>();
    label.SetText("ab");
    UiMesh mesh;
    label.Build(mesh);
    EXPECT_TRUE(mesh.IsEmpty());
    EXPECT_EQ(label.PreferredWidth(), 0);
    EXPECT_TRUE(log.Contains("Fonts.xml"));
}

}
