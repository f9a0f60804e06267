/*
 * Damages saves, profile indexes and tables, lets the game load and use them, and checks that it
 * neither crashes, hangs nor throws and that what was good is not lost. SetUp makes a player with
 * known belongings and keeps the good save in memory. ForManySeeds then calls a test's function
 * with a new Damage for each seed, until the time is up or a check has failed. Random and Damage
 * both start from that seed, so a bad case can be repeated by its number.
 */
#include <unistd.h>

#include <chrono>
#include <csignal>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "game/rules/campaign/DropPoolHelper.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "tests/game/AllTables.h"
#include "tests/game/Damage.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using std::filesystem::path;

namespace {

constexpr int CoinsOfThePlayer = 77;
constexpr unsigned SecondsForOneFile = 20;
// Global because a signal handler gets nothing but the signal's number and has to find the seed by
// itself.
unsigned seed;

// Text that is no number gives 0, so FUZZ_SECONDS=abc runs no case at all.
unsigned Setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? static_cast<unsigned>(std::strtoul(value, nullptr, 10)) : otherwise;
}

// Told also when a file makes the game crash or hang.
void TellSeed(int signal) {
    std::string text = "\nThis was FUZZ_SEED=" + std::to_string(seed) + "\n";
    [[maybe_unused]] ssize_t written = write(STDOUT_FILENO, text.data(), text.size());
    // With the default action back in place, the second raise ends the process by the same signal,
    // and whoever started the test sees the true cause. With the handler still set, it would only
    // be entered again.
    std::signal(signal, SIG_DFL);
    raise(signal);
}

// Files that the game has written, damaged in all ways, for FUZZ_SECONDS each. FUZZ_SEED begins with another one.
class FuzzTest : public GameTest {
protected:
    void SetUp() override {
        // The tests damage this copy and leave the real tables alone. It has to be there before
        // the game starts in GameTest::SetUp.
        std::filesystem::copy("content/tables", folder / "content/tables");
        GameTest::SetUp();
        // SIGALRM is among them for files that make the game hang: the alarm in ForManySeeds sends
        // it.
        for (int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGABRT, SIGALRM}) std::signal(signal, &TellSeed);
        LogCapture quiet;
        PlayerProfileManager::EnsureLocalProfile();
        SaveController::ReloadFromCurrentProfile(true);
        CurrencyController::Add(CurrencyType::Coins, CoinsOfThePlayer);
        for (int item : {20010101, 20060392, 50010101, 30000101}) InventoryFlowRuntime::Model().AddItem(item, 1, 3);
        ChestSlotController::AddChest(70010101, {"1", "2"}, {});
        SaveController::Save(true, false);
        player = *PlayerProfileManager::Current();
        save = PlayerProfileManager::SaveFolderOf(player) / "save";
        goodSave = *Files::Read(save);
    }

    void ForManySeeds(const std::function<void(Damage&)>& damageAndUse) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(Setting("FUZZ_SECONDS", 1));
        int cases = 0;
        // Stops at the first failure, so the last seed that is traced is the one to repeat.
        // FUZZ_SEED=40 goes on with 41, 42 and so on while there is time.
        for (seed = Setting("FUZZ_SEED", 1); !HasFailure() && std::chrono::steady_clock::now() < end; ++seed, ++cases) {
            SCOPED_TRACE("FUZZ_SEED=" + std::to_string(seed));
            // Each call replaces the alarm of the case before, so the 20 seconds count for one
            // case and not for the whole run.
            alarm(SecondsForOneFile);
            Random::Seed(seed);
            Damage damage(seed);
            try {
                damageAndUse(damage);
            } catch (const std::exception& error) {
                // An exception becomes a failure here, inside the trace that names the seed, and
                // thereby ends the loop too.
                ADD_FAILURE() << error.what();
            }
        }
        // Calls off the last alarm, which would otherwise strike in the middle of a later test.
        alarm(0);
        RecordProperty("files", cases);
    }

    static int Coins() { return CurrencyController::Get(CurrencyType::Coins); }
    // The results are dropped: it is enough to get through. A damaged value may pass the loading
    // and do harm only when something is looked up or calculated with it.
    static void UseEverything() {
        InventoryFlowModel& inventory = InventoryFlowRuntime::Model();
        for (InventoryTab tab : {InventoryTab::Weapons, InventoryTab::Resources, InventoryTab::Equipment})
            for (const ItemData* item : inventory.GetItemDatas(tab)) FightValueHelper::CalcEquipFightValue(*item);
        inventory.GetMergedEquippedWearSlotAttributes();
        for (int slot = 0; slot < ChestSlotController::MAX_SLOTS; ++slot)
            ChestSlotController::ResolveChestInfoRowForSlot(slot);
    }
    // Other files beside this one that hold the same, but for the save before.
    static long Copies(const path& file, const std::string& content) {
        // Compares contents, so it doesn't matter under which name a file was set aside.
        return std::ranges::count_if(std::filesystem::directory_iterator(file.parent_path()), [&](const auto& entry) {
            return entry.path() != file && entry.path().extension() != ".older" && entry.is_regular_file() &&
                   Files::Read(entry.path()) == content;
        });
    }

    PlayerProfile player;
    path save;
    // Kept in memory because the tests delete the folders on the disk in each case.
    std::string goodSave;
};

}

