/*
 * Checks audio players in three ways: by the list of sounds they ask for when there is no device,
 * by the samples of a limiter run alone, and by the sound that a device writes into a file. The
 * last way reads the file as it grows and waits, frame by frame, until it turns loud or silent.
 * Because each look uses up the samples it has read, the checks depend on their order.
 */
#include <cstdlib>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioPlayer.h"
#include "engine/audio/Limiter.h"
#include "engine/core/Time.h"
#include "engine/scene/Resources.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

class AudioTest : public EngineTest {
protected:
    void SetUp() override {
        // The sounds are copied and their folder is a real one, since a test below writes files of
        // its own into it. This comes before the base SetUp, and the player after it.
        std::filesystem::create_directories(folder / "content/sounds");
        for (const char* name : {"DefaultBGM", "victory_1", "uiRevive_1"})
            std::filesystem::copy_file(std::string("content/sounds/") + name + ".ogg",
                                       folder / "content/sounds" / (std::string(name) + ".ogg"));
        EngineTest::SetUp();
        player = &SceneObject::Create("Player").AddComponent<AudioPlayer>();
    }
    static AudioClip* Clip(const char* name) { return Resources::Load<AudioClip>(name); }

    Ref<AudioPlayer> player;
};

TEST_F(AudioTest, WithoutADeviceEverythingIsSilent) {
    SoundCapture sounds;
    EXPECT_EQ(Clip("missing"), nullptr);
    player->SetClip(nullptr);
    player->Play();
    // A missing clip is null, and players must take null without playing or recording anything.
    player->PlayOnce(nullptr);
    EXPECT_FALSE(player->IsPlaying());

    player->SetClip(Clip("DefaultBGM"));
    player->SetLooping(true);
    player->SetVolume(0.5f);
    player->Play();
    player->PlayOnce(Clip("victory_1"), 0.5f);
    EXPECT_TRUE(player->IsPlaying());
    player->Pause();
    EXPECT_FALSE(player->IsPlaying());
    player->Resume();
    EXPECT_TRUE(player->IsPlaying());
    // Switching the object off ends the clip for good, so Resume finds nothing to go on with.
    // PlayOnce on an inactive object is dropped, which is why victory_1 appears only once in the
    // list below. Its volume there is the player's 0.5 times the call's 0.5.
    player->Object().SetActive(false);
    EXPECT_FALSE(player->IsPlaying());
    player->PlayOnce(Clip("victory_1"));
    player->Object().SetActive(true);
    player->Resume();
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(sounds.Sounds(),
              (std::vector<SoundCapture::Sound>{{"DefaultBGM", 0.5f, true}, {"victory_1", 0.25f, false}}));
}

TEST_F(AudioTest, WhatRepeatsIsNeverTheSameTwice) {
    // Takes are numbered files beside each other, and empty ones will do for choosing a name. The
    // gap at 4 ends the row, so shot_5 must never be chosen and three takes remain.
    for (const char* name : {"shot_1", "shot_2", "shot_3", "shot_5"})
        std::ofstream(folder / "content/sounds" / (std::string(name) + ".ogg"));
    std::map<std::string, int> heard;
    std::string last;
    for (int i = 0; i < 300; ++i) {
        std::string take = Clip("shot_1")->ChooseTake().stem().string();
        EXPECT_NE(take, last);
        ++heard[last = take];
    }
    EXPECT_EQ(heard.size(), 3u);
    // 300 choices among three takes come to about 100 each. The bound of 60 leaves room for chance
    // but catches a take that is hardly ever chosen.
    for (const auto& [take, count] : heard) EXPECT_GT(count, 60) << take;
}

TEST(Limiter, OnlyWhatIsTooLoudIsTurnedDown) {
    // Two channels lie interleaved, so one second is 88200 values, and i / 2 gives both channels
    // the same wave. Only the middle second, at 5, is above full scale.
    constexpr int Second = 2 * 44100;
    Limiter limiter;
    std::vector<float> samples(3 * Second);
    auto volumeAt = [](std::size_t i) { return i >= Second && i < 2 * Second ? 5.0f : 0.5f; };
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = volumeAt(i) * std::sin(static_cast<float>(i / 2) * 0.05f);
    std::vector<float> heard = samples;
    // The limiter works in place and has to carry its state from one block to the next, as the
    // blocks fall anywhere in the wave.
    for (std::size_t start = 0; start < heard.size(); start += 700)
        limiter.Apply(&heard[start], std::min<std::size_t>(700, heard.size() - start));

    EXPECT_LE(std::ranges::max(heard), 1);
    EXPECT_GT(std::ranges::max(heard), 0.9f);
    constexpr std::size_t Delay = 256;
    // What comes out is 256 values late, 128 for each channel, and otherwise unchanged. The places
    // are within the first quiet second, shortly before the loud one, and almost a second after
    // it, when the limiter must have let go completely.
    for (std::size_t i : {Second / 2, Second - 2000, 3 * Second - 1000})
        EXPECT_FLOAT_EQ(heard[i], samples[i - Delay]) << "sample " << i;
}

