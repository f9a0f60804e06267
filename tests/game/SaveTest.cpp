/*
 * Follows saves from a record in memory to the file on disk and back, through logins, lost focus,
 * damaged files and several profiles. The usual path is that Login makes a profile current and
 * loads its save, Coins is changed, something causes a write, and a reload or a Restart with
 * another Login shows what was really stored. Profile, save and storage are global, so the order
 * of calls within a test is part of what it checks.
 */
#include <gmock/gmock.h>

#include "engine/device/BackgroundWriter.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;

namespace {

struct CoinSave : ISaveObject {
    // A fresh record has 5 coins and not 0, so a test that reads 5 knows that nothing was loaded.
    int coins = 5;
    std::int64_t id = 0;
    float rate = 0;
    std::string name;
    // Reflection sees just the members listed here, so a new field has to be added to the list as
    // well.
    BOOST_DESCRIBE_CLASS(CoinSave, (), (coins, id, rate, name), (), ())
};

class SaveTest : public GameTest {
protected:
    // Nobody is logged in afterwards: what was stored shows only after Login.
    void Restart() {
        Application::Stop();
        StartGame();
    }
    void Login() {
        // The profile must be current before the reload, which reads the save of whoever that is.
        PlayerProfileManager::EnsureLocalProfile();
        SaveController::ReloadFromCurrentProfile(true);
    }
    // The tests ask for the record each time instead of keeping the reference, since a reload may
    // put another one in its place.
    static CoinSave& Coins() { return SaveController::GetSaveObject<CoinSave>("coins"); }
    // Needs a current profile, so call it after a login or an attached account.
    std::filesystem::path SaveFile() {
        return PlayerProfileManager::SaveFolderOf(*PlayerProfileManager::Current()) / "save";
    }
};

}

TEST_F(SaveTest, KeysHashAsTheyAlwaysDid) {
    // The expected values are written out, so any change to the hash shows, even one that agrees
    // with itself.
    EXPECT_EQ(HashOf("level"), 1594891052);
    EXPECT_EQ(HashOf("inventory_items"), 1034560067);
    EXPECT_EQ(HashOf(""), 371857150);
}

TEST_F(SaveTest, WhatWasSavedIsThereAfterTheNextLogin) {
    Login();
    Coins().coins = 120;
    Coins().id = std::numeric_limits<std::int64_t>::min();
    // 0.1f has no exact binary form and the name below isn't ASCII, so a round trip that drops
    // digits or bytes would be noticed.
    Coins().rate = 0.1f;
    Coins().name = "小枫";
    SaveController::GetSaveObject<CoinSave>("other").coins = 7;
    SaveController::Save(true, false);
    Restart();
    EXPECT_EQ(Coins().coins, 5);  // nobody has logged in
    Login();
    EXPECT_EQ(Coins().coins, 120);
    EXPECT_EQ(Coins().id, std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(Coins().rate, 0.1f);
    EXPECT_EQ(Coins().name, "小枫");
    // A record nobody asks for stays as it was.
    SaveController::Save(true, false);
    Restart();
    Login();
    EXPECT_EQ(SaveController::GetSaveObject<CoinSave>("other").coins, 7);
}

TEST_F(SaveTest, LosingFocusDuringTheLoginTouchesNobodysSave) {
    Login();
    Coins().coins = 120;
    SaveController::Save(true, false);
    Restart();
    // This makes a record with 5 coins while nobody is current. It must not replace the 120 in the
    // file when the focus is lost between finding the profile and loading its save.
    Coins();
    SaveController::Save(true, true);  // asked for before somebody becomes current, written after
    PlayerProfileManager::EnsureLocalProfile();
    Application::ChangeFocus(false);
    RunFrames(1);
    SaveController::ReloadFromCurrentProfile(true);
    EXPECT_EQ(Coins().coins, 120);
    EXPECT_FALSE(Files::Exists(FileJsonSaveStorage::PreloginFolder()));
}

TEST_F(SaveTest, LookingAwayAndLeavingWriteTheSave) {
    Login();
    int coins = 0;
    // Each lambda has a type of its own. The plus turns both into plain function pointers, so that
    // they fit into one list.
    for (void (*lookAway)() : {+[] { Application::ChangeFocus(false); }, +[] { Application::ChangePause(true); }}) {
        // A new number each round, so the second way of looking away can't pass on what the first
        // one wrote.
        Coins().coins = ++coins;
        lookAway();
        SaveController::ReloadFromCurrentProfile(false);
        EXPECT_EQ(Coins().coins, coins);
    }
    // No save is asked for here: stopping the game has to write the 99 by itself.
    Coins().coins = 99;
    Restart();
    Login();
    EXPECT_EQ(Coins().coins, 99);
    Coins().coins = 100;
    // The mark writes nothing yet. Login has to write the 100 before it reads, or the 99 from the
    // file would come back.
    SaveController::MarkAsSaveIsRequired();
    Login();
    EXPECT_EQ(Coins().coins, 100) << "so does another login";
}

TEST_F(SaveTest, SavesOfOneFrameAreWrittenOnceAndTheNewestStays) {
    Login();
    for (int coins = 0; coins < 50; ++coins) {
        Coins().coins = coins;
        SaveController::Save(true, true);
    }
    RunFrames(1);
    Coins().coins = 99;
    SaveController::Save(true, true);
    RunFrames(1);
    // Writing goes on in the background, so the reload has to wait for it or it might read an
    // older state.
    BackgroundWriter::Finish();
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Coins().coins, 99);
}

