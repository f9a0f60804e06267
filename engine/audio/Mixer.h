#pragma once

#include <cstdint>
#include <filesystem>

namespace Engine {

// A sound that was started. Once it has ended, its channel may belong to another.
struct Voice {
    int channel = -1;
    std::int64_t number = 0;
};

// The sound device. Only this folder's files use it.
class Mixer {
public:
    // Opening the device and reading sounds can take long, so both happen on a thread.
    static void Start();
    static void Stop();
    static bool IsReady();
    static void Prepare(const std::filesystem::path& file);

    // Of long files only one plays at a time.
    static Voice Play(const std::filesystem::path& file, bool loops, float volume);
    static bool IsPlaying(Voice voice);  // also while it is paused
    static void SetVolume(Voice voice, float volume);
    static void Stop(Voice voice);
    static void Pause(Voice voice);
    static void Resume(Voice voice);

    static void PauseAll();   // those that play
    static void ResumeAll();  // those that PauseAll has paused
};

}
