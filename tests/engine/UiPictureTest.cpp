#include <GLES3/gl3.h>
#include <stb_image_write.h>

#include "engine/scene/Resources.h"
#include "engine/ui/CanvasDrawer.h"
#include "engine/ui/Interface.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

// Draws pages into build/pictures, to be looked at.
class UiPictureTest : public EngineTest {
protected:
    UiPictureTest() {
        std::filesystem::path content = std::filesystem::absolute("content"), pages = std::filesystem::absolute("tests/engine/pages");
        std::filesystem::create_directory_symlink(content / "sprites", folder / "content/sprites");
        std::filesystem::create_directory_symlink(pages, folder / "content/templates");
        WriteContent("scenes/Start.xml", R"(<Scene><Object name="UI"><Canvas/><HitTester/></Object></Scene>)");
    }
    void SetUp() override {
        Start({"Start"}, Display::Pictures);
        if (Window::Mode() != Display::Pictures) GTEST_SKIP() << "this machine can't draw";
    }
    static SceneObject& Open(const std::string& page) { return Clone(*Resources::LoadTemplate(page), Scenes::Find("UI")); }

    static std::vector<unsigned char> Draw() {
        GLuint target = 0, picture = 0;
        GLsizei width = Window::Width(), height = Window::Height();
        glGenTextures(1, &picture);
        glBindTexture(GL_TEXTURE_2D, picture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
        glGenFramebuffers(1, &target);
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
        glViewport(0, 0, width, height);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        for (Canvas* canvas : Interface::ScreenCanvases()) CanvasDrawer::DrawOnScreen(*canvas);
        std::vector<unsigned char> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4);
        glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        EXPECT_EQ(glGetError(), GLenum(GL_NO_ERROR));
        glDeleteFramebuffers(1, &target);
        glDeleteTextures(1, &picture);
        return pixels;
    }
    static void Save(const std::string& name, const std::vector<unsigned char>& pixels) {
        std::filesystem::create_directories("build/pictures");
        stbi_flip_vertically_on_write(1);
        stbi_write_png(("build/pictures/ui-" + name + ".png").c_str(), Window::Width(), Window::Height(), 4, pixels.data(), 0);
    }
};

TEST_F(UiPictureTest, Lobby) {
    Open("Lobby");
    RunFrames(1);
    Save("lobby", Draw());
}

}
