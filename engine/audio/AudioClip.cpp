/*
 * Finds all takes of a sound when its clip is loaded, has the mixer read them ahead, and picks one
 * for each start.
 */
#include "engine/audio/AudioClip.h"

#include <random>

#include "engine/audio/Mixer.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

// Numbers must have no gap: with shot_1, shot_2 and shot_4 the list ends after shot_2. The file
// itself is in it without a check.
std::vector<std::filesystem::path> FindTakes(const std::filesystem::path& file) {
    std::vector takes{file};
    std::string name = file.stem().string();
    if (!name.ends_with("_1")) return takes;
    name.pop_back();
    for (int number = 2;; ++number) {
        std::filesystem::path next = file.parent_path() / (name + std::to_string(number) + file.extension().string());
        if (std::error_code missing; !std::filesystem::exists(next, missing)) return takes;
        takes.push_back(std::move(next));
    }
}

std::unique_ptr<Asset> ReadClip(const std::filesystem::path& file, std::string_view) {
    std::vector<std::filesystem::path> takes = FindTakes(file);
    for (const std::filesystem::path& take : takes) Mixer::Prepare(take);
    return std::make_unique<AudioClip>(std::move(takes));
}

}

ENGINE_ASSET(AudioClip, "sounds", ".ogg", &ReadClip)

const std::filesystem::path& AudioClip::ChooseTake() {
    // Its own dice: what is heard must not change how a fight goes.
    static std::minstd_rand dice;
    // The step is 1 to size - 1, so it can't come back to the same take: of three, after index 2
    // follows 0 or 1.
    if (takes.size() > 1) last = (last + 1 + dice() % (takes.size() - 1)) % takes.size();
    return takes[last];
}

}
