#pragma once

#include <filesystem>
#include <vector>

#include "engine/scene/Asset.h"

namespace Engine {

// A sound or a tune: content/sounds/<path>.ogg. It is read in the background; long ones are read as they play.
// "shot_1" stands for all takes of that sound, "shot_2", "shot_3" and so on: what repeats quickly doesn't tire then.
class AudioClip : public Asset {
public:
    explicit AudioClip(std::vector<std::filesystem::path> takes) : takes(std::move(takes)) {}
    // One of the takes, never the same twice in a row.
    const std::filesystem::path& ChooseTake();

private:
    std::vector<std::filesystem::path> takes;
    std::size_t last = 0;
};

}
