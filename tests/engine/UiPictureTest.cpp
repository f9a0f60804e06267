/*
 * Opens pages from the real content and saves what is drawn, mostly for people to look at. The
 * constructor links sprites, settings and templates into the test's own content folder, SetUp
 * starts the engine in picture mode, and the tests then go through Open and Save. Apart from
 * saving, two tests check something themselves: one reads the log for complaints, the other
 * compares pixels before and after the sprite pages are cleared.
 */
#include <stb_image.h>

#include "engine/input/InputDevices.h"
#include "engine/render/Rendering.h"
#include "engine/scene/Resources.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/SpritePages.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

// Draws pages into build/pictures, to be looked at.
class UiPictureTest : public EngineTest {
protected:
    // Runs before SetUp, so the links and the start scene exist when the engine starts. Link
    // targets are made absolute because a relative one would be looked up from the folder of the
    // link, not from the working directory.
    UiPictureTest() {
        std::filesystem::create_directory(folder / "content/templates");
        for (const char* part : {"sprites", "settings", "templates/Widgets"})
            std::filesystem::create_directory_symlink(std::filesystem::absolute("content") / part,
                                                      folder / "content" / part);
        std::filesystem::create_directory_symlink(std::filesystem::absolute("tests/engine/pages"),
                                                  folder / "content/templates/Pages");
        WriteContent("scenes/Start.xml", R"(<Scene><Object name="UI"><Canvas/><HitTester/></Object>
            <Object name="EventSystem"><EventSystem/><InputModule/></Object></Scene>)");
    }
    void SetUp() override {
        Start({"Start"}, Display::Pictures);
        // The mode is asked for again after Start, since the engine may have come up in another
        // one. Skipping here keeps the test bodies from running.
        if (Window::Mode() != Display::Pictures) GTEST_SKIP() << "this machine can't draw";
    }
    // Puts the page below "UI", whose canvas draws it. WorldTexts doesn't go through here, as it
    // belongs in the scene itself.
    static SceneObject& Open(const std::string& page) {
        return Clone(*Resources::LoadTemplate("Pages/" + page), Scenes::Find("UI"));
    }

    static void Save(const std::string& name) {
        // A page opened a moment ago needs a frame before there is a picture of it. The file goes
        // to a path relative to the working directory, unlike the content above.
        RunFrames(1);
        EXPECT_TRUE(Rendering::SavePicture("build/pictures/ui-" + name + ".png"));
    }
};

TEST_F(UiPictureTest, Lobby) {
    Open("Lobby");
    Save("lobby");
}

TEST_F(UiPictureTest, Texts) {
    Open("Texts");
    Save("texts");
}

TEST_F(UiPictureTest, Widgets) {
    // Starts listening before the page is opened, so that messages from loading the template are
    // caught too.
    LogCapture log;
    Open("Widgets");
    Save("widgets");
    // The game puts components of its own into some, which nobody knows here.
    for (const LogCapture::Line& line : log.Lines())
        if (line.text.find("no component is called") == line.text.npos) ADD_FAILURE() << line.text;
}

TEST_F(UiPictureTest, TextsInTheScene) {
    Clone(*Resources::LoadTemplate("Pages/WorldTexts"));
    Save("world-texts");
}

TEST_F(UiPictureTest, Pieces) {
    SceneObject& page = Open("Pieces");
    InputDevices::Touch(
        1, RectTransform::WorldToScreen(RectTransform::Of(*page.FindChild("Buttons/C"))->WorldCenter(), nullptr));
    // The finger isn't lifted, so the picture shows button C while it is held down.
    PassTime(0.12);
    Save("pieces");
}

TEST_F(UiPictureTest, SpritesWhosePagesWereGivenBackLookAsBefore) {
    auto picture = [&] {
        RunFrames(1);
        std::string file = folder / "picture.png";
        EXPECT_TRUE(Rendering::SavePicture(file));
        int width = 0, height = 0, channels = 0;
        // Asking for 3 channels gives three bytes a pixel whatever the file holds, which the
        // length below relies on. They are copied as int, so that differences can be negative
        // before abs.
        std::uint8_t* pixels = stbi_load(file.c_str(), &width, &height, &channels, 3);
        std::vector<int> values(pixels, pixels + static_cast<std::ptrdiff_t>(width) * height * 3);
        stbi_image_free(pixels);
        return values;
    };
    SceneObject& page = Open("Lobby");
    std::vector<int> before = picture();
    page.SetActive(false);
    SpritePages::Clear();
    SceneObject& other = Open("Pieces");  // takes the places that were theirs
    // Called for the frame it draws; the pixels are dropped.
    picture();
    other.SetActive(false);
    page.SetActive(true);
    std::vector<int> after = picture();
    int largest = 0;
    for (std::size_t i = 0; i < before.size(); ++i) largest = std::max(largest, std::abs(before[i] - after[i]));
    EXPECT_LE(largest, 2);  // other places round differently
}

}
