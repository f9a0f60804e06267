/*
 * Plays sounds through SDL_mixer and leaves the slow work to a thread. Work opens the device, sets
 * isReady and then reads the files that Prepare has queued; until it is ready, Play gives an empty
 * voice and calls on voices do nothing. Short files are read whole and share 64 channels, long
 * ones are streamed on the single music channel. The device's own thread passes the sum through
 * the limiter.
 */
#include "engine/audio/Mixer.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <array>
#include <atomic>
#include <cmath>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/audio/Limiter.h"
#include "engine/core/Log.h"
#include "engine/core/Vector.h"

namespace Engine {

namespace {

constexpr int Frequency = 44100;
constexpr int BufferLength = 1024;  // 23 ms
constexpr int ChannelCount = 64;
constexpr int MusicChannel = ChannelCount;
constexpr std::uintmax_t LongFile = 256 * 1024;  // bytes; a minute of music would need 10 MB when read whole

// Whoever needs it first reads it: usually the thread, else the game.
struct Sound {
    // Whoever comes second waits until the first has finished reading, and a file that failed
    // isn't tried again.
    std::once_flag isRead;
    Mix_Chunk* whole = nullptr;
    Mix_Music* stream = nullptr;

    void Read(const std::string& file) {
        std::call_once(isRead, [&] {
            std::error_code error;
            // On an error file_size returns the greatest number, so without the second check a
            // missing file would count as a long one.
            if (std::filesystem::file_size(file, error) >= LongFile && !error) stream = Mix_LoadMUS(file.c_str());
            else whole = Mix_LoadWAV(file.c_str());
            if (!stream && !whole) Log::Warning("[Audio] can't play {}: {}", file, SDL_GetError());
        });
    }
    ~Sound() {
        if (whole) Mix_FreeChunk(whole);
        if (stream) Mix_FreeMusic(stream);
    }
};

struct Channel {
    std::int64_t number = 0;  // of the voice it plays or has played last
    bool isPausedByAll = false;
};

// The mutex guards unread, isEnding and the map of sounds. The channels and lastNumber are used
// without it, so Play and the calls on voices must stay on one thread.
struct State {
    std::thread thread;
    std::mutex mutex;
    std::condition_variable changed;
    std::vector<std::string> unread;
    bool isEnding = false;
    std::atomic<bool> isReady = false;
    std::map<std::string, Sound> sounds;
    // The last place, index 64, is the music's.
    std::array<Channel, ChannelCount + 1> channels;
    std::int64_t lastNumber = 0;
    Limiter limiter;  // the device's own thread uses it

