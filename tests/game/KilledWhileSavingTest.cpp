/*
 * Kills a saving program again and again at scattered moments and checks that the next start still
 * finds the last number it told. Saver reads the program's output through a pipe: the first line
 * is what it found in the folder, later ones are what it has saved since. The test compares that
 * first line with the last one of the run before, so the starts must share one folder.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/inotify.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <random>
#include <sstream>
#include <thread>

namespace Tolvane {

namespace {

using std::filesystem::path;

// A running build/saver: tells what it found, then what it has saved.
class Saver {
public:
    explicit Saver(const path& dataFolder) {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
        output = ends[0];
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
        std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("saver");
        std::string folder = dataFolder;
        char* words[] = {program.data(), folder.data(), nullptr};
        if (posix_spawn(&process, program.c_str(), &actions, nullptr, words, environ) != 0)
            throw std::runtime_error("can't start " + program);
        posix_spawn_file_actions_destroy(&actions);
        // The child now holds the only writing end. Left open here, this one would keep the
        // reading in Kill from ever coming to an end.
        close(ends[1]);
    }
    ~Saver() { close(output); }
    Saver(const Saver&) = delete;

    void WaitForNumbers(long count) {
        while (std::ranges::count(told, '\n') < count && ReadSome()) {
        }
    }
    // All complete numbers it has told.
    std::vector<int> Kill() {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
        // What was told before the kill still waits in the pipe.
        while (ReadSome()) {
        }
        std::vector<int> numbers;
        // A line cut short by the kill is dropped: "12\n13\n1" gives 12 and 13. Without a line
        // break rfind gives npos, npos + 1 is 0, and nothing is left.
        std::istringstream lines(told.substr(0, told.rfind('\n') + 1));
        for (int number; lines >> number;) numbers.push_back(number);
        return numbers;
    }

private:
    bool ReadSome() {
        char part[4096];
        ssize_t count = read(output, part, sizeof part);
        if (count > 0) told.append(part, static_cast<std::size_t>(count));
        return count > 0;
    }

    pid_t process = 0;
    int output = -1;
    std::string told;
};

// Until something changes in a player's folder.
void WaitForWriting(const path& dataFolder) {
    int watch = inotify_init1(IN_CLOEXEC);
    for (const auto& player : std::filesystem::directory_iterator(dataFolder / "players"))
        inotify_add_watch(watch, player.path().c_str(), IN_MODIFY);
    char notice[4096];
    if (read(watch, notice, sizeof notice) < 0) throw std::runtime_error("can't watch the save");
    close(watch);
}

}

// Every way to die once in eight starts; KILLS=1000 for a thorough look.
TEST(KilledWhileSaving, TheNextStartFindsTheLastSave) {
    const char* wanted = std::getenv("KILLS");
    const int kills = wanted ? std::atoi(wanted) : 8;
    path folder = std::filesystem::temp_directory_path() / ("killed-" + std::to_string(getpid()));
    std::mt19937 chance(1);
    int saved = 0;
    for (int i = 0; i < kills; ++i) {
        Saver saver(folder);
        // Some die while they start, some at any moment, and most while a file is being written.
        if (i % 8 > 0) saver.WaitForNumbers(1 + chance() % 3);
        if (i % 8 > 2) WaitForWriting(folder);
        else std::this_thread::sleep_for(std::chrono::microseconds(chance() % 20000));
        std::vector<int> told = saver.Kill();
        // It died before it told anything, so the next start is still measured by the old number.
        if (told.empty()) continue;
        ASSERT_GE(told.front(), saved) << "start " << i << " has lost coins";
        // The kill may fall between a finished save and its line: after 12, the next start may
        // find 12 or 13.
        ASSERT_LE(told.front(), saved + 1) << "start " << i;
        saved = told.back();
    }
    EXPECT_GT(saved, kills) << "hardly anything was saved";
    std::filesystem::remove_all(folder);
}

}
