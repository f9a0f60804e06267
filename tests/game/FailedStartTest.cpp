/*
 * Runs the built program as a separate process in places where it can't start, and checks that it
 * ends with an error and a single line saying why. SaidAtStart launches it and collects its
 * output, while DamagedGame prepares a folder with one spoiled template for it. The content folder
 * is looked up from the working directory, so the tests must run where it lies.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/device/Files.h"
#include "tests/TestData.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A game with one damaged template.
std::filesystem::path DamagedGame(const std::string& file, std::string_view whole, std::string_view damaged) {
    std::filesystem::path game = TestData("damaged"), content = game / "content";
    // The case before has left its links here, and creating one under a name already taken would
    // fail.
    std::filesystem::remove_all(game);
    std::filesystem::create_directories(content);
    // Links save copying everything else. Their targets are made absolute because a relative one
    // would be looked up from the folder of the link.
    for (const auto& entry : std::filesystem::directory_iterator("content"))
        if (entry.path().filename() != "templates")
            std::filesystem::create_symlink(absolute(entry.path()), content / entry.path().filename());
    // A true copy: writing through a link would damage the real template.
    copy(std::filesystem::path("content/templates"), content / "templates", std::filesystem::copy_options::recursive);
    std::string text = *Files::Read(content / file);
    std::size_t place = text.find(whole);
    EXPECT_NE(place, text.npos) << file;
    // Only the first place where the text occurs is changed.
    Files::Write(content / file, text.replace(place, whole.size(), damaged));
    return game;
}

// Settings put before the command in SaidAtStart. The first picks SDL's dummy video driver; the
// second hides every display, and its other runtime folder keeps a Wayland socket from being found
// by default.
constexpr const char *WithoutOpenGL = "SDL_VIDEODRIVER=dummy",
                     *WithoutDisplay = "env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER XDG_RUNTIME_DIR=/tmp";

// What the program itself says.
std::string SaidAtStart(const std::filesystem::path& folder, const std::filesystem::path& data,
                        const std::string& screen = WithoutOpenGL) {
    // The game is expected in the same folder as the running test program.
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("lantern-post");
    // Error output is joined to the normal one so that both are read. A game that starts after all
    // is stopped after 30 seconds instead of holding up the tests.
    std::string command = "cd '" + folder.string() + "' && XDG_DATA_HOME='" + data.string() + "' " + screen +
                          " timeout 30 '" + program + "' 2>&1";
    FILE* game = popen(command.c_str(), "r");
    std::string said;
    // Kept as an int, since EOF lies outside the values of a character. Reading to the end comes
    // before pclose, which then waits for the program.
    for (int letter; (letter = std::fgetc(game)) != EOF;) said += static_cast<char>(letter);
    int status = pclose(game);
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) != 0) << status;
    EXPECT_EQ(std::ranges::count(said, '\n'), 1) << said;
    return said;
}

}

TEST(FailedStart, TellsThePlayerWhyInOneLine) {
    // Beginnings are compared, so the first reason may leave its end open, while those with a line
    // break must match to the last letter.
    struct {
        std::filesystem::path folder;
        std::string reason;
        std::string screen = WithoutOpenGL;
    } cases[] = {
        {".", "there is no window with OpenGL ES 3 here: "},
        {".", "there is no window with OpenGL ES 3 here: this machine has no display\n", WithoutDisplay},
        {"/", "the game's files are not in /content\n"},
    };
    for (const auto& [folder, reason, screen] : cases) {
        std::string said = SaidAtStart(folder, TestData("failed-start"), screen);
        EXPECT_TRUE(said.starts_with("Lantern Post can't start: " + reason)) << said;
    }
}

// One wrong letter may end the game where that is needed, say at every victory.
TEST(FailedStart, NamesTheLineOfADamagedTemplate) {
    // An empty complaint is found in any text. For the broken tag it is therefore enough that the
    // message begins with the file and a colon.
    struct {
        std::string file, whole, damaged, complaint;
    } cases[] = {
        {"templates/Player.xml", "</Object>", "</Objekt>", ""},
        {"templates/Pages/UIComplete.xml", "lostPanel=", "lovtPanel=", "<UIComplete> has no field \"lovtPanel\""},
        {"templates/Pages/UIComplete.xml", "lostPanel=\"", "lostPanel=\"X", "leads nowhere"},
        {"templates/Pages/UIComplete.xml", "<UIComplete", "<UIComplet", "no component is called \"UIComplet\""},
        {"templates/Pages/UIComplete.xml", "from=\"Hud", "from=\"XHud", "no template \"X"},
    };
    for (const auto& [file, whole, damaged, complaint] : cases) {
        std::string said = SaidAtStart(DamagedGame(file, whole, damaged), TestData("failed-start"));
        EXPECT_TRUE(said.starts_with("Lantern Post can't start: content/" + file + ":")) << said;
        EXPECT_NE(said.find(complaint), said.npos) << said;
    }
}

TEST(FailedStart, ASecondGameLeavesTheSavesToTheFirst) {
    std::filesystem::path data = TestData("second-game");
    // Emptied first, so that the one folder the game makes here is the first entry found below.
    std::filesystem::remove_all(data);
    SaidAtStart(".", data);  // makes its folder
    std::filesystem::path saves = std::filesystem::directory_iterator(data)->path();
    // This test plays the first game by holding the lock on the save folder. O_CLOEXEC keeps the
    // descriptor from passing to the game it starts.
    int first = open(saves.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    ASSERT_EQ(flock(first, LOCK_EX | LOCK_NB), 0) << "the game before has ended";
    EXPECT_TRUE(SaidAtStart(".", data).starts_with("Lantern Post can't start: it is running already, "));
    close(first);
    // Closing gave up the lock, so the next start gets past that check and fails at the window
    // again.
    EXPECT_TRUE(SaidAtStart(".", data).starts_with("Lantern Post can't start: there is no window"));
}

}
