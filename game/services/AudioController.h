#pragma once

#include "engine/core/Event.h"
#include "game/services/AudioClips.h"

namespace Tolvane {

using namespace Engine;

enum class AudioType { Music = 0, Sound = 1 };

// Plays the game's sounds and keeps the player's two volumes. Bursts of sounds are thinned out, so that ten coins at
// once are a pleasure and not a crash.
class AudioController {
public:
    // The sound set "MD_AudioClips", else "Audio Settings (Audio Clips)"; a silent one when both are missing.
    static const MD_AudioClips& AudioClips();

    static void PlaySound(AudioClip* clip, float volumePercentage = 1);
    static void PlaySound(const MD_AudioClips::Clip& clip, float volumePercentage = 1) {
        PlaySound(clip.Get(), volumePercentage);
    }
    static void PlayRandom(const std::vector<MD_AudioClips::Clip>& clips, float volumePercentage = 1);
    static void PlayButtonSound();
    // Not again within half a second, and not right after a button.
    static void PlayPanelOpenSound();
    // Right after a button too, unless it has just been heard.
    static void PlayPanelOpenSoundForced(float dedupeWindow = 0.1f);
    static void PlayReviveSound();
    static void StopReviveSound();

    // A run begins: whatever still rings ends.
    static void PrepareForGameplayStart(float suppressSeconds = 0.15f);
    // A scene begins: short sounds wait until it is up.
    static void ResetForNewScene();

    static bool IsAudioTypeActive(AudioType type) { return GetVolume(type) > 0.001f; }
    static float GetVolume(AudioType type);
    static void SetVolume(AudioType type, float volume);  // 0 to 1, kept on this device
    static float GetMusicVolume();                        // with the sound set's own share

    static inline Event<AudioType, float> VolumeChanged;
};

// The one tune that is playing.
class Music {
public:
    // Fades it in from its beginning. Nothing when it plays already.
    static void Play(AudioClip* tune);
    static AudioClip* Playing();
};

}
