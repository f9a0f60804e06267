#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Json.h"

namespace Tolvane {

using namespace Engine;

// What a feature keeps in the save file. Derived records describe their members; only those are stored.
class ISaveObject {
public:
    virtual ~ISaveObject() = default;
    // Moves live state into the stored members. Called before every write.
    virtual void Flush() {}
};

// The number under which a text is stored and looked up. Part of the save format: it must never change.
std::int32_t HashOf(std::string_view text);

// One record in the file: the hash of its key, and its own JSON as a text.
struct SavedDataContainer {
    std::int32_t hash = 0;
    std::string json;
    BOOST_DESCRIBE_CLASS(SavedDataContainer, (), (hash, json), (), ())
};

// Everything one player has saved. Records are read when somebody first asks for them; those that nobody asked for in
// this run keep their text as it was.
class GlobalSave {
public:
    GlobalSave() = default;
    // Throws JsonError for a text that is none of ours.
    explicit GlobalSave(std::string_view json, double now);

    template <class T>
    T& GetSaveObject(std::string_view key) {
        Record& record = FindOrAdd(HashOf(key));
        if (!record.object) {
            auto object = std::make_shared<T>();
            ReadRecord(key, record.json, [&] { Json::ReadInto(*object, record.json); });
            record.object = object;
            record.copy = [live = object.get()]() -> std::function<std::string()> {
                return [copy = std::make_shared<T>(*live)] { return Json::Write(*copy); };
            };
        }
        return static_cast<T&>(*record.object);
    }

    // Copies everything that has changed hands in this run. The result makes the file's text, on any thread.
    std::function<std::string()> Snapshot(double now);
    double GameTime(double now) const { return gameTime + (now - lastFlush); }
    // When it was last written before this run, in Unix seconds; 0: never.
    std::int64_t LastExitTime() const { return lastExitTime; }

private:
    struct Record {
        std::int32_t hash;
        std::string json;
        std::shared_ptr<ISaveObject> object;
        std::function<std::function<std::string()>()> copy;
    };
    Record& FindOrAdd(std::int32_t hash);
    void ReadRecord(std::string_view key, const std::string& json, const std::function<void()>& read);

    std::deque<Record> records;  // so that they stay where they are
    double gameTime = 0;
    double lastFlush = 0;
    std::int64_t lastExitTime = 0;
};

}
