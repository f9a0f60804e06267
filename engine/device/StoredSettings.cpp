/*
 * Keeps all settings as texts in one map, which is read from a JSON file and written back as a
 * whole. Setters only change the map and raise isChanged; WriteChanges passes a copy to the
 * background writer when that flag is up. The report of a failed write raises the flag again, so
 * the next WriteChanges retries. Map and flags have no lock and belong to the main thread, where
 * the reports arrive too.
 */
#include "engine/device/StoredSettings.h"

#include <fmt/format.h>

#include <map>
#include <utility>

#include "engine/core/Fields.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace Engine {

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

Values values;
bool isChanged = false;
bool isFailing = false;  // the last attempt to write

std::filesystem::path File() { return Device::DataFolder() / "settings.json"; }

// A missing key and a text that can't be parsed as T both give the caller's default.
template <class T>
T Parsed(std::string_view key, T otherwise) {
    auto found = values.find(key);
    T value;
    return found != values.end() && ParseText(found->second, value) ? value : otherwise;
}

void Change(std::string_view key, std::string value) {
    auto [entry, isNew] = values.try_emplace(std::string(key));
    // Setting 5 twice stores "5" once and asks for no second write. A new key counts as a change
    // even when its text is empty.
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    isChanged = true;
}

// Moves the file away so that the next write doesn't replace it. It is called while another error
// is being handled, so its own failure becomes part of the message.
std::string KeepUnreadable() {
    try {
        return "the file is kept as " + Files::SetAside(File(), "unreadable").string();
    } catch (const FileError& error) {
        return error.what();
    }
}

}

int StoredSettings::Integer(std::string_view key, int otherwise) { return Parsed(key, otherwise); }
float StoredSettings::Float(std::string_view key, float otherwise) { return Parsed(key, otherwise); }
std::string StoredSettings::Text(std::string_view key, std::string_view otherwise) {
    return Parsed(key, std::string(otherwise));
}
bool StoredSettings::Has(std::string_view key) { return values.contains(key); }

void StoredSettings::Set(std::string_view key, int value) { Change(key, fmt::to_string(value)); }
void StoredSettings::Set(std::string_view key, float value) { Change(key, fmt::to_string(value)); }
void StoredSettings::Set(std::string_view key, std::string_view value) { Change(key, std::string(value)); }

void StoredSettings::Delete(std::string_view key) {
    auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    isChanged = true;
}

void StoredSettings::WriteNow() {
    // Lowered before the job is handed over: a change made while the file is being written raises
    // it again and isn't lost.
    isChanged = false;
    BackgroundWriter::Write(
        File(), [copy = values] { return Json::WriteIndented(copy); },
        [](const std::string& error) {
            // Only the first failure in a row is logged: three failed attempts give one warning,
            // and after a success the next failure is told again.
            bool wasFailing = std::exchange(isFailing, !error.empty());
            isChanged = isChanged || isFailing;
            if (isFailing && !wasFailing) Log::Warning("[StoredSettings] not written, will be tried again: {}", error);
        });
}

void StoredSettings::WriteChanges() {
    if (isChanged) WriteNow();
}

void StoredSettings::Read() {
    values.clear();
    isChanged = false;
    try {
        // The map is assigned only after the whole text was understood, so a broken file leaves it
        // empty rather than half filled. A missing file is no error.
        if (std::optional<std::string> text = Files::Read(File())) values = Json::Read<Values>(*text);
    } catch (const std::exception& error) {
        Log::Warning("[StoredSettings] starting with the defaults: {}; {}", error.what(), KeepUnreadable());
    }
}

}
