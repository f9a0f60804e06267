#include "engine/audio/AudioClip.h"

#include "engine/audio/Mixer.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

std::unique_ptr<Asset> ReadClip(const std::filesystem::path& file, std::string_view) {
    Mixer::Prepare(file);
    return std::make_unique<AudioClip>(file);
}

}

ENGINE_ASSET(AudioClip, "sounds", ".ogg", &ReadClip)

}
