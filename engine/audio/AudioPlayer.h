#pragma once

#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/Mixer.h"
#include "engine/scene/Component.h"

namespace Engine {

// Plays one clip of its own, perhaps for ever, and any number of short sounds beside it. The time scale changes
// nothing. A missing clip is silence. Everything ends when the player is switched off.
class AudioPlayer : public Component {
public:
    AudioClip* Clip() const { return clip.Get(); }
    void SetClip(AudioClip* newClip);  // another one ends the present
    float Volume() const { return volume; }
    void SetVolume(float newVolume);                        // 0 to 1
    void SetLooping(bool isLooping) { loops = isLooping; }  // from the next start on
    void SetMuted(bool muted);

    void Play();  // from the beginning
    void Stop();  // the short sounds as well
    void Pause();
    void Resume();           // nothing when it was not paused
    bool IsPlaying() const;  // false while it is paused

    // Beside whatever is playing; its volume is a part of the player's.
    void PlayOnce(AudioClip* sound, float soundVolume = 1);

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    friend class Audio;
    enum class State { Stopped, Playing, Paused };
    struct ShortSound {
        Voice voice;
        float volume;
    };

    void Begin();
    void ApplyVolume();
    float Loudness() const { return isMuted ? 0 : volume; }

    Ref<AudioClip> clip;
    float volume = 1;
    bool loops = false;
    bool isMuted = false;
    bool playsWhenEnabled = false;

    State state = State::Stopped;
    Voice voice;
    std::vector<ShortSound> shortSounds;
    BOOST_DESCRIBE_CLASS(AudioPlayer, (Component), (), (), (clip, volume, loops, isMuted, playsWhenEnabled))
};

}