TEST_F(SaveTest, ASaveBegunBeforeTheFirstLoginFollowsTheNewPlayer) {
    Coins().coins = 33;
    SaveController::Save(true, false);
    // The 33 coins were saved while nobody was current. The new player takes them over, and the
    // folder they waited in has to be gone afterwards.
    PlayerProfileManager::AttachSdkAccount("account", "tourist");
    SaveController::ReloadFromCurrentProfile(true);
    EXPECT_EQ(Coins().coins, 33);
    EXPECT_TRUE(Files::Exists(SaveFile()));
    EXPECT_FALSE(Files::Exists(FileJsonSaveStorage::PreloginFolder()));
}

TEST_F(SaveTest, UnreadableSavesAreSetAsideWhole) {
    Login();
    Coins().coins = 120;
    SaveController::Save(true, false);
    std::string good = *Files::Read(SaveFile());
    std::string changed = good;
    // Whatever stood there, the character becomes a different one, so the text is sure to be
    // changed.
    changed[60] = changed[60] == 'A' ? 'B' : 'A';
    // One changed character, two cut-off texts, unfinished plain JSON, bytes that are no text, and
    // a prefix followed by nonsense. The length 4 is given because the string would otherwise end
    // at its first zero byte.
    for (const std::string& broken : {changed, good.substr(0, 40), good.substr(0, 9), std::string("{\"saveObjects\":["),
                                      std::string("\xFF\xFE\0\0", 4), std::string("KRVSAVE2:%%%%")}) {
        LogCapture log;
        Files::Write(SaveFile(), broken);
        SaveController::ReloadFromCurrentProfile(false);
        EXPECT_EQ(Coins().coins, 5) << broken;
        // Saving over the fresh record must not cost the player the unreadable file: it has to lie
        // beside the new one, byte for byte.
        SaveController::Save(true, false);
        EXPECT_TRUE(log.Contains("can't be read")) << broken;
        int kept = 0;
        for (const auto& entry : std::filesystem::directory_iterator(SaveFile().parent_path()))
            if (entry.path() != SaveFile()) {
                EXPECT_EQ(*Files::Read(entry.path()), broken);
                // Removed so that the next round finds its own file alone and the count is 1
                // again.
                std::filesystem::remove(entry.path());
                ++kept;
            }
        EXPECT_EQ(kept, 1) << broken;
    }
}

TEST_F(SaveTest, TheSaveBeforeIsReadWhenTheNewestOneIsTorn) {
    LogCapture log;
    Login();
    // Two saves make a newest one with 120 replaced by 130 and one before it, which still holds
    // 120.
    for (int coins : {120, 130}) {
        Coins().coins = coins;
        SaveController::Save(true, false);
    }
    EXPECT_EQ(SaveController::TakeNotice(), "");
    Files::Write(SaveFile(), "torn");
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Coins().coins, 120);
    // Taking the notice also clears it, so the second call finds nothing.
    EXPECT_EQ(SaveController::TakeNotice(), "text_save_older");
    EXPECT_EQ(SaveController::TakeNotice(), "") << "told once";
    // Lost between the two names: the older one is all there is.
    SaveController::Save(true, false);
    // After two saves with 120 the older file holds it too, and the newest can be removed.
    SaveController::Save(true, false);
    std::filesystem::remove(SaveFile());
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Coins().coins, 120);
}

TEST_F(SaveTest, APlayerIsToldOnceThatNothingCanBeSaved) {
    LogCapture log;
    Login();
    // The name is extended without a separator, to "save.tmp". A folder with something in it under
    // that name stops the writing, and it can't simply be replaced by a file.
    std::filesystem::path inTheWay = SaveFile() += ".tmp";
    std::filesystem::create_directories(inTheWay / "full");
    Coins().coins = 120;
    for (int attempt = 0; attempt < 3; ++attempt) SaveController::Save(true, false);
    EXPECT_EQ(SaveController::TakeNotice(), "text_save_impossible");
    EXPECT_EQ(SaveController::TakeNotice(), "");
    std::filesystem::remove_all(inTheWay);
    // The way is free again, so the 120 coins that failed three times must reach the disk by the
    // restart.
    SaveController::Save();
    Restart();
    Login();
    EXPECT_EQ(Coins().coins, 120) << "what couldn't be written was tried again";
}

