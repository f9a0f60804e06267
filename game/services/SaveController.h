#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/services/SaveRecords.h"

namespace Tolvane {

using namespace Engine;

// Where save files lie.
class ISaveStorage {
public:
    virtual ~ISaveStorage() = default;
    // The file that belongs to whoever plays at this moment.
    virtual std::filesystem::path FileFor(std::string_view key) = 0;
};

// One folder a player below the data folder. Before anybody has logged in it is "__prelogin__".
class FileJsonSaveStorage : public ISaveStorage {
public:
    // With a prefix all players share the folder of that name.
    explicit FileJsonSaveStorage(std::string prefix = "") : explicitPrefix(std::move(prefix)) {}
    std::filesystem::path FileFor(std::string_view key) override;
    static std::filesystem::path PreloginFolder();

private:
    std::string explicitPrefix;
};

// For places that keep no files, such as a browser: every start is the first one.
class WebGLSaveStorage : public ISaveStorage {
public:
    std::filesystem::path FileFor(std::string_view) override { return {}; }
};

// Everything a player keeps. Features ask for their record by key at each use, since a login replaces all of them,
// change it in place and say that a save is needed.
//
// A save file is only ever written by the root that was loaded from it. One writer, newest state last. The save before
// stays beside it and is read when the newest one can't be; what can't be read is set aside and never written over.
class SaveController {
public:
    // Loads the save and begins to write it: every so many seconds, and whenever the player looks away or leaves.
    static void Init(float autoSaveDelay, bool clearSave);

    template <class T>
    static T& GetSaveObject(std::string_view key) {
        EnsureLoaded();
        return Root().GetSaveObject<T>(key);
    }
    static void MarkAsSaveIsRequired();
    // Without force only when something has changed. What belongs together is done within a frame and reaches the disk
    // together: the state at the end of this frame is written. With threads the game goes on meanwhile; without, the
    // frame ends when it is safely on the disk. Between two frames it is written at once.
    static void Save(bool forceSave = false, bool useThreads = true);

    // What the player should know about his save: the id of a text that he hasn't been shown yet, or nothing.
    static std::string TakeNotice();

    static bool IsSaveLoaded();
    static float GameTime();
    static std::int64_t LastExitTime();
    static void EnsureLoaded();

    // After somebody has become current: his save in place of the present one. A save begun before the login becomes
    // the save of a player who is new.
    static void ReloadFromCurrentProfile(bool wipePreloginSandbox);
    static void ClearSaveAndResetToFirstLevel();

    // For tools. What can't be written throws a FileError.
    static GlobalSave GetGlobalSave();  // as it was last written, apart from the one that is played
    // In place of the written one. ReloadFromCurrentProfile makes it the one that is played; until then the present one
    // is no longer written.
    static void SaveCustom(GlobalSave& customSave);
    static void PresetsSave(std::string_view fileName);  // a copy of the present state, beside the save
    static void DeleteSaveFile();
    // Counts the time of play by another clock, in seconds that grow.
    static void UpdateTime(double seconds);

    // All records have been replaced.
    static inline Event<> OnSaveLoaded;

private:
    friend class AppCallbackReceiver;
    static GlobalSave& Root();
    static void Load();
    static void Write();
    static void WriteAndWait();
    static void WriteWhatIsDue();
};

}
