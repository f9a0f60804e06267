/*
 * Compares a save found on disk with the state at the end of its frame. When the file's text has
 * changed, Look has the present state saved again beside it and compares both record by record.
 * The last text is kept, so that an unchanged file is passed over.
 */
#include "tests/play/SaveWatch.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/device/BackgroundWriter.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "game/services/GameServices.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"

namespace Tolvane {

namespace {

struct WrittenSave {
    std::vector<SavedDataContainer> saveObjects;
    BOOST_DESCRIBE_CLASS(WrittenSave, (), (saveObjects), (), ())
};

std::map<std::int32_t, std::string> RecordsOf(const std::string& text) {
    std::map<std::int32_t, std::string> records;
    for (const SavedDataContainer& record : Json::Read<WrittenSave>(SaveCrypto::Unprotect(text)).saveObjects)
        records[record.hash] = record.json;
    return records;
}

}

// A scene that was asked for is loaded when its frame has been saved.
SaveWatch::SaveWatch() { Scenes::Unloaded.Add(this, &SaveWatch::Look); }

void SaveWatch::Look() {
    BackgroundWriter::Finish();
    std::filesystem::path file = GameServices::GetSaveStorage()->FileFor("save");
    std::string text = Files::Read(file).value_or("");
    if (text.empty() || (file == lastFile && text == lastText)) return;
    bool isAnotherPlayer = file != lastFile;
    lastFile = file;
    lastText = text;
    // Another path is only a starting point: that file may be older than this frame.
    if (isAnotherPlayer) return;
    ++savesSeen;
    SaveController::PresetsSave("now");
    std::map<std::int32_t, std::string> now = RecordsOf(*Files::Read(file.replace_filename("now")));
    // A record that is missing now reads as empty text, so its loss shows, too.
    for (const auto& [hash, json] : RecordsOf(text)) EXPECT_EQ(json, now[hash]) << "half a step was saved";
}

}