TEST_F(SaveTest, ProfilesSurviveADamagedIndex) {
    // The first index begins with a byte order mark and lists three players, of whom only P_1
    // counts: "../x" would lead out of the folder and an empty id names nobody. The second has no
    // list, the third is no JSON.
    struct {
        const char* index;
        std::size_t profiles;
    } cases[] = {
        {"\xEF\xBB\xBF{\"Version\":1,\"Profiles\":[{\"PlayerId\":\"P_1\"},{\"PlayerId\":\"../"
         "x\"},{\"PlayerId\":\"\"}]}",
         1},
        {"{\"Version\":1}", 0},
        {"no index", 0},
    };
    for (const auto& [index, profiles] : cases) {
        LogCapture log;
        Files::Write(Device::DataFolder() / "player_profiles.json", index);
        PlayerProfileManager::Init();
        EXPECT_EQ(PlayerProfileManager::AllProfiles().size(), profiles) << index;
        EXPECT_FALSE(PlayerProfileManager::HasCurrent());
    }
    bool wasKept = false;
    for (const auto& entry : std::filesystem::directory_iterator(Device::DataFolder()))
        wasKept |= entry.path().string().find(".corrupt.") != std::string::npos;
    EXPECT_TRUE(wasKept);
}

TEST_F(SaveTest, APlayerIsFoundWithoutTheIndex) {
    Login();
    Coins().coins = 120;
    SaveController::Save(true, false);
    // The index goes after the save was written, so Login has to find the player by what else is
    // on the disk.
    Files::Delete(Device::DataFolder() / "player_profiles.json");
    Restart();
    Login();
    EXPECT_EQ(Coins().coins, 120);
}

TEST_F(SaveTest, AccountsFindTheirPlayers) {
    auto first = PlayerProfileManager::EnsureLocalProfile();
    EXPECT_TRUE(first.isNew);
    EXPECT_FALSE(PlayerProfileManager::HasSdkLogin());
    PlayerProfileManager::BindCurrentSdkAccount("one", "tourist");
    EXPECT_TRUE(PlayerProfileManager::HasSdkLogin());
    // The second account gets a player of his own, who is current now. That one was created can be
    // asked once, and the second answer is false.
    auto second = PlayerProfileManager::AttachSdkAccount("two", "tourist");
    EXPECT_TRUE(second.isNew);
    EXPECT_TRUE(PlayerProfileManager::ConsumeLastAttachCreatedNewProfile());
    EXPECT_FALSE(PlayerProfileManager::ConsumeLastAttachCreatedNewProfile());
    // An account that belongs to somebody leads to him.
    EXPECT_EQ(PlayerProfileManager::BindCurrentSdkAccount("one", "tourist").profile.PlayerId, first.profile.PlayerId);
    // The binding above made the first player current again, and deleting him is refused with an
    // exception. After the next Init he is still the one who is found.
    EXPECT_THROW(PlayerProfileManager::DeleteProfile(first.profile.PlayerId, true), std::logic_error);
    PlayerProfileManager::Init();
    EXPECT_EQ(PlayerProfileManager::EnsureLocalProfile().profile.PlayerId, first.profile.PlayerId);
}

TEST_F(SaveTest, ToolsChangeTheStoredSaveApartFromThePlayedOne) {
    Login();
    Coins().coins = 120;
    SaveController::Save(true, false);
    EXPECT_TRUE(SaveCrypto::IsEncrypted(*Files::Read(SaveFile())));
    // This is a copy, so the change to 7 reaches the file through SaveCustom, and the game in
    // memory keeps its 120.
    GlobalSave stored = SaveController::GetGlobalSave();
    stored.GetSaveObject<CoinSave>("coins").coins = 7;
    SaveController::SaveCustom(stored);
    EXPECT_EQ(Coins().coins, 120);
    // The played save asks to be written while it still holds 120. The 7 in the file must outlast
    // that until the reload brings it into play.
    SaveController::MarkAsSaveIsRequired();
    Application::ChangeFocus(false);
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Coins().coins, 7);
    // A slash in the name becomes an underscore, so the preset is a file beside the save and not
    // in a folder below it.
    SaveController::PresetsSave("before/boss");
    EXPECT_TRUE(Files::Exists(SaveFile().parent_path() / "before_boss"));

    // A write that is still wanted must not bring the deleted file back.
    SaveController::MarkAsSaveIsRequired();
    SaveController::DeleteSaveFile();
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Coins().coins, CoinSave().coins) << "what was deleted stays so";
}

TEST_F(SaveTest, WhereNothingIsKeptEveryStartIsTheFirst) {
    // The storage is exchanged before the login, so neither loading nor saving touches the usual
    // one.
    GameServices::SetSaveStorage(std::make_shared<WebGLSaveStorage>());
    Login();
    Coins().coins = 120;
    SaveController::Save(true, false);
    SaveController::ReloadFromCurrentProfile(false);
    EXPECT_EQ(Coins().coins, 5);
}

}
