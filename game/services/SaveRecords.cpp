/*
 * Reads a save file into records that hold only text at first, and makes one text of them again.
 * FindOrAdd gives GetSaveObject its record and ReadRecord guards the first reading of it. Snapshot
 * splits the writing: it flushes and copies the live objects during the call, and the function it
 * returns builds the JSON later.
 */
#include "game/services/SaveRecords.h"

#include <algorithm>
#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace Tolvane {

using namespace Engine;

namespace {

struct SaveFile {
    // Optional so that a missing list, which means no save, differs from an empty one, which is
    // valid.
    std::optional<std::vector<SavedDataContainer>> saveObjects;
    float gameTime = 0;
    std::int64_t lastExitTime = 0;
    BOOST_DESCRIBE_CLASS(SaveFile, (), (saveObjects, gameTime, lastExitTime), (), ())
};

}

// Characters at even and odd places go into two sums that wrap at 32 bits. An empty text gives
// 371857150, "a" gives 372029373.
std::int32_t HashOf(std::string_view text) {
    std::uint32_t even = 5381, odd = 5381;
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::uint32_t& sum = i % 2 == 0 ? even : odd;
        // Unsigned, so that bytes above 127 count the same whether or not char is signed.
        sum = sum * 33 ^ static_cast<unsigned char>(text[i]);
    }
    return static_cast<std::int32_t>(even + odd * 1566083941u);
}

GlobalSave::GlobalSave(std::string_view json, double now) : lastFlush(now) {
    SaveFile file = Json::Read<SaveFile>(json);
    if (!file.saveObjects) throw JsonError("the text is no save");
    gameTime = file.gameTime;
    lastExitTime = file.lastExitTime;
    for (SavedDataContainer& saved : *file.saveObjects) records.push_back({saved.hash, std::move(saved.json), {}, {}});
}

GlobalSave::Record& GlobalSave::FindOrAdd(std::int32_t hash) {
    auto found = std::ranges::find(records, hash, &Record::hash);
    // Adding at the end of a deque leaves references to its other elements valid; GetSaveObject
    // holds one while ReadRecord may add another.
    return found != records.end() ? *found : records.emplace_back(Record{hash, {}, {}, {}});
}

void GlobalSave::ReadRecord(std::string_view key, const std::string& json, const std::function<void()>& read) {
    try {
        read();
    } catch (const JsonError& error) {
        Log::Error("[SaveController] the record \"{}\" is unreadable and starts anew: {}", key, error.what());
        // The old text moves under a key of its own, since the next write replaces the record
        // itself with the new object.
        FindOrAdd(HashOf(std::string(key) + ".unreadable")).json = json;
    }
}

std::function<std::string()> GlobalSave::Snapshot(double now) {
    // Only the time since the last flush is added: with lastFlush 100, a call at 130 adds 30 and
    // the next at 150 adds 20. The constructor's now must come from the same clock.
    gameTime += now - lastFlush;
    lastFlush = now;
    struct Part {
        std::int32_t hash;
        std::string json;
        std::function<std::string()> write;
    };
    std::vector<Part> parts;
    for (Record& record : records) {
        // Before the copy, or the copy would lack the live state that Flush moves into the stored
        // members.
        if (record.object) record.object->Flush();
        if (record.copy) parts.push_back({record.hash, {}, record.copy()});
        else parts.push_back({record.hash, record.json, {}});
    }
    // Holds copies and not this, so the records may change while it runs.
    return [parts = std::move(parts), time = static_cast<float>(gameTime), exit = Clock::UnixSeconds()] {
        SaveFile file;
        file.gameTime = time;
        file.lastExitTime = exit;
        file.saveObjects.emplace();
        for (const Part& part : parts) file.saveObjects->push_back({part.hash, part.write ? part.write() : part.json});
        return Json::Write(file);
    };
}

}
