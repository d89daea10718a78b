#pragma once

#include "engine/motion/tween.h"
#include "game/core/audio_source.h"
#include "game/core/singleton.h"

#include <memory>
#include <vector>

namespace orbrush {

class Scene;

/// The music: follows the scenes, and lets one track fade into the next. All in real time.
class BgMusicManager : public ZibSingletonSafe<BgMusicManager> {
public:
    using Clip = std::shared_ptr<const SoundClip>;
    static constexpr float FADE_TIME = 2.5f;

    Clip menuMusic, mapMusic, gameMusic;
    std::vector<Clip> winClips;

    void PlayMenuClip();
    void PlayMapClip();
    void PlayGameClip();
    void PlayGameClip(const Clip& clip); // a level's own
    void PlayChristmasClip();
    void PlayBonusWorldClip();
    void PlayWinClip();
    /// A track that plays already goes on. With music switched off it waits to be switched on.
    void Play(const Clip& clip, float maxVol, float time);

    /// Silence while an advertisement plays.
    void Mute();
    void UnMute();
    /// To be called when the player has switched music on or off.
    void MusicSettingChanged(bool newVal);
    /// Lowers the music for the moment before a won level is celebrated.
    void ReduceInGameSound();

    void Init() override;
    static void Describe(Members& members);

private:
    void PlayHalfVolume(const Clip& clip) { Play(clip, 0.5f, FADE_TIME); }
    void PlayOfSeason(const Clip& clip);
    void FollowScene(Scene& scene, bool isAdded);
    ZibAudioSource& Current() { return toggle ? *s1 : *s2; }
    ZibAudioSource& MakeSource(const std::string& name);
    TweenHandle TweenVol(ZibAudioSource& audio, float from, float to, float time);

    Ref<ZibAudioSource> s1, s2;
    bool toggle = true; // s1 is the current one
    bool isMuted = false;
    Clip prevClip; // was started last, or waits for the switch
    TweenHandle volUpTween, volDownTween, delayTween;
};

} // namespace orbrush
