#include <gtest/gtest.h>
#include <sys/wait.h>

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

}

// Of the program itself: without OpenGL, without its files, and with a damaged one.
TEST(FailedStart, TellsThePlayerWhyInOneLine) {
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("lantern-post");
    std::filesystem::path damaged = DamagedGame();
    struct Case {
        std::string folder, reason;
    };
    for (auto [folder, reason] : {Case{".", "there is no window with OpenGL ES 3 here: "},
                                  Case{"/", "the game's files are not in /content\n"},
                                  Case{damaged, "content/templates/Player.xml:"}}) {
        // SDL's dummy screen knows no OpenGL.
        std::string command = "cd " + folder + " && XDG_DATA_HOME='" + (damaged / "data").string() +
                              "' SDL_VIDEODRIVER=dummy '" + program + "' 2>&1";
        FILE* game = popen(command.c_str(), "r");
        std::string said;
        for (int letter; (letter = std::fgetc(game)) != EOF;) said += static_cast<char>(letter);
        int status = pclose(game);
        EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) != 0) << status;
        EXPECT_TRUE(said.starts_with("Lantern Post can't start: " + reason)) << said;
        EXPECT_EQ(std::ranges::count(said, '\n'), 1) << said;
    }
}

}
