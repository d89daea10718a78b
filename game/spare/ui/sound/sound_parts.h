#pragma once

#include "engine/motion/tween.h"
#include "game/core/audio_source.h"

/// Sounds that a template ties to what happens to its objects.
namespace orbrush {

/// click="ClickSound.PlaySound", for buttons that are silent otherwise.
class ClickSound : public Component {
public:
    void PlaySound();
    static void Describe(Members& members);
};

/// Starts the object's own source a while after it is shown, softly if wanted.
class PlayAudioOnStart : public Component {
public:
    float delay = 0;
    bool useEstimatedTime = true; // in real time
    float fadeTime = 0;

    void Play();
    void Play(std::shared_ptr<const SoundClip> clip);
    void OnEnabled() override { Play(); }
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void FadeVol(ZibAudioSource& source);
};

/// A source that is on or off, such as the crackling of a fire.
class ToggleAudio : public Component {
public:
    bool initialValue = true;
    void Toggle(bool value);
    void OnCreated() override { Toggle(initialValue); }
    static void Describe(Members& members);
};

class TweenVolume : public Component {
public:
    Ref<ZibAudioSource> audioSource; // its object's own unless set
    void StartTween(float from, float to, float d);
    static void Describe(Members& members);

private:
    TweenHandle tween;
};

} // namespace orbrush