TEST_F(FuzzTest, Saves) {
    std::string json = SaveCrypto::Unprotect(goodSave);
    ForManySeeds([&](Damage& damage) {
        // Either the JSON is damaged and then sealed properly, so that the damage gets past the
        // seal to what reads the JSON, or the sealed text or the bare JSON is damaged as it is.
        bool isSealLast = damage.OneOf<int>({0, 1}) == 1;
        std::string damaged = isSealLast ? SaveCrypto::Protect(damage.Done(json))
                                         : damage.Done(damage.OneOf<std::string>({goodSave, json}));
        // Copies that were set aside in an earlier case would be counted by Copies.
        Files::Delete(save.parent_path());
        Files::Write(save, damaged);
        {
            LogCapture log;
            SaveController::ReloadFromCurrentProfile(false);
            UseEverything();
            CurrencyController::Add(CurrencyType::Coins, 1);
            SaveController::Save(true, false);
            // True counts as 1 and false as 0: a refused save has exactly one copy beside it, an
            // accepted one has none.
            EXPECT_EQ(Copies(save, damaged), log.Contains("can't be read"));
            // A seal that is accepted in spite of all holds what it held.
            if (damaged.starts_with("KRVSAVE") && !isSealLast && !log.Contains("can't be read")) {
                EXPECT_EQ(Coins(), CoinsOfThePlayer + 1);
            }
        }
        // Whatever was made of the damaged file, the game has saved its state since. That new save
        // must load without complaint and give the same coins.
        int coins = Coins();
        LogCapture log;
        SaveController::ReloadFromCurrentProfile(false);
        EXPECT_EQ(Coins(), coins);
        EXPECT_FALSE(log.Contains("can't be read"));
    });
}

TEST_F(FuzzTest, ProfileIndexes) {
    path index = Device::DataFolder() / "player_profiles.json";
    std::string good = *Files::Read(index);
    ForManySeeds([&](Damage& damage) {
        std::string damaged = damage.Done(good);
        // Everything goes, and only the good save and the damaged index come back, so the player
        // can be found by no other leftovers.
        Files::Delete(Device::DataFolder());
        Files::Write(save, goodSave);
        Files::Write(index, damaged);
        LogCapture log;
        PlayerProfileManager::Init();
        PlayerProfileManager::EnsureLocalProfile();
        SaveController::ReloadFromCurrentProfile(true);
        bool wasRefused = log.Contains("LoadIndex failed");
        EXPECT_EQ(Copies(index, damaged), wasRefused);
        // Coins are compared only after a refusal. An index that is accepted in spite of its
        // damage may lead to another profile.
        if (wasRefused) {
            EXPECT_EQ(Coins(), CoinsOfThePlayer) << "the player has lost his things";
        }
        EXPECT_EQ(Files::Read(save), goodSave);
    });
}

TEST_F(FuzzTest, Tables) {
    path tables = folder / "content/tables";
    std::vector<path> files;
    for (const auto& entry : std::filesystem::directory_iterator(tables)) files.push_back(entry.path());
    // A folder is listed in no certain order. Sorted, the same seed picks the same table
    // everywhere.
    std::ranges::sort(files);
    ForManySeeds([&](Damage& damage) {
        path file = damage.OneOf(files);
        std::string good = *Files::Read("content/tables" / file.filename());
        // The stream is a temporary and closes at the end of the statement, so the text is in the
        // file before the tables are read. The same goes for the repair at the end.
        std::ofstream(file) << damage.Done(good);
        // The tables' folder is the same in each case, so it is left for another one first to make
        // the second call a real change.
        Resources::SetFolder("elsewhere");
        Resources::SetFolder(folder / "content");
        LogCapture log;
        ReadAllTables();
        for (const DropPoolTableRow* row : DropPoolTable::EnumerateRows()) DropPoolHelper::Roll(*row);
        UseEverything();
        // Repaired, so that the next case has one damaged table and not a growing number of them.
        std::ofstream(file) << good;
    });
}

}