// The device writes what would be heard into a file.
class HeardAudioTest : public AudioTest {
protected:
    void SetUp() override {
        // SDL reads these variables when audio is opened, so they are set before anything else.
        // The tests call Audio::Start themselves.
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", (folder / "heard").c_str(), 1);
        AudioTest::SetUp();
    }
    void TearDown() override {
        Audio::Stop();
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    // The loudest sample since the last look, 0 to 1, or -1 when that is less than 50 ms ago.
    float Peak() {
        // 50 ms of two channels at 44100 Hz are 4410 values. If the last look ended at 10000 and
        // the file now holds 15000, that is enough and the 5000 new ones are read; with 14000 the
        // result is -1 and the mark stays where it is. A file that doesn't exist yet counts as
        // empty.
        std::vector<float> samples(4410);
        std::ifstream file(folder / "heard", std::ios::binary);
        file.seekg(0, std::ios::end);
        auto count = static_cast<std::size_t>(std::max<std::streamoff>(file.tellg(), 0)) / sizeof(float);
        if (count < lookedAt + samples.size()) return -1;
        samples.resize(count - lookedAt);
        file.seekg(static_cast<std::streamoff>(std::exchange(lookedAt, count) * sizeof(float)));
        file.read(reinterpret_cast<char*>(samples.data()),
                  static_cast<std::streamsize>(samples.size() * sizeof(float)));
        float peak = 0;
        for (float sample : samples) peak = std::max(peak, std::abs(sample));
        return peak;
    }
    bool BecomesLoud() {
        return RunFramesUntil([this] { return Peak() > 0.01f; });
    }
    bool BecomesSilent() {
        // Compares with exactly 0, so the -1 for too little sound isn't taken for silence.
        return RunFramesUntil([this] { return Peak() == 0; });
    }

private:
    std::size_t lookedAt = 0;
};

TEST_F(HeardAudioTest, PlayersAreHeard) {
    player->SetClip(Clip("DefaultBGM"));
    player->SetLooping(true);
    player->Play();  // before there is a device
    Audio::Start();
    EXPECT_TRUE(BecomesLoud());
    // Game time stands still from here on, and everything below must be heard all the same.
    Time::SetScale(0);
    // Expects sound to be playing already. It waits for silence and then for sound again, so each
    // change leaves things ready for the next.
    auto change = [&](const char* what, auto silence, auto sound) {
        silence();
        EXPECT_TRUE(BecomesSilent()) << what;
        sound();
        EXPECT_TRUE(BecomesLoud()) << what;
    };
    change(
        "pause", [&] { player->Pause(); }, [&] { player->Resume(); });
    change(
        "mute", [&] { player->SetMuted(true); }, [&] { player->SetMuted(false); });
    change(
        "volume", [&] { player->SetVolume(0); }, [&] { player->SetVolume(0.7f); });
    change(
        "background", [] { Application::ChangePause(true); }, [] { Application::ChangePause(false); });
    // Enabling alone doesn't bring the music back, so Play is called as well.
    change(
        "enabled", [&] { player->SetEnabled(false); }, [&] { player->SetEnabled(true), player->Play(); });

    // Many at once stay within full scale.
    for (int i = 0; i < 20; ++i) player->PlayOnce(Clip("uiRevive_1"));
    float peak = 0;
    // Peak uses up what it reads, so the value is kept as it is taken and not asked for a second
    // time.
    EXPECT_TRUE(RunFramesUntil([&] { return (peak = Peak()) > 0.9f; }));
    EXPECT_LE(peak, 1);

    // Short sounds beside the music, and music beside short sounds.
    player->PlayOnce(Clip("uiRevive_1"));
    player->SetClip(nullptr);
    EXPECT_TRUE(BecomesLoud());
    // IsPlaying speaks of the player's clip only, and not of the short sounds still being heard.
    EXPECT_FALSE(player->IsPlaying());
    change(
        "stop", [&] { player->Stop(); },
        [&] { player->PlayOnce(Clip("uiRevive_1")), player->PlayOnce(Clip("victory_1")); });
    player->SetClip(Clip("victory_1"));
    player->SetLooping(false);
    player->Play();
    EXPECT_TRUE(player->IsPlaying());
    Destroy(&player->Object());
    EXPECT_TRUE(BecomesSilent());
}

}
