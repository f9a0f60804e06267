/*
 * Checks that files keep their old content when writing fails, that the background writer ends
 * with the newest state, and that settings outlast a restart. Failures are made real by child
 * processes that limit their file size or change their user, which leaves the test's own process
 * untouched. Background jobs are held back by promises so that their order is certain, and results
 * are read after Finish or while frames run.
 */
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <future>

#include "engine/device/BackgroundWriter.h"
#include "engine/device/Files.h"
#include "engine/device/StoredSettings.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

class FilesTest : public EngineTest {
protected:
    // Neither folder exists yet, so the first write has to create both.
    FilesTest() : file(folder / "saves/player/save") {}

    // Runs something in a process of its own and gives how that ended: 0 for good, 1 for a FileError.
    template <class Operation>
    static int InChild(Operation operation) {
        pid_t child = fork();
        if (child == 0) {
            try {
                operation();
                // Leaves without running destructors. The child holds a copy of the fixture, whose
                // destructor would delete the folder under the parent.
                _exit(0);
            } catch (const FileError&) {
                _exit(1);
            }
        }
        int status = 0;
        waitpid(child, &status, 0);
        // The raw value from waitpid; callers take it apart with WEXITSTATUS or WIFSIGNALED.
        return status;
    }
    static void LimitFileSize(rlim_t bytes) {
        rlimit limit{bytes, bytes};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    // Counts what lies beside the file, to notice leftovers of unfinished writes.
    std::size_t CountFiles() const {
        return static_cast<std::size_t>(std::distance(std::filesystem::directory_iterator(file.parent_path()), {}));
    }

    std::filesystem::path file;
};

TEST_F(FilesTest, WhatIsWrittenComesBack) {
    // The length is given because the text begins with a zero: four single bytes and three for the
    // character make 7.
    std::string bytes = std::string("\0\xFF\r\n灯", 7) + std::string(200'000, 'x');
    EXPECT_EQ(Files::Read(file), std::nullopt);
    Files::Write(file, bytes);
    EXPECT_EQ(Files::Read(file), bytes);
    Files::Copy(file, folder / "copies/one");
    Files::Write(file, "");
    EXPECT_EQ(Files::Read(file), "");
    Files::Move(folder / "copies/one", file);
    EXPECT_EQ(Files::Read(file), bytes);
    EXPECT_FALSE(Files::Exists(folder / "copies/one"));
    Files::Delete(folder / "saves");
    // Deleting what is already gone must not throw.
    Files::Delete(folder / "saves");
    EXPECT_EQ(Files::Read(file), std::nullopt);
    EXPECT_THROW(Files::Copy(file, folder / "copies/one"), FileError);
}

TEST_F(FilesTest, AProcessKilledWhileWritingLeavesTheOldFile) {
    Files::Write(file, "old");
    int status = InChild([this] {
        LimitFileSize(4096);  // writing on beyond it ends the process
        Files::Write(file, std::string(100'000, 'n'));
    });
    EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGXFSZ);
    EXPECT_EQ(Files::Read(file), "old");
    // The next write must succeed whatever the killed one left behind, and must leave a single
    // file.
    Files::Write(file, "new");
    EXPECT_EQ(Files::Read(file), "new");
    EXPECT_EQ(CountFiles(), 1u);
}

TEST_F(FilesTest, AFullDiskIsReportedAndLeavesTheOldFile) {
    Files::Write(file, "old");
    int status = InChild([this] {
        // With the signal ignored, a write beyond the limit fails with an error instead of ending
        // the process, much as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        LimitFileSize(4096);
        Files::Write(file, std::string(100'000, 'n'));
    });
    EXPECT_EQ(WEXITSTATUS(status), 1);
    EXPECT_EQ(Files::Read(file), "old");
    EXPECT_EQ(CountFiles(), 1u);
}

TEST_F(FilesTest, WithoutTheRightAFileIsNotMissingButUnreadable) {
    Files::Write(file, "old");
    // mkdtemp makes the folder accessible to its owner alone. Another user must be able to enter
    // it, or the missing file below couldn't be told from a forbidden one.
    chmod(folder.c_str(), 0755);
    chmod(file.c_str(), 0);
    auto asNobody = [](auto operation) {
        return WEXITSTATUS(InChild([&] {
            // Root may read any file, so the child gives up that right first. The 9 keeps a failed
            // change of user apart from the results 0 and 1.
            if (geteuid() == 0 && setuid(65534) != 0) _exit(9);
            operation();
        }));
    };
    EXPECT_EQ(asNobody([this] { Files::Read(file); }), 1);
    EXPECT_EQ(asNobody([this] { Files::Read(folder / "saves/nothing"); }), 0);
    // Without root the child is still the folder's owner and may replace the file, so a refusal
    // can be expected only here.
    if (geteuid() == 0) {
        EXPECT_EQ(asNobody([this] { Files::Write(file, "new"); }), 1);
    }
    EXPECT_THROW(Files::Read(folder), FileError);
}

TEST_F(FilesTest, TheNewestStateIsWrittenLastAndReported) {
    std::promise<void> begun, gate;
    std::vector<std::string> made, reports;
    auto job = [&](std::string text) {
        return [&made, text] {
            made.push_back(text);
            return text;
        };
    };
    auto report = [&](std::string name) {
        return
            [&reports, name](const std::string& error) { reports.push_back(name + (error.empty() ? "" : " failed")); };
    };
    auto first = [&]() -> std::string {
        begun.set_value();
        gate.get_future().wait();
        return "first";
    };
    BackgroundWriter::Write(file, first, report("first"));
    // Once the first job has begun, it can't be replaced by the second. It then blocks the writer
    // until the gate opens, so the rest queue up meanwhile.
    begun.get_future().wait();
    BackgroundWriter::Write(file, job("second"), report("second"));
    BackgroundWriter::Write(folder / "other", job("other"), report("other"));
    BackgroundWriter::Write(file, job("third"), report("third"));
    // A path below a plain file can't be created, so this write is bound to fail after its text
    // was made.
    BackgroundWriter::Write(file / "below a file", job("lost"), report("lost"));
    BackgroundWriter::Write(
        folder / "thrown", []() -> std::string { throw std::runtime_error("no text"); }, report("thrown"));
    RunFrames(1);
    EXPECT_TRUE(reports.empty());

    LogCapture log;
    gate.set_value();
    BackgroundWriter::Finish();
    EXPECT_EQ(Files::Read(file), "third");
    // The third replaced the second, whose text was never made and whose report never came, and it
    // runs after "other". The first job is absent because it doesn't note itself.
    EXPECT_EQ(made, (std::vector<std::string>{"other", "third", "lost"}));
    EXPECT_EQ(reports, (std::vector<std::string>{"first", "other", "third", "lost failed", "thrown failed"}));
    EXPECT_EQ(log.Count(LogLevel::Error), 0) << "who is told decides what the log hears";
    // Without a report to call, the failure goes to the log.
    BackgroundWriter::Write(file / "below a file", job("lost"));
    BackgroundWriter::Finish();
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST_F(FilesTest, ReportsComeAtTheStartOfAFrame) {
    bool isReported = false;
    BackgroundWriter::Write(
        file, [] { return std::string("text"); }, [&](const std::string&) { isReported = true; });
    // No Finish here: running frames alone must bring the report.
    EXPECT_TRUE(RunFramesUntil([&] { return isReported; }));
}

TEST_F(FilesTest, SettingsSurviveARestart) {
    EXPECT_EQ(StoredSettings::Float("volume", 0.5f), 0.5f);
    StoredSettings::Set("volume", 0.1f);
    StoredSettings::Set("quality", 1);
    StoredSettings::Set("language", "cn \"灯\"\n");
    StoredSettings::Set("old", 3);
    StoredSettings::Delete("old");
    Application::Stop();
    Start({"Start"});
    // Compared exactly, so the stored number must keep enough digits to give the same float.
    EXPECT_EQ(StoredSettings::Float("volume"), 0.1f);
    EXPECT_EQ(StoredSettings::Integer("quality"), 1);
    EXPECT_EQ(StoredSettings::Text("language"), "cn \"灯\"\n");
    EXPECT_FALSE(StoredSettings::Has("old"));
    // A text asked for as a number gives the fallback.
    EXPECT_EQ(StoredSettings::Integer("language", 7), 7);

    LogCapture log;
    Application::Stop();
    // Written between Stop and Start, so that the next start meets the broken file and the last
    // stop can't overwrite it.
    Files::Write(folder / "data/settings.json", "{\"volume\": ");
    Start({"Start"});
    EXPECT_EQ(StoredSettings::Float("volume", 0.5f), 0.5f);
    EXPECT_EQ(log.Count(LogLevel::Warning), 1);
    bool isKept = false;
    for (const auto& entry : std::filesystem::directory_iterator(folder / "data"))
        isKept |= Files::Read(entry.path()) == "{\"volume\": ";
    EXPECT_TRUE(isKept);
}

}
