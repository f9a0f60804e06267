/*
 * Plays sound effects, the revive sound and music, each through a lasting player of its own.
 * Effects go through PlaySound, which drops them during a silence, when too many fall into one
 * frame or when a clip repeats too soon; the panel functions add their own spacing on top. The
 * shared throttles run on unscaled time. Volume changes are stored and then raised as an event,
 * which MusicSource follows.
 */
#include "game/services/AudioController.h"

#include <algorithm>
#include <unordered_map>

#include "engine/audio/AudioPlayer.h"
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/device/StoredSettings.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/services/CoreExtensions.h"
#include "game/services/Lasting.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(MD_AudioClips)

namespace {

constexpr float PanelOpenThrottle = 0.5f, SceneStartSilence = 0.75f, SameClipInterval = 0.05f, MusicFadeSeconds = 0.35f;
constexpr int MostSoundsPerFrame = 4;
// Far enough in the past that each interval measured from it has already run out.
constexpr float Never = -999;

// What has been heard lately, in real seconds.
struct Throttles {
    std::unordered_map<std::int64_t, float> lastPlayed;
    std::int64_t frame = -1;
    int soundsThisFrame = 0;
    float silentUntil = Never;
    float lastPanelOrButton = Never, lastPanel = Never;
    bool wasPanelOpened = false;  // the first page of a scene opens silently
};
Throttles throttles;

// The player's volumes are stored under these keys; under a changed key GetVolume would fall back
// to 0.5.
const char* KeyOf(AudioType type) { return type == AudioType::Music ? "audio.music.volume" : "audio.sound.volume"; }

AudioPlayer& SoundPlayer() {
    static Lasting<AudioPlayer> player("[AUDIO SFX]");
    return player.Get();
}

// Has its own player so that it can be stopped without cutting off other effects.
AudioPlayer& RevivePlayer() {
    static Lasting<AudioPlayer> player("[AUDIO REVIVE]");
    return player.Get();
}

void ReportMissingClip() {
    static bool isReported = false;
    if (!std::exchange(isReported, true))
        Log::Warning("[Audio] a sound was not played, its clip is empty: look through the sound set's clips");
}

float EffectVolume() {
    return AudioController::GetVolume(AudioType::Sound) * AudioController::AudioClips().soundVolume;
}

}

AudioClip* MD_AudioClips::ButtonSound() const {
    return cardPickUp ? cardPickUp.Get() : defaultButtonSound ? defaultButtonSound.Get() : uiButtonSound.Get();
}

const MD_AudioClips& AudioController::AudioClips() {
    static Ref<MD_AudioClips> clips;
    if (clips) return *clips;
    // Only a found set is kept, so while none is found each call tries both names again.
    for (const char* name : {"MD_AudioClips", "Audio Settings (Audio Clips)"})
        if ((clips = Resources::Load<MD_AudioClips>(name))) return *clips;
    static const MD_AudioClips silent;
    static bool isReported = false;
    if (!std::exchange(isReported, true)) Log::Warning("[Audio] no sound set \"MD_AudioClips\": everything is silent");
    return silent;
}

void AudioController::PlaySound(AudioClip* clip, float volumePercentage) {
    if (!clip) return ReportMissingClip();
    float now = Time::UnscaledNow();
    if (now < throttles.silentUntil) return;
    if (throttles.frame != Time::Frame()) {
        throttles.frame = Time::Frame();
        throttles.soundsThisFrame = 0;
    }
    // A clip not heard before starts at Never and so passes the interval test.
    auto [last, isFirst] = throttles.lastPlayed.try_emplace(clip->InstanceId(), Never);
    // The fifth sound of a frame is dropped, and so is a clip played at 10.00 and asked for again
    // at 10.03.
    if (throttles.soundsThisFrame >= MostSoundsPerFrame || now - last->second < SameClipInterval) return;
    float volume = std::min(EffectVolume() * volumePercentage, 1.0f);
    // Leaves before the counters change, so muted sounds use up neither the frame's share nor the
    // clip's interval.
    if (volume <= 0) return;
    ++throttles.soundsThisFrame;
    last->second = now;
    SoundPlayer().PlayOnce(clip, volume);
}

void AudioController::PlayRandom(const std::vector<MD_AudioClips::Clip>& clips, float volumePercentage) {
    if (!clips.empty()) PlaySound(CoreExtensions::GetRandomItem(clips), volumePercentage);
}

void AudioController::PlayButtonSound() {
    throttles.wasPanelOpened = true;
    // A panel that opens within half a second of the button stays silent, so one press isn't heard
    // twice.
    throttles.lastPanelOrButton = Time::UnscaledNow();
    PlaySound(AudioClips().ButtonSound());
}

