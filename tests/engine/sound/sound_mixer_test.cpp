#include "engine/sound/sound_mixer.h"

#include "engine/base/log.h"
#include "tests/support/temporary_folder.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <thread>

namespace orbrush {

namespace {

std::shared_ptr<const SoundClip> Tone(double seconds, int16_t height = 16000, double pitch = 441) {
    std::vector<int16_t> samples(size_t(seconds * SOUND_RATE));
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = int16_t(height * std::sin(2 * M_PI * pitch * double(i) / SOUND_RATE));
    return std::make_shared<SoundClip>("tone", 1, samples);
}

float Peak(const std::vector<float>& stereo, int channel = -1) {
    float peak = 0;
    for (size_t i = 0; i < stereo.size(); ++i)
        if (channel < 0 || int(i % 2) == channel)
            peak = std::max(peak, std::abs(stereo[i]));
    return peak;
}

float LargestJump(const std::vector<float>& stereo) {
    float jump = 0;
    for (size_t i = 2; i < stereo.size(); ++i)
        jump = std::max(jump, std::abs(stereo[i] - stereo[i - 2]));
    return jump;
}

void Append(std::vector<float>& to, const std::vector<float>& from) {
    to.insert(to.end(), from.begin(), from.end());
}

struct SoundMixerTest : testing::Test {
    TemporaryFolder folder;
    SoundMixer mixer{folder.Path(), SoundOutput::Manual};
    SoundVoice voice{mixer};