    // Destroying a thread that is still joinable would end the program.
    ~State() { Mixer::Stop(); }
};
State state;

void LimitSum(void*, Uint8* bytes, int length) {
    state.limiter.Apply(reinterpret_cast<float*>(bytes), static_cast<std::size_t>(length) / sizeof(float));
}

// Sounds are added up as floats: those can go over full scale until the limiter has seen them.
bool OpenDevice() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // The last 0 forbids SDL to change the format, so LimitSum may take the bytes for stereo
        // floats.
        if (Mix_OpenAudioDevice(Frequency, AUDIO_F32SYS, 2, BufferLength, nullptr, 0) == 0) {
            Mix_Init(MIX_INIT_OGG);
            Mix_AllocateChannels(ChannelCount);
            Mix_SetPostMix(&LimitSum, nullptr);
            return true;
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Log::Warning("[Audio] no sound on this machine: {}", SDL_GetError());
    return false;
}

// Makes the entry at the first request. A map never moves its elements, so the reference outlives
// the lock, until Stop clears the map.
Sound& FindSound(const std::string& file) {
    std::lock_guard lock(state.mutex);
    return state.sounds[file];
}

void Work() {
    if (!OpenDevice()) return;
    state.isReady = true;
    std::unique_lock lock(state.mutex);
    while (true) {
        // The end is checked before the queue, so files still waiting don't hold up Stop.
        state.changed.wait(lock, [] { return state.isEnding || !state.unread.empty(); });
        if (state.isEnding) return;
        std::string file = std::move(state.unread.front());
        state.unread.erase(state.unread.begin());
        Sound& sound = state.sounds[file];
        // Reading happens without the lock, else Prepare and FindSound would make the game wait
        // for the disk.
        lock.unlock();
        sound.Read(file);
        lock.lock();
    }
}

int ToDevice(float volume) { return static_cast<int>(std::lround(Clamp01(volume) * MIX_MAX_VOLUME)); }

bool IsChannelPlaying(int channel) { return channel == MusicChannel ? Mix_PlayingMusic() : Mix_Playing(channel); }
bool IsChannelPaused(int channel) { return channel == MusicChannel ? Mix_PausedMusic() : Mix_Paused(channel); }
void PauseChannel(int channel) { channel == MusicChannel ? Mix_PauseMusic() : Mix_Pause(channel); }
void ResumeChannel(int channel) { channel == MusicChannel ? Mix_ResumeMusic() : Mix_Resume(channel); }
void SetChannelVolume(int channel, float volume) {
    if (channel == MusicChannel) Mix_VolumeMusic(ToDevice(volume));
    else Mix_Volume(channel, ToDevice(volume));
}

// Paused channels count as playing, so none is taken from a paused sound. With all 64 in use the
// answer is -1 and Play drops the new sound.
int FreeChannel() {
    for (int channel = 0; channel < ChannelCount; ++channel)
        if (!Mix_Playing(channel)) return channel;
    return -1;
}

}

void Mixer::Start() {
    if (state.thread.joinable()) return;
    state.isEnding = false;
    state.thread = std::thread([] {
        Work();
        // SDL didn't create this thread, so what it keeps for it, such as the error text, has to
        // be freed here.
        SDL_TLSCleanup();
    });
}

// The order matters: the thread is joined first, so nobody reads or opens any more; playback is
// halted before the sounds are freed; the limiter is reset once the device is closed and no longer
// calls it. Without a device there is nothing to close.
void Mixer::Stop() {
    if (!state.thread.joinable()) return;
    {
        // Without the lock the thread could miss the signal between its check and its sleep, and
        // join would wait for ever.
        std::lock_guard lock(state.mutex);
        state.isEnding = true;
    }
    state.changed.notify_all();
    state.thread.join();
    state.unread.clear();
    state.channels = {};
    if (!state.isReady.exchange(false)) return;
    Mix_HaltMusic();
    Mix_HaltChannel(-1);
    state.sounds.clear();
    Mix_CloseAudio();
    state.limiter = {};
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Mixer::IsReady() { return state.isReady; }

void Mixer::Prepare(const std::filesystem::path& file) {
    if (!state.thread.joinable()) return;
    std::lock_guard lock(state.mutex);
    state.unread.push_back(file.string());
    state.changed.notify_all();
}

Voice Mixer::Play(const std::filesystem::path& file, bool loops, float volume) {
    if (!IsReady()) return {};
    Sound& sound = FindSound(file.string());
    // A sound that isn't read yet is read now, which holds up the caller.
    sound.Read(file.string());
    int channel = sound.stream ? MusicChannel : FreeChannel();
    if (channel < 0 || (!sound.stream && !sound.whole)) return {};
    // Set before the start, or the sound would begin as loud as the channel's last one.
    SetChannelVolume(channel, volume);
    // Music is told how often to play, a chunk how often to repeat: once is 1 for the one and 0
    // for the other.
    bool isStarted = sound.stream ? Mix_PlayMusic(sound.stream, loops ? -1 : 1) == 0
                                  : Mix_PlayChannel(channel, sound.whole, loops ? -1 : 0) >= 0;
    if (!isStarted) return {};
    // The new number cuts off older voices: if voice 7 had this channel and 8 starts on it, calls
    // with 7 do nothing.
    state.channels[static_cast<std::size_t>(channel)] = {++state.lastNumber};
    return {channel, state.lastNumber};
}

bool Mixer::IsPlaying(Voice voice) {
    return IsReady() && voice.channel >= 0 &&
           state.channels[static_cast<std::size_t>(voice.channel)].number == voice.number &&
           IsChannelPlaying(voice.channel);
}

void Mixer::SetVolume(Voice voice, float volume) {
    if (IsPlaying(voice)) SetChannelVolume(voice.channel, volume);
}

void Mixer::Stop(Voice voice) {
    if (!IsPlaying(voice)) return;
    if (voice.channel == MusicChannel) Mix_HaltMusic();
    else Mix_HaltChannel(voice.channel);
}

void Mixer::Pause(Voice voice) {
    if (IsPlaying(voice)) PauseChannel(voice.channel);
}

void Mixer::Resume(Voice voice) {
    if (IsPlaying(voice)) ResumeChannel(voice.channel);
}

void Mixer::PauseAll() {
    if (!IsReady()) return;
    for (int channel = 0; channel <= MusicChannel; ++channel) {
        // What a player has paused itself gets no mark, so ResumeAll leaves it paused.
        if (!IsChannelPlaying(channel) || IsChannelPaused(channel)) continue;
        state.channels[static_cast<std::size_t>(channel)].isPausedByAll = true;
        PauseChannel(channel);
    }
}

void Mixer::ResumeAll() {
    if (!IsReady()) return;
    for (int channel = 0; channel <= MusicChannel; ++channel)
        if (std::exchange(state.channels[static_cast<std::size_t>(channel)].isPausedByAll, false))
            ResumeChannel(channel);
}

}
