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
    void PlayWinClip();
    /// A track that plays already goes on, at its own volume; the map's goes on where it stopped. With music
    /// switched off it waits to be switched on.
    void Play(const Clip& clip, float maxVol, float time);

    /// Silence while an advertisement plays.
    void Mute();
    void UnMute();
    /// To be called when the player has switched music on or off.
    void MusicSettingChanged(bool newVal);
    /// Lowers the music for the moment in which a level is won or lost.
    void ReduceInGameSound();
    /// The player goes on.
    void RaiseInGameSound();

    void Init() override;
    static void Describe(Members& members);

private:
    void PlayHalfVolume(const Clip& clip) { Play(clip, 0.5f, FADE_TIME); }
    static Clip OfSeason(const Clip& clip);
    void FadeCurrent(float from, float to);
    void FollowScene(Scene& scene, bool isAdded);
    ZibAudioSource& Current() { return toggle ? *s1 : *s2; }
    ZibAudioSource& MakeSource(const std::string& name);
    TweenHandle TweenVol(ZibAudioSource& audio, float from, float to, float time);

    Ref<ZibAudioSource> s1, s2;
    bool toggle = true; // s1 is the current one
    bool isMuted = false, isReduced = false;
    double mapPlace = 0; // seconds of its tune that the player has heard
    Clip prevClip;       // was started last, or waits for the switch
    TweenHandle volUpTween, volDownTween, delayTween;
};

} // namespace orbrush