    void Steps(int count) {
        for (int i = 0; i < count; ++i)
            mixer.Advance(1.0 / 60);
    }
};

} // namespace

TEST_F(SoundMixerTest, AClipEndsWithTheStepInWhichItsTimeIsOver) {
    voice.SetClip(Tone(1));
    EXPECT_FALSE(voice.IsPlaying());
    voice.Play();
    EXPECT_TRUE(voice.IsPlaying());
    Steps(59);
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_NEAR(voice.Time(), 59 / 60.0, 1e-6);
    Steps(1);
    EXPECT_FALSE(voice.IsPlaying());

    voice.SetPitch(2);
    voice.Play();
    Steps(30);
    EXPECT_FALSE(voice.IsPlaying());

    voice.SetPitch(1);
    voice.SetLoop(true);
    voice.Play();
    Steps(90);
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_NEAR(voice.Time(), 0.5, 1e-6);
}

TEST_F(SoundMixerTest, TheBackgroundKeepsThePlaceAndStopForgetsIt) {
    voice.SetClip(Tone(1));
    voice.Play();
    Steps(15);
    mixer.SetSuspended(true);
    Steps(600);
    mixer.Render(1000);
    EXPECT_EQ(Peak(mixer.Render(1000)), 0);
    mixer.SetSuspended(false);
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_NEAR(voice.Time(), 0.25, 0.01);
    EXPECT_GT(Peak(mixer.Render(1000)), 0.4f);
    voice.Stop();
    EXPECT_EQ(voice.Time(), 0);
    voice.Play();
    EXPECT_EQ(voice.Time(), 0);
}

TEST_F(SoundMixerTest, VolumeReachesTheEar) {
    voice.SetClip(Tone(10));
    voice.SetVolume(0.5f);
    voice.Play();
    auto sound = mixer.Render(4410);
    EXPECT_NEAR(Peak(sound, 0), 0.244f, 0.005f);
    EXPECT_NEAR(Peak(sound, 1), 0.244f, 0.005f);
}

TEST_F(SoundMixerTest, NothingClicks) {
    voice.SetClip(Tone(10));
    voice.Play();
    auto steady = mixer.Render(4410);
    float allowed = LargestJump(steady) * 1.2f;
    std::vector<float> sound = steady;
    voice.SetVolume(0.2f);
    Append(sound, mixer.Render(1013));
    voice.SetVolume(1);
    Append(sound, mixer.Render(1013));
    mixer.SetSuspended(true);
    Append(sound, mixer.Render(1013));
    mixer.SetSuspended(false);
    Append(sound, mixer.Render(1013));
    voice.Stop();
    Append(sound, mixer.Render(1013));
    EXPECT_LE(LargestJump(sound), allowed);
    EXPECT_EQ(Peak(mixer.Render(100)), 0);
}

TEST_F(SoundMixerTest, OneShotsOverlapFollowTheirVoiceAndEndWithIt) {
    auto tone = Tone(1, 3000);
    voice.PlayOneShot(tone, 1);
    voice.PlayOneShot(tone, 1);
    EXPECT_FALSE(voice.IsPlaying()) << "a one-shot must not keep the voice's own clip from starting";
    EXPECT_NEAR(Peak(mixer.Render(1000)), 6000 / 32768.0, 0.002);
    voice.SetVolume(0.5f);
    mixer.Render(1000);
    EXPECT_NEAR(Peak(mixer.Render(1000)), 3000 / 32768.0, 0.002);
    voice.Stop();
    mixer.Render(1000);
    EXPECT_EQ(Peak(mixer.Render(1000)), 0);
}

TEST_F(SoundMixerTest, ManySoundsAtOnceStayBelowTheCeilingAndRecover) {
    auto tone = Tone(0.5, 30000);
    for (int i = 0; i < 60; ++i)
        voice.PlayOneShot(tone);
    auto crowd = mixer.Render(SOUND_RATE / 2);
    EXPECT_LT(Peak(crowd), 1);
    EXPECT_GT(Peak(crowd), 0.7f);
    mixer.Render(SOUND_RATE);
    voice.PlayOneShot(Tone(0.1, 16000));
    EXPECT_NEAR(Peak(mixer.Render(4410)), 16000 / 32768.0, 0.01);
}

TEST_F(SoundMixerTest, AMissingOrBrokenClipIsToldOnceAndSoundsSoftly) {
    folder.Write("broken.wav", "RIFF????WAVEdata");
    std::vector<std::string> warnings;
    int listener = AddLogListener(
        [&](LogLevel, const std::string& text, const std::string&) { warnings.push_back(text); });
    for (std::string name : {"effects/none", "broken"}) {
        warnings.clear();
        EXPECT_EQ(mixer.Find(name), nullptr);
        auto clip = mixer.Load(name);
        EXPECT_TRUE(clip->IsPlaceholder());
        EXPECT_EQ(mixer.Load(name), clip);
        EXPECT_EQ(mixer.Find(name), nullptr);
        ASSERT_EQ(warnings.size(), 1u) << name;
        EXPECT_NE(warnings[0].find(name + ".wav"), std::string::npos);
        voice.PlayOneShot(clip);
        float peak = Peak(mixer.Render(SOUND_RATE));
        EXPECT_GT(peak, 0.05f);
        EXPECT_LT(peak, 0.3f);
    }
    RemoveLogListener(listener);
}

TEST_F(SoundMixerTest, AVoiceOutlivesItsMixerInSilence) {
    auto other = std::make_unique<SoundMixer>(folder.Path(), SoundOutput::Manual);
    SoundVoice orphan(*other);
    orphan.SetClip(Tone(1));
    orphan.Play();
    other.reset();
    orphan.Stop();
    orphan.Play();
    orphan.PlayOneShot(Tone(1));
    EXPECT_FALSE(orphan.IsPlaying());
}

TEST(SoundDevice, PlaysInRealTimeOnItsOwnThreadAndBearsHavingNone) {
    for (std::string driver : {"dummy", "none-such"}) {
        SDL_setenv("SDL_AUDIODRIVER", driver.c_str(), 1);
        SoundMixer mixer(testing::TempDir(), SoundOutput::Device);
        SoundVoice voice(mixer);
        voice.SetClip(Tone(0.1));
        voice.Play();
        for (int i = 0; i < 300 && voice.IsPlaying(); ++i) {
            voice.SetVolume(float(i % 10) / 10);
            voice.PlayOneShot(Tone(0.01));
            mixer.Advance(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        EXPECT_FALSE(voice.IsPlaying()) << driver;
    }
    SDL_setenv("SDL_AUDIODRIVER", "", 1);
}

} // namespace orbrush
