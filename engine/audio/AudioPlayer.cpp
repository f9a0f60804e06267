/*
 * Turns what a player is told into calls on the mixer. Its clip has one voice, replaced at each
 * start; short sounds keep their own voices and volumes, so that later changes of volume or muting
 * reach them too. The state says what was asked for, not what is heard: it stays Playing when a
 * clip has run out or had no device, and Audio::Update relies on that to begin loops late.
 */
#include "engine/audio/AudioPlayer.h"

#include "engine/audio/Audio.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(AudioPlayer)

void AudioPlayer::SetClip(AudioClip* newClip) {
    // Setting the same clip again doesn't interrupt it.
    if (clip == newClip) return;
    Mixer::Stop(voice);
    state = State::Stopped;
    clip = newClip;
}

void AudioPlayer::SetVolume(float newVolume) {
    volume = Clamp01(newVolume);
    ApplyVolume();
}

void AudioPlayer::SetMuted(bool muted) {
    isMuted = muted;
    ApplyVolume();
}

void AudioPlayer::Play() {
    Mixer::Stop(voice);
    state = State::Stopped;
    if (!clip || !IsActiveAndEnabled()) return;
    state = State::Playing;
    // Noted before the mixer is asked and with the volume before muting, so captures work without
    // a device.
    SoundCapture::Note(*clip, volume, loops);
    Begin();
}

void AudioPlayer::Begin() { voice = Mixer::Play(clip->ChooseTake(), loops, Loudness()); }

void AudioPlayer::Stop() {
    state = State::Stopped;
    Mixer::Stop(voice);
    for (const ShortSound& sound : shortSounds) Mixer::Stop(sound.voice);
    shortSounds.clear();
}

// Short sounds go on.
void AudioPlayer::Pause() {
    if (!IsPlaying()) return;
    state = State::Paused;
    Mixer::Pause(voice);
}

void AudioPlayer::Resume() {
    if (state != State::Paused) return;
    state = State::Playing;
    // The mixer counts a paused voice as playing, so this fails only when the voice has gone or
    // never began.
    if (Mixer::IsPlaying(voice)) Mixer::Resume(voice);
    else if (loops) Begin();  // the device has started in between
}

// Without a device a sound is over at once, but a loop goes on: it will be heard when the device has started.
bool AudioPlayer::IsPlaying() const {
    return state == State::Playing && (Mixer::IsReady() ? Mixer::IsPlaying(voice) : loops);
}

void AudioPlayer::PlayOnce(AudioClip* sound, float soundVolume) {
    if (!sound || !IsActiveAndEnabled()) return;
    SoundCapture::Note(*sound, volume * soundVolume, false);
    // Voices that have ended are dropped here, or the list would grow with each sound.
    std::erase_if(shortSounds, [](const ShortSound& old) { return !Mixer::IsPlaying(old.voice); });
    shortSounds.push_back({Mixer::Play(sound->ChooseTake(), false, Loudness() * soundVolume), soundVolume});
}

void AudioPlayer::OnEnabled() {
    if (playsWhenEnabled) Play();
}

void AudioPlayer::ApplyVolume() {
    Mixer::SetVolume(voice, Loudness());
    for (const ShortSound& sound : shortSounds) Mixer::SetVolume(sound.voice, Loudness() * sound.volume);
}

}
