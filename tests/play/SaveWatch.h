#pragma once

#include <filesystem>
#include <string>

#include "engine/core/Reference.h"

namespace Tolvane {

using namespace Engine;

// Compares every save that is written with what was true at the end of its frame: a player whose game is killed between
// the two would find a thing that he has paid for missing, or paid for nothing.
class SaveWatch : public Referable {
public:
    SaveWatch();
    // After each frame.
    void Look();
    int SavesSeen() const { return savesSeen; }

private:
    std::filesystem::path lastFile;
    std::string lastText;
    int savesSeen = 0;
};

}
