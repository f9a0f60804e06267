/*
 * Holds the save being played together with the file it belongs to, and decides when it goes to
 * disk. Save marks it as due, and a component that outlives scenes writes it at the end of the
 * frame, so several requests in one frame cost one write. Losing focus, pausing and quitting write
 * at once and wait. The file is fixed on loading: after a change of player, progress still goes to
 * the former player's file until ReloadFromCurrentProfile is called.
 */
#include "game/services/SaveController.h"

#include <algorithm>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/ComponentType.h"
#include "game/services/GameServices.h"
#include "game/services/Lasting.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveCrypto.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr std::string_view SaveFileName = "save";

// Replaced as a whole when another save is loaded or begun, so that no flag of the former one
// carries over.
struct LiveSave {
    std::unique_ptr<GlobalSave> root;
    std::filesystem::path file;                     // where it came from and the only place it goes
    std::vector<std::filesystem::path> unreadable;  // and still in their places
    std::string notice;                             // about reading it
    bool isRequired = false;
    bool isDue = false;                // at the end of this frame
    bool isAwaited = false;            // which then waits for the disk
    bool isReplaced = false;           // another save lies in its file and waits to be loaded
    std::optional<double> clock = {};  // in place of the real one
};
LiveSave live;

// Outlives a login: before it, nobody is there to be told.
struct WriteTrouble {
    bool isThere = false;  // from the first save that fails until one is written
    bool isUntold = false;
};
WriteTrouble writeTrouble;

// The time set by UpdateTime holds until the next load, which resets it.
double Now() { return live.clock.value_or(Time::PreciseUnscaledNow()); }

std::filesystem::path CurrentFile() {
    auto storage = GameServices::GetSaveStorage();
    if (!storage) {
        storage = std::make_shared<FileJsonSaveStorage>();
        GameServices::SetSaveStorage(storage);
    }
    return storage->FileFor(SaveFileName);
}

std::filesystem::path OlderThan(std::filesystem::path file) { return file += ".older"; }

// Marks the save as required, so that the next Save or automatic save tries again. Of a row of
// failures just the first is logged and told to the player.
void OnNotWritten(const std::string& reason) {
    live.isRequired = true;
    if (writeTrouble.isThere) return;
    writeTrouble = {.isThere = true, .isUntold = true};
    Log::Error("[SaveController] not saved, will be tried again: {}", reason);
}

// Keeps files that we can't read out of the way of the next write. Throws when one can't be moved.
void SetUnreadableAside() {
    // An entry leaves the list after its file has been moved. If moving throws, the rest is still
    // listed for the next Write.
    for (; !live.unreadable.empty(); live.unreadable.pop_back())
        if (Files::Exists(live.unreadable.back()))
            Log::Warning("[SaveController] the unreadable save is kept as {}",
                         Files::SetAside(live.unreadable.back(), "unreadable").string());
}

// Empty when there is no file. Throws when there is one that can't be read.
std::unique_ptr<GlobalSave> ReadSave(const std::filesystem::path& file) {
    std::optional<std::string> data = Files::Read(file);
    if (!data) return nullptr;
    std::string json = SaveCrypto::Unprotect(*data);
    return std::make_unique<GlobalSave>(json, Time::PreciseUnscaledNow());
}

// The newest one that can be read. Empty when there is none.
std::unique_ptr<GlobalSave> ReadNewest(const std::filesystem::path& file) {
    // An empty path means that the storage has no file. Nothing is read then, and the writing
    // methods skip it too.
    if (file.empty()) return nullptr;
    for (const std::filesystem::path& each : {file, OlderThan(file)}) {
        try {
            if (std::unique_ptr<GlobalSave> save = ReadSave(each)) return save;
        } catch (const std::exception& error) {
            Log::Warning("[SaveController] {} can't be read: {}", each.string(), error.what());
            live.unreadable.push_back(each);
        }
    }
    return nullptr;
}

// Waits first, so that an earlier write still under way can't land on top of this one. Errors go
// to the caller.
void WriteAtOnce(GlobalSave& save, const std::filesystem::path& file) {
    BackgroundWriter::Finish();
    if (!file.empty()) Files::Write(file, SaveCrypto::Protect(save.Snapshot(Now())()));
}

}

// Hears when the player looks away, and writes what is due at the end of a frame.
class AppCallbackReceiver : public Component {
public:
    static AppCallbackReceiver& Instance() {
        static Lasting<AppCallbackReceiver> instance("[SAVE CALLBACK RECEIVER]");
        return instance.Get();
    }

    void OnFocusChanged(bool hasFocus) override {
        if (!hasFocus) SaveController::WriteAndWait();
    }
    void OnPauseChanged(bool isPaused) override {
        if (isPaused) SaveController::WriteAndWait();
    }
    void OnQuit() override { SaveController::WriteAndWait(); }

