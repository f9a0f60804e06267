/*
 * Starts and ends the mixer with the game, and begins looping players late when the device opens
 * after they were told to play. Captures form a chain through outer, and only the newest one notes
 * what starts.
 */
#include "engine/audio/Audio.h"

#include <algorithm>

#include "engine/audio/AudioPlayer.h"
#include "engine/audio/Mixer.h"
#include "engine/scene/Scenes.h"

namespace Engine {

namespace {

bool wasReady = false;
SoundCapture* capture = nullptr;

}

void Audio::Start() {
    wasReady = false;
    Mixer::Start();
}

// Music that was started before the device begins with it.
void Audio::Update() {
    if (wasReady || !Mixer::IsReady()) return;
    wasReady = true;
    // Short sounds from before stay unheard; only loops are still wanted by now.
    for (AudioPlayer* player : Scenes::FindAll<AudioPlayer>())
        if (player->state == AudioPlayer::State::Playing && player->loops && !Mixer::IsPlaying(player->voice))
            player->Begin();
}

void Audio::Stop() { Mixer::Stop(); }
void Audio::Pause() { Mixer::PauseAll(); }
void Audio::Resume() { Mixer::ResumeAll(); }

// Captures must end in the reverse order of their creation, as nested scopes do, since each puts
// back the one it replaced.
SoundCapture::SoundCapture() : outer(std::exchange(capture, this)) {}
SoundCapture::~SoundCapture() { capture = outer; }

int SoundCapture::Count(std::string_view name) const {
    return static_cast<int>(std::ranges::count(sounds, name, &Sound::name));
}

void SoundCapture::Note(const AudioClip& clip, float volume, bool loops) {
    if (capture) capture->sounds.push_back({clip.Name(), volume, loops});
}

}
