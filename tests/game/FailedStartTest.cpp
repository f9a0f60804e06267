#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "tests/TestData.h"

namespace Tolvane {

namespace {

// The game's folder with half a template.
std::filesystem::path DamagedGame() {
    std::filesystem::path game = TestData("damaged"), content = game / "content";
    std::filesystem::remove_all(game);
    std::filesystem::create_directories(content);
    for (const auto& entry : std::filesystem::directory_iterator("content"))
        if (entry.path().filename() != "templates")
            std::filesystem::create_symlink(absolute(entry.path()), content / entry.path().filename());
    copy(std::filesystem::path("content/templates"), content / "templates", std::filesystem::copy_options::recursive);
    std::filesystem::path player = content / "templates/Player.xml";
    resize_file(player, file_size(player) / 2);
    return game;
}

constexpr const char *WithoutOpenGL = "SDL_VIDEODRIVER=dummy",
                     *WithoutDisplay = "env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER XDG_RUNTIME_DIR=/tmp";

// What the program itself says.
std::string SaidAtStart(const std::filesystem::path& folder, const std::filesystem::path& data,
                        const std::string& screen = WithoutOpenGL) {
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("lantern-post");
    std::string command = "cd '" + folder.string() + "' && XDG_DATA_HOME='" + data.string() + "' " + screen +
                          " timeout 30 '" + program + "' 2>&1";
    FILE* game = popen(command.c_str(), "r");
    std::string said;
    for (int letter; (letter = std::fgetc(game)) != EOF;) said += static_cast<char>(letter);
    int status = pclose(game);
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) != 0) << status;
    EXPECT_EQ(std::ranges::count(said, '\n'), 1) << said;
    return said;
}

}

TEST(FailedStart, TellsThePlayerWhyInOneLine) {
    std::filesystem::path damaged = DamagedGame(), data = damaged / "data";
    struct Case {
        std::filesystem::path folder;
        std::string reason;
        std::string screen = WithoutOpenGL;
    };
    for (const auto& [folder, reason, screen] :
         {Case{".", "there is no window with OpenGL ES 3 here: "},
          Case{".", "there is no window with OpenGL ES 3 here: this machine has no display\n", WithoutDisplay},
          Case{"/", "the game's files are not in /content\n"}, Case{damaged, "content/templates/Player.xml:"}}) {
        std::string said = SaidAtStart(folder, data, screen);
        EXPECT_TRUE(said.starts_with("Lantern Post can't start: " + reason)) << said;
    }
}

TEST(FailedStart, ASecondGameLeavesTheSavesToTheFirst) {
    std::filesystem::path data = TestData("second-game");
    std::filesystem::remove_all(data);
    SaidAtStart(".", data);  // makes its folder
    std::filesystem::path saves = std::filesystem::directory_iterator(data)->path();
    int first = open(saves.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    ASSERT_EQ(flock(first, LOCK_EX | LOCK_NB), 0) << "the game before has ended";
    EXPECT_TRUE(SaidAtStart(".", data).starts_with("Lantern Post can't start: it is running already, "));
    close(first);
    EXPECT_TRUE(SaidAtStart(".", data).starts_with("Lantern Post can't start: there is no window"));
}

}
