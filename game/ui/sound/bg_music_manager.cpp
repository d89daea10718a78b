#include "game/ui/sound/bg_music_manager.h"

#include "game/core/log.h"
#include "game/core/random.h"
#include "game/core/store/setting.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/loaders/resource_loader.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<BgMusicManager> BG_MUSIC_MANAGER("BgMusicManager");

constexpr int MENU_SCENE = 3, MAP_SCENE = 4, GAME_SCENE = 5;
constexpr float USUAL_VOLUME = 0.5f;

bool IsMusicOn() {
    return ZibSetting::HasUserSetting() && ZibSetting::Instance()->userSetting.musicOn;
}

} // namespace

void BgMusicManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("menuMusic", &BgMusicManager::menuMusic);
    m.Add("mapMusic", &BgMusicManager::mapMusic);
    m.Add("gameMusic", &BgMusicManager::gameMusic);
    m.Add("winClips", &BgMusicManager::winClips);
}

void BgMusicManager::Init() {
    if (!IsMe())
        return;
    s1 = &MakeSource("Music 1");
    s2 = &MakeSource("Music 2");
    App().scenes.Loaded.Add(this, &BgMusicManager::FollowScene);
}

ZibAudioSource& BgMusicManager::MakeSource(const std::string& name) {
    ZibAudioSource& source = GetObject().AddChild(name).Add<ZibAudioSource>();
    source.binding = ZibAudioSource::SettingBinding::MUSIC;
    source.SetLoop(true);
    source.SetVolume(USUAL_VOLUME);
    return source;
}

void BgMusicManager::FollowScene(Scene& scene, bool) {
    if (scene.buildIndex == MENU_SCENE)
        PlayMenuClip();
    else if (scene.buildIndex == MAP_SCENE)
        PlayMapClip();
    else if (scene.buildIndex == GAME_SCENE)
        PlayGameClip();
}

BgMusicManager::Clip BgMusicManager::OfSeason(const Clip& clip) {
    const bool isChristmas =
        SeasonalPackManager::HasInstance() && SeasonalPackManager::Instance()->IsChristmas;
    return isChristmas ? ResourceLoader::GetAudio("Xmas") : clip;
}

void BgMusicManager::PlayMenuClip() {
    PlayHalfVolume(OfSeason(menuMusic));
}
void BgMusicManager::PlayMapClip() {
    PlayHalfVolume(OfSeason(mapMusic));
}
void BgMusicManager::PlayGameClip() {
    PlayHalfVolume(gameMusic);
}
void BgMusicManager::PlayWinClip() {
    Play(ZibRandom::pickRandom(winClips), 0.7f, 1);
}

void BgMusicManager::Play(const Clip& clip, float maxVol, float time) {
    if (clip && clip == prevClip)
        return RaiseInGameSound();
    if (!clip)
        return;
    isReduced = false;
    if (!IsMusicOn()) {
        prevClip = clip;
        return Current().SetClip(clip);
    }
    prevClip = nullptr;
    for (TweenHandle* tween : {&volUpTween, &volDownTween, &delayTween})
        tween->Cancel();

    ZibAudioSource& old = Current();
    if (old.IsPlaying() && old.Clip() == OfSeason(mapMusic))
        mapPlace = old.Time();
    toggle = !toggle;
    volDownTween = TweenVol(old, old.Volume(), 0, time * 0.7f);
    volDownTween.OnComplete([faded = Ref<ZibAudioSource>(&old)] { faded->Stop(); });
    delayTween = Tween(this).After(time * 0.25f, [this, clip, maxVol, time] {
        Current().Stop(); // it may still fade from the change before
        Current().SetClip(clip);
        prevClip = clip;
        if (!isMuted)
            Current().PlayFrom(clip == OfSeason(mapMusic) ? mapPlace : 0);
        volUpTween = TweenVol(Current(), 0, maxVol, time * 0.8f);
    });
    delayTween.SetRealTime();
}

TweenHandle BgMusicManager::TweenVol(ZibAudioSource& audio, float from, float to, float time) {
    audio.SetVolume(from);
    return Tween(this)
        .Value(from, to, time,
               [source = Ref<ZibAudioSource>(&audio)](float volume) { source->SetVolume(volume); })
        .SetRealTime();
}

void BgMusicManager::Mute() {
    isMuted = true;
    s1->Stop();
    s2->Stop();
}

void BgMusicManager::UnMute() {
    isMuted = false;
    MusicSettingChanged(IsMusicOn());
}

void BgMusicManager::MusicSettingChanged(bool newVal) {
    s1->Stop();
    s2->Stop();
    if (newVal && !isMuted)
        Current().Play();
}

void BgMusicManager::ReduceInGameSound() {
    isReduced = true;
    FadeCurrent(USUAL_VOLUME, 0.2f);
}

void BgMusicManager::RaiseInGameSound() {
    if (std::exchange(isReduced, false))
        FadeCurrent(Current().Volume(), USUAL_VOLUME);
}

void BgMusicManager::FadeCurrent(float from, float to) {
    volUpTween.Cancel();
    volUpTween = TweenVol(Current(), from, to, 0.5f);
}

} // namespace orbrush
