/*
 * Keeps hint records in one list under a single save key. Get returns the stored object by
 * reference, so callers edit it in place, and nothing here asks for a save after a change.
 */
#pragma once

#include <string>
#include <vector>

#include "game/services/SaveController.h"

namespace Tolvane {

// How often the player has seen each hint, and when last.
struct TipsCountSave : ISaveObject {
    static constexpr const char* SaveKey = "tips_count_v1";

    struct Entry {
        std::string TipId;
        int ShowCount = 0;
        float LastShownGameTime = 0;
        BOOST_DESCRIBE_CLASS(Entry, (), (TipId, ShowCount, LastShownGameTime), (), ())
    };
    std::vector<Entry> Entries;

    static TipsCountSave& Get() { return SaveController::GetSaveObject<TipsCountSave>(SaveKey); }
    BOOST_DESCRIBE_CLASS(TipsCountSave, (), (Entries), (), ())
};

}
