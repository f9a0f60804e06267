#include <gtest/gtest.h>
#include <sys/wait.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>

namespace Tolvane {

// Of the program itself, without OpenGL and without its files.
TEST(FailedStart, TellsThePlayerWhyInOneLine) {
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("lantern-post");
    struct Case {
        const char *folder, *reason;
    };
    for (auto [folder, reason] : {Case{".", "there is no window with OpenGL ES 3 here: "},
                                  Case{"/", "the game's files are not in /content\n"}}) {
        // SDL's dummy screen knows no OpenGL.
        std::string command = std::string("cd ") + folder + " && SDL_VIDEODRIVER=dummy '" + program + "' 2>&1";
        FILE* game = popen(command.c_str(), "r");
        std::string said;
        for (int letter; (letter = std::fgetc(game)) != EOF;) said += static_cast<char>(letter);
        int status = pclose(game);
        EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) != 0) << status;
        EXPECT_TRUE(said.starts_with(std::string("Lantern Post can't start: ") + reason)) << said;
        EXPECT_EQ(std::ranges::count(said, '\n'), 1) << said;
    }
}

}