    void WriteThisFrame() {
        // One routine serves all requests of a frame.
        if (!pendingWrite) pendingWrite = StartRoutine(WriteAtEnd());
    }
    void SaveEvery(float seconds) {
        autoSave.Stop();
        autoSave = StartRoutine(SaveRepeatedly(seconds));
    }

private:
    Routine WriteAtEnd() {
        co_await EndOfFrame();
        // Emptied before writing, so that a Save made from there can start a routine of its own.
        pendingWrite = {};
        SaveController::WriteWhatIsDue();
    }
    Routine SaveRepeatedly(float seconds) {
        while (true) {
            co_await Seconds(seconds);
            // Not forced: it writes nothing unless a change was marked, and doesn't wait for the
            // disk.
            SaveController::Save(false, true);
        }
    }

    RoutineHandle pendingWrite, autoSave;
    BOOST_DESCRIBE_CLASS(AppCallbackReceiver, (Component), (), (), ())
};
ENGINE_COMPONENT(AppCallbackReceiver)

std::filesystem::path FileJsonSaveStorage::PreloginFolder() {
    return Device::DataFolder() / "players" / "__prelogin__";
}

// The explicit prefix wins, then the current player, then the folder for play before a login. A
// slash in the key would add a folder, so "a/b" becomes "a_b"; an empty key means the main save.
std::filesystem::path FileJsonSaveStorage::FileFor(std::string_view key) {
    const PlayerProfile* current = PlayerProfileManager::Current();
    std::filesystem::path folder = !explicitPrefix.empty() ? Device::DataFolder() / "players" / explicitPrefix
                                   : current               ? PlayerProfileManager::SaveFolderOf(*current)
                                                           : PreloginFolder();
    std::string name(key.empty() ? SaveFileName : key);
    std::ranges::replace(name, '/', '_');
    return folder / name;
}

void SaveController::Init(float autoSaveDelay, bool clearSave) {
    live = {};
    writeTrouble = {};
    if (clearSave) {
        // Nothing on disk is deleted here. The old file stays until the first write.
        live.root = std::make_unique<GlobalSave>();
        live.file = CurrentFile();
        OnSaveLoaded.Raise();
    } else Load();
    // Needed even without automatic saves, because this component hears of lost focus, pause and
    // quit.
    AppCallbackReceiver& receiver = AppCallbackReceiver::Instance();
    if (autoSaveDelay > 0) receiver.SaveEvery(autoSaveDelay);
}

// Needs a loaded save. The reference dies when another save is loaded or begun.
GlobalSave& SaveController::Root() { return *live.root; }
void SaveController::MarkAsSaveIsRequired() { live.isRequired = true; }
bool SaveController::IsSaveLoaded() { return live.root != nullptr; }

std::int64_t SaveController::LastExitTime() { return live.root ? live.root->LastExitTime() : 0; }
float SaveController::GameTime() { return live.root ? static_cast<float>(live.root->GameTime(Now())) : 0; }

void SaveController::EnsureLoaded() {
    if (!live.root) Load();
}

void SaveController::Load() {
    // What is on its way to the disk may be the very file that is read now.
    BackgroundWriter::Finish();
    // Drops changes that weren't written; whoever wants to keep them writes first.
    live = {};
    live.file = CurrentFile();
    live.root = ReadNewest(live.file);
    if (!live.unreadable.empty()) {
        // With a broken save and a good older copy the player is told of the older one; with no
        // readable copy, of the loss, and a new save begins. A save that is merely missing gives
        // no notice.
        live.notice = live.root ? "text_save_older" : "text_save_unreadable";
        try {
            SetUnreadableAside();
        } catch (const FileError& error) {
            OnNotWritten(error.what());
        }
    }
    if (!live.root) live.root = std::make_unique<GlobalSave>();
    OnSaveLoaded.Raise();
}

void SaveController::Save(bool forceSave, bool useThreads) {
    if (!live.root || (!forceSave && !live.isRequired)) return;
    // A forced save is marked too, so that ReloadFromCurrentProfile still writes it when it comes
    // before the end of the frame.
    live.isRequired = true;
    // Outside a frame there is no end of frame to wait for.
    if (!useThreads && !Application::IsInFrame()) return WriteAndWait();
    live.isDue = true;
    // Adds up over the frame: a later request that needn't wait doesn't cancel an earlier one that
    // must.
    live.isAwaited |= !useThreads;
    AppCallbackReceiver::Instance().WriteThisFrame();
}

void SaveController::WriteWhatIsDue() {
    // WriteAndWait may have written it in the meantime, or another save may have been loaded.
    if (!live.isDue) return;
    if (live.isAwaited) WriteAndWait();
    else Write();
}

void SaveController::WriteAndWait() {
    if (!live.root) return;
    Write();
    BackgroundWriter::Finish();
}

