/*
 * Makes the writing of a save fail in three ways and checks that the file from before stays whole
 * and that the change still reaches the disk later. Each obstacle is a pair of functions that are
 * called around one forced save, so the checks and the later attempt run without it. StartAgain
 * stands for a restart of the game: it loads from the files again, so the coins counted after it
 * tell what was really written.
 */
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>

#include "engine/device/BackgroundWriter.h"
#include "engine/device/Files.h"
#include "game/rules/inventory/CurrencyController.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using std::filesystem::path;
using std::filesystem::perms;

namespace {

// Read and enter for everybody, write for nobody.
constexpr perms ReadOnly = perms(0555);

// Something that keeps the game from writing into a folder, as root too.
struct Obstacle {
    const char* name;
    std::function<void(const path& folder)> begin;
    std::function<void(const path& folder)> end;
};

// Changes the soft limit alone and keeps the hard one as it was read, because a process without
// special rights could not raise a lowered hard limit again.
void LimitFiles(rlim_t bytes) {
    // Writing past the limit raises this signal, which ends the process by default. When it is
    // ignored, the write fails with an error that the game can handle.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = bytes;
    setrlimit(RLIMIT_FSIZE, &limit);
}

// Root may write into a folder whatever its mode says, so root takes on another effective user.
// The real user stays the same, and that is what lets BecomeOneself return.
void BecomeNobody() {
    if (geteuid() == 0 && seteuid(65534) != 0) throw std::runtime_error("can't become another user");
}
void BecomeOneself() {
    if (seteuid(getuid()) != 0) throw std::runtime_error("can't become the first user again");
}

const Obstacle ReadOnlyFolder{"a folder without the right to write",
                              [](const path& folder) {
                                  // The mode comes first: after the change of user the process may
                                  // no longer own the folder, and then it couldn't change the
                                  // mode. The way back runs in the opposite order for the same
                                  // reason.
                                  permissions(folder, ReadOnly);
                                  BecomeNobody();
                              },
                              [](const path& folder) {
                                  BecomeOneself();
                                  permissions(folder, perms::owner_all);
                              }};
// What is written through the link ends in /dev/full, which can be opened but answers a write with
// "no space left". Removing save.tmp takes away the link and not the device.
const Obstacle FullDisk{"a full disk",
                        [](const path& folder) { std::filesystem::create_symlink("/dev/full", folder / "save.tmp"); },
                        [](const path& folder) { std::filesystem::remove(folder / "save.tmp"); }};
const Obstacle AlmostFullDisk{"a disk with room for half a save", [](const path&) { LimitFiles(200); },
                              [](const path&) { LimitFiles(RLIM_INFINITY); }};

class FullDiskTest : public GameTest {
protected:
    // 0555 with the owner's right to write is 0755, so the user of BecomeNobody can still enter
    // the test's folder and read there.
    FullDiskTest() { permissions(folder, ReadOnly | perms::owner_write); }

    // The order matters: the reload works from the current profile, which EnsureLocalProfile has
    // to provide first. PlayerFolder needs that profile too.
    static void StartAgain() {
        PlayerProfileManager::Init();
        SaveController::Init(1, false);
        PlayerProfileManager::EnsureLocalProfile();
        SaveController::ReloadFromCurrentProfile(true);
    }
    static path PlayerFolder() { return PlayerProfileManager::SaveFolderOf(*PlayerProfileManager::Current()); }
    // Nobody calls Save here, so what is on the disk afterwards was written on the game's own
    // account.
    static void LetTheGameSaveByItself() {
        PassTime(1.6);
        BackgroundWriter::Finish();
    }
    static int Coins() { return CurrencyController::Get(CurrencyType::Coins); }
};

}

TEST_F(FullDiskTest, TheOldSaveStaysAndTheChangeIsWrittenOnceItCanBe) {
    // Carried from one obstacle to the next, since all three use the same player: 0, then 2, then
    // 4 coins at the start of a round.
    int coins = 0;
    for (const Obstacle& obstacle : {ReadOnlyFolder, FullDisk, AlmostFullDisk}) {
        SCOPED_TRACE(obstacle.name);
        StartAgain();
        ASSERT_EQ(Coins(), coins);
        CurrencyController::Add(CurrencyType::Coins, 1);
        SaveController::Save(true, false);
        std::optional<std::string> old = Files::Read(PlayerFolder() / "save");
        ASSERT_TRUE(old);

        LogCapture log;
        obstacle.begin(PlayerFolder());
        CurrencyController::Add(CurrencyType::Coins, 1);
        SaveController::Save(true, false);
        // Ended before anything is checked, so that the file can be read back under normal
        // conditions.
        obstacle.end(PlayerFolder());
        EXPECT_TRUE(log.Contains("not saved, will be tried again"));
        EXPECT_EQ(Files::Read(PlayerFolder() / "save"), old);

        LetTheGameSaveByItself();
        StartAgain();
        // One coin was saved before the obstacle and one was refused during it; both must be
        // there.
        EXPECT_EQ(Coins(), coins += 2);
    }
}

TEST_F(FullDiskTest, AnUnreadableSaveThatCannotBeSetAsideIsNotWrittenOver) {
    StartAgain();
    path save = PlayerFolder() / "save";
    Files::Write(save, "damaged");
    LogCapture log;
    // The damaged file can't be renamed or deleted while its folder refuses writing, so there is
    // no way to keep it under another name.
    ReadOnlyFolder.begin(PlayerFolder());
    SaveController::ReloadFromCurrentProfile(false);
    CurrencyController::Add(CurrencyType::Coins, 5);
    SaveController::Save(true, false);
    ReadOnlyFolder.end(PlayerFolder());
    EXPECT_EQ(Files::Read(save), "damaged");

    LetTheGameSaveByItself();
    StartAgain();
    EXPECT_EQ(Coins(), 5);
    // Exactly one file may hold the damaged text: none would mean that it was lost, two that a
    // later attempt set it aside again.
    int setAside = 0;
    for (const auto& entry : std::filesystem::directory_iterator(PlayerFolder()))
        setAside += Files::Read(entry.path()) == "damaged";
    EXPECT_EQ(setAside, 1);
}

}
