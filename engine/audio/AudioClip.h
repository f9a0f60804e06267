#pragma once

#include <filesystem>

#include "engine/scene/Asset.h"

namespace Engine {

// A sound or a tune: content/sounds/<path>.ogg. It is read in the background; long ones are read as they play.
class AudioClip : public Asset {
public:
    explicit AudioClip(std::filesystem::path file) : file(std::move(file)) {}
    const std::filesystem::path& File() const { return file; }

private:
    std::filesystem::path file;
};

}