void AudioController::PlayPanelOpenSound() {
    float now = Time::UnscaledNow();
    bool isFirst = !std::exchange(throttles.wasPanelOpened, true);
    if (!isFirst && now - throttles.lastPanelOrButton < PanelOpenThrottle) return;
    throttles.lastPanelOrButton = now;
    // The silent first panel still starts the shared interval above, but not lastPanel, since
    // nothing was heard.
    if (isFirst) return;
    throttles.lastPanel = now;
    PlaySound(AudioClips().uiPanelOpen);
}

void AudioController::PlayPanelOpenSoundForced(float dedupeWindow) {
    float now = Time::UnscaledNow();
    throttles.wasPanelOpened = true;
    // Only earlier panel sounds count here, not buttons: with a window of 0.2, a panel 0.1 seconds
    // after a button is still heard.
    if (now - throttles.lastPanel < dedupeWindow) return;
    throttles.lastPanel = throttles.lastPanelOrButton = now;
    PlaySound(AudioClips().uiPanelOpen);
}

void AudioController::PlayReviveSound() {
    // Goes round PlaySound, so neither the silence nor the limits hold it back, and a missing clip
    // isn't reported.
    if (!AudioClips().uiRevive || EffectVolume() <= 0) return;
    AudioPlayer& player = RevivePlayer();
    player.SetClip(AudioClips().uiRevive.Get());
    player.SetVolume(std::min(EffectVolume(), 1.0f));
    player.Play();
}

void AudioController::StopReviveSound() { RevivePlayer().Stop(); }

void AudioController::PrepareForGameplayStart(float suppressSeconds) {
    StopReviveSound();
    SoundPlayer().Stop();
    throttles.lastPlayed.clear();
    // Matches no real frame, so the next sound that gets past the silence resets the count.
    throttles.frame = -1;
    throttles.silentUntil = Time::UnscaledNow() + std::max(suppressSeconds, 0.0f);
}

void AudioController::ResetForNewScene() {
    PrepareForGameplayStart(SceneStartSilence);
    // PrepareForGameplayStart leaves the panel state alone; only a new scene makes its first panel
    // silent again.
    throttles.wasPanelOpened = false;
    throttles.lastPanelOrButton = throttles.lastPanel = Never;
}

float AudioController::GetVolume(AudioType type) { return Clamp01(StoredSettings::Float(KeyOf(type), 0.5f)); }

void AudioController::SetVolume(AudioType type, float volume) {
    volume = Clamp01(volume);
    StoredSettings::Set(KeyOf(type), volume);
    // Raised after storing, because listeners read the new volume back through GetMusicVolume.
    VolumeChanged.Raise(type, volume);
}

float AudioController::GetMusicVolume() { return GetVolume(AudioType::Music) * AudioClips().musicVolume; }

// Plays the tune, fades it in and follows the player's volume.
class MusicSource : public Component {
public:
    static MusicSource& Active() {
        static Lasting<MusicSource> source("[MUSIC SOURCE]");
        return source.Get();
    }

    void OnCreated() override {
        player = &Object().GetOrAddComponent<AudioPlayer>();
        player->SetLooping(true);
        AudioController::VolumeChanged.Add(this, &MusicSource::OnVolumeChanged);
    }

    AudioClip* Tune() const { return player->Clip(); }
    void Begin(AudioClip* tune) {
        // Asking for the tune that is already playing lets it run on instead of starting over.
        if (tune == player->Clip() && player->IsPlaying()) return;
        player->SetClip(tune);
        fade.Stop();
        // At volume 0 the tune is only set; OnVolumeChanged starts it once the volume rises.
        if (tune && AudioController::GetMusicVolume() > 0) fade = StartRoutine(FadeIn());
    }

private:
    Routine FadeIn() {
        player->SetVolume(0);
        player->Play();
        // The volume is read anew at each step, so the fade ends at the current setting.
        co_await Motion::PlayUnscaled(
            MusicFadeSeconds, [this](float part) { player->SetVolume(AudioController::GetMusicVolume() * part); });
    }
    void OnVolumeChanged(AudioType type, float) {
        if (type != AudioType::Music) return;
        // A running fade would overwrite the volume set below.
        fade.Stop();
        float volume = AudioController::GetMusicVolume();
        player->SetVolume(volume);
        if (volume <= 0) return player->Pause();
        player->Resume();
        // Resume continues a paused tune; one that was chosen while muted has never started and
        // needs Play.
        if (player->Clip() && !player->IsPlaying()) player->Play();
    }

    Ref<AudioPlayer> player;
    RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(MusicSource, (Component), (), (), ())
};
ENGINE_COMPONENT(MusicSource)

void Music::Play(AudioClip* tune) { MusicSource::Active().Begin(tune); }
AudioClip* Music::Playing() { return MusicSource::Active().Tune(); }

}