void SaveController::Write() {
    live.isDue = live.isAwaited = false;
    try {
        SetUnreadableAside();
    } catch (const FileError& error) {
        // Writing now would overwrite the file that couldn't be moved, so the save stays required
        // instead.
        return OnNotWritten(error.what());
    }
    // Cleared before the write and set again by OnNotWritten if it fails. A change marked after
    // this line therefore isn't lost.
    live.isRequired = false;
    // SaveCustom has put another save into this file, and the played one must not overwrite it.
    if (live.file.empty() || live.isReplaced) return;
    // The moment of the save is fixed here. Making the text and protecting it is left to the
    // writer, whose lambda holds what it needs and doesn't touch live.
    auto makeText = live.root->Snapshot(Now());
    BackgroundWriter::WriteKeepingOld(
        live.file, [makeText] { return SaveCrypto::Protect(makeText()); }, OlderThan(live.file),
        [](const std::string& error) {
            if (error.empty()) writeTrouble = {};
            else OnNotWritten(error);
        });
}

// Hands out each notice once, the one about reading first; a second call can then bring the one
// about writing.
std::string SaveController::TakeNotice() {
    if (!live.notice.empty()) return std::exchange(live.notice, {});
    return std::exchange(writeTrouble.isUntold, false) ? "text_save_impossible" : "";
}

void SaveController::ReloadFromCurrentProfile(bool wipePreloginSandbox) {
    // The mark is used up just when the sandbox is to be wiped; otherwise it stays for a later
    // call.
    bool isNewPlayer = wipePreloginSandbox && PlayerProfileManager::ConsumeLastAttachCreatedNewProfile();
    // Must come before Load: live.file still names the former player's file, where this progress
    // belongs.
    if (live.isRequired) WriteAndWait();
    BackgroundWriter::Finish();
    std::unique_ptr<GlobalSave> begun;
    if (isNewPlayer) {
        try {
            begun = ReadSave(FileJsonSaveStorage::PreloginFolder() / SaveFileName);
        } catch (const std::exception& error) {
            Log::Warning("[SaveController] Read __prelogin__/save failed: {}", error.what());
            // A sandbox that can't be read is kept rather than deleted.
            wipePreloginSandbox = false;
        }
    }
    Load();
    if (begun) {
        // Load has already set live.file to the new player's file, so the save begun before the
        // login is written there. The event follows a second time because the root is another
        // object now.
        live.root = std::move(begun);
        OnSaveLoaded.Raise();
        // Write clears isRequired and a failure sets it again, so after the wait the flag tells
        // whether the save has arrived.
        WriteAndWait();
        Log::Info("[SaveController] Promoted __prelogin__ save into new player profile and forced Save().");
        // Only what has safely arrived at its new place may go at the old one.
        if (live.isRequired) return;
    }
    // For a player who was known already, the sandbox goes without being taken over.
    if (!wipePreloginSandbox) return;
    try {
        Files::Delete(FileJsonSaveStorage::PreloginFolder());
    } catch (const FileError& error) {
        Log::Warning("[SaveController] Wipe __prelogin__ failed: {}", error.what());
    }
}

void SaveController::ClearSaveAndResetToFirstLevel() {
    // Clears the save that is being played, even if another player has become current since it was
    // loaded.
    std::filesystem::path file = live.root ? live.file : CurrentFile();
    live = {};
    live.root = std::make_unique<GlobalSave>();
    live.file = file;
    OnSaveLoaded.Raise();
    WriteAndWait();
    Log::Info("[SaveController] 已清档，下次进入游戏从第一关开始。");
}

// ---- for tools ----

GlobalSave SaveController::GetGlobalSave() {
    // Reads what is on disk, so changes not yet written don't show. Without a readable file the
    // result is a new save.
    BackgroundWriter::Finish();
    try {
        if (std::unique_ptr<GlobalSave> stored = ReadSave(CurrentFile())) return std::move(*stored);
    } catch (const std::exception& error) {
        Log::Warning("[SaveController] the stored save can't be read: {}", error.what());
    }
    return {};
}

void SaveController::SaveCustom(GlobalSave& customSave) {
    std::filesystem::path file = CurrentFile();
    WriteAtOnce(customSave, file);
    // From here on the played save isn't written any more, until a load or a reset replaces live.
    live.isReplaced |= file == live.file;
}

void SaveController::PresetsSave(std::string_view fileName) {
    // However the root came about, CurrentFile ran before it and set a storage, which the next
    // line needs.
    EnsureLoaded();
    WriteAtOnce(*live.root, GameServices::GetSaveStorage()->FileFor(fileName));
}

void SaveController::DeleteSaveFile() {
    BackgroundWriter::Finish();
    std::filesystem::path file = CurrentFile();
    if (file.empty()) return;
    // The older copy goes first. The other way round, a failure in between would leave it to be
    // loaded as the newest.
    Files::Delete(OlderThan(file));
    Files::Delete(file);
    if (file == live.file)
        live.isRequired = live.isDue = live.isReplaced = false;  // else the played one would bring it back
}

void SaveController::UpdateTime(double seconds) { live.clock = seconds; }

}
