#include "engine/sound/sound_mixer.h"
#include "game/core/store/setting.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/spare/ui/sound/spare_music.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/sound/play_plane_sound.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class SoundsTest : public GameTest {
protected:
    Scene& scene = OpenScene();
    ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
    Object& sounds = *app->templates.Make("start/Sounds");
    BaseManager& effects = *BaseManager::Instance();
    BgMusicManager& music = *BgMusicManager::Instance();

    std::vector<Ref<ZibAudioSource>> Playing() {
        std::vector<Ref<ZibAudioSource>> playing = sounds.GetAllBelow<ZibAudioSource>();
        std::erase_if(playing, [](auto& source) { return !source->IsPlaying(); });
        return playing;
    }
    /// "music/map 0.50", the quietest first.
    std::string Heard() {
        std::vector<std::pair<float, std::string>> tracks;
        for (auto& source : Playing())
            tracks.emplace_back(source->Volume(), source->Clip()->Name());
        std::sort(tracks.begin(), tracks.end());
        std::string text;
        for (auto& [volume, name] : tracks) {
            char line[80];
            std::snprintf(line, sizeof line, "%s%s %.2f", text.empty() ? "" : ", ", name.c_str(), volume);
            text += line;
        }
        return text;
    }
    double Loudness(double seconds) {
        double loudest = 0;
        for (float sample : app->sound->Render(int(seconds * SOUND_RATE)))
            loudest = std::max(loudest, double(std::abs(sample)));
        return loudest;
    }
};

TEST_F(SoundsTest, EveryEffectHasItsSound) {
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
    int count = 0;
    const auto count1 = [&](const auto& record) {
        for (const Member& member : RecordOf<std::decay_t<decltype(record)>>().members) {
            EXPECT_FALSE(member.type->IsEmpty(member.In(&record))) << member.name;
            ++count;
        }
    };
    count1(effects.sfxUI), count1(effects.sfxBoosts), count1(effects.ingameEffect), count1(effects.sfxReward);
    count1(effects.sfxMap), count1(effects.sfxDiceRoll);
    EXPECT_EQ(count, 42);
    EXPECT_EQ(effects.ingameEffect.victory.size(), 3u);
}

TEST_F(SoundsTest, EffectsTakeAFreeSourceAndObeyTheSwitch) {
    setting.soundOn = false;
    effects.CreatePlayAudioObject(effects.sfxUI.button, 0.3f);
    effects.PlaneOpen();
    EXPECT_EQ(Loudness(0.1), 0);
    setting.soundOn = true;
    for (int i = 0; i < 26; ++i)
        effects.CreatePlayAudioObject(effects.sfxUI.open, 0.3f);
    EXPECT_EQ(Playing().size(), 26u);
    EXPECT_EQ(effects.SourceCount(), 26u) << "one more than there were";
    EXPECT_GT(Loudness(0.1), 0.01);
    Loudness(4);
    effects.CreatePlayAudioObject(effects.sfxUI.button);
    EXPECT_EQ(effects.SourceCount(), 26u) << "they are used again";
    effects.CreatePlayAudioObject(nullptr);
    EXPECT_TRUE(log.Saw("Clip is null"));
}

TEST_F(SoundsTest, AGroupClimbsAsItPops) {
    for (int i : {0, 1, 5, 9, 13, 17})
        effects.PlayBubbleBurst(i);
    std::vector<float> pitches;
    for (auto& source : Playing())
        pitches.push_back(source->Pitch());
    ASSERT_EQ(pitches.size(), 6u);
    EXPECT_FLOAT_EQ(pitches[0], 1);
    EXPECT_NEAR(pitches[1], 1.1225, 0.001) << "from C to D";
    EXPECT_FLOAT_EQ(pitches[2], 2) << "an octave";
    EXPECT_NEAR(pitches[3], 3.3636, 0.001) << "no higher";
    EXPECT_FLOAT_EQ(pitches[4], 2) << "down again";
    EXPECT_FLOAT_EQ(pitches[5], pitches[3]) << "and up";
    Loudness(3);
    effects.CreatePlayAudioObject(effects.sfxUI.button);
    EXPECT_FLOAT_EQ(Playing()[0]->Pitch(), 1) << "the next one has its own pitch again";
}

TEST_F(SoundsTest, EqualSoundsThatBeginTogetherAreOne) {
    effects.PlayOneShot(effects.ingameEffect.chainBubble, 0.3f);
    const double soft = Loudness(2);
    StepSeconds(0.1);
    for (float volume : {0.1f, 0.3f, 0.2f, 0.3f})
        effects.PlayOneShot(effects.ingameEffect.chainBubble, volume);
    EXPECT_NEAR(Loudness(2), soft, 0.001);
}

