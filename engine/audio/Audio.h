#pragma once

#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace Engine {

// The sound of the whole game. Without a device everything plays silently.
class Audio {
public:
    static void Start();   // comes back at once; the device follows
    static void Update();  // once a frame
    static void Stop();

    // While the game stands still in the background.
    static void Pause();
    static void Resume();
};

// Notes every sound that players start while it exists, heard or not. For tests.
class SoundCapture {
public:
    struct Sound {
        std::string name;
        float volume;
        bool loops;
        bool operator==(const Sound&) const = default;
    };

    SoundCapture();
    ~SoundCapture();
    SoundCapture(const SoundCapture&) = delete;

    const std::vector<Sound>& Sounds() const { return sounds; }
    int Count(std::string_view name) const;

private:
    friend class AudioPlayer;
    static void Note(const AudioClip& clip, float volume, bool loops);
    std::vector<Sound> sounds;
    SoundCapture* outer;
};

}