TEST_F(SoundsTest, TracksFadeIntoEachOther) {
    music.PlayMenuClip();
    StepSeconds(3);
    EXPECT_EQ(Heard(), "music/menu 0.50");
    app->clock.timeScale = 0; // it goes on while play is stopped
    music.PlayMapClip();
    StepSeconds(0.6);
    EXPECT_TRUE(Heard().starts_with("music/menu 0.3")) << Heard();
    StepSeconds(0.6);
    EXPECT_EQ(Playing().size(), 2u) << Heard();
    StepSeconds(1.6);
    EXPECT_NE(Heard().find("music/map 0.50"), std::string::npos) << Heard();
    music.PlayMapClip();
    StepSeconds(1);
    EXPECT_NE(Heard().find("music/map 0.50"), std::string::npos) << "it goes on undisturbed";

    music.PlayWinClip();
    StepSeconds(0.1);
    music.PlayMenuClip(); // at once another one
    StepSeconds(3);
    EXPECT_NE(Heard().find("music/menu 0.50"), std::string::npos) << Heard();
    EXPECT_EQ(Heard().find("win"), std::string::npos) << Heard();
}

TEST_F(SoundsTest, TheMapsTuneGoesOnWhereItStopped) {
    const auto timeOf = [this](const std::string& name) {
        for (auto& source : Playing())
            if (source->Clip()->Name() == name)
                return source->Time();
        return -1.0;
    };
    music.PlayMapClip();
    StepSeconds(20);
    const double stopped = timeOf("music/map");
    music.PlayGameClip();
    StepSeconds(30);
    music.PlayMapClip();
    StepSeconds(2);
    EXPECT_NEAR(timeOf("music/map"), stopped + 1.4, 0.1);
    music.PlayGameClip();
    StepSeconds(2);
    EXPECT_NEAR(timeOf("music/Meadow01"), 1.4, 0.1) << "a level's theme comes first";
}

TEST_F(SoundsTest, TheMusicIsLowWhereALevelEndsAndComesBack) {
    music.PlayGameClip();
    StepSeconds(3);
    music.ReduceInGameSound();
    StepSeconds(1);
    EXPECT_EQ(Heard(), "music/Meadow01 0.20");
    music.RaiseInGameSound(); // the player goes on
    StepSeconds(1);
    EXPECT_EQ(Heard(), "music/Meadow01 0.50");
    music.ReduceInGameSound();
    StepSeconds(1);
    music.PlayGameClip(); // or tries again, with the same tune
    StepSeconds(1);
    EXPECT_EQ(Heard(), "music/Meadow01 0.50");
}

TEST_F(SoundsTest, MusicWaitsForItsSwitchAndForAdvertisements) {
    setting.musicOn = false;
    music.PlayMapClip();
    StepSeconds(1);
    EXPECT_EQ(Heard(), "");
    setting.musicOn = true;
    music.MusicSettingChanged(true);
    EXPECT_EQ(Heard(), "music/map 0.50");

    music.PlayMenuClip();
    StepSeconds(0.3);
    music.Mute(); // while the tracks change
    StepSeconds(3);
    EXPECT_EQ(Heard(), "") << "no music below an advertisement";
    music.UnMute();
    EXPECT_EQ(Heard(), "music/menu 0.50");
    music.Mute();
    setting.musicOn = false;
    music.UnMute();
    EXPECT_EQ(Heard(), "");
}

TEST_F(SoundsTest, TheMusicSuitsSceneAndSeason) {
    SeasonalPackManager::Instance()->IsChristmas = true;
    for (auto& [index, track] : std::vector<std::pair<int, std::string>>{
             {3, "music/Xmas"}, {4, "music/Xmas"}, {5, "music/Meadow01"}, {9, "music/Meadow01"}}) {
        app->scenes.Loaded(app->world.AddScene("Some", index), false);
        StepSeconds(3);
        EXPECT_NE(Heard().find(track + " 0.50"), std::string::npos) << index << ": " << Heard();
    }
    SpareMusic::PlayGameClip(nullptr);
    EXPECT_TRUE(log.Saw("Asking me to play null game clip"));
}

TEST_F(SoundsTest, APopUpSoundsWhenItIsSeen) {
    Object& panel = scene.Add("Panel");
    panel.Add<PlayPlaneSound>();
    StepSeconds(0.05);
    panel.SetActive(false);
    Step();
    EXPECT_EQ(Loudness(0.3), 0) << "too short to be noticed";
    panel.SetActive(true);
    StepSeconds(0.2);
    EXPECT_GT(Loudness(0.3), 0.01);
    Loudness(3);
    panel.SetActive(false);
    EXPECT_GT(Loudness(0.3), 0.01);
}

} // namespace
} // namespace orbrush
