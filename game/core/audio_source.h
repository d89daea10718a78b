#pragma once

#include "engine/object/component.h"
#include "engine/reflect/describe.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_voice.h"

namespace orbrush {

/// From where an object's sounds are played, as long as the player's switch for their kind is on:
///
///     <ZibAudioSource binding="SOUND" clip="effects/sfxUI/open" playOnEnable="true"/>
class ZibAudioSource : public Component {
public:
    enum class SettingBinding { NONE, MUSIC, SOUND }; // bound to NONE, it never plays
    friend EnumNames NamesOf(SettingBinding) { return {{"NONE", 0}, {"MUSIC", 1}, {"SOUND", 2}}; }

    ZibAudioSource();
    static void Describe(Members& members);

    SettingBinding binding = SettingBinding::NONE;
    bool playOnStart = false, playOnEnable = false;

    bool CanPlay() const;
    /// A source that plays already goes on.
    void Play() { PlayFrom(0); }
    void PlayFrom(double seconds);
    /// The clip, volume and loop stay set, even when the switch is off.
    void Play(std::shared_ptr<const SoundClip> newClip, float newVolume, bool newLoop);
    /// Over whatever else this source plays.
    void PlayOneShot(std::shared_ptr<const SoundClip> shot, float scale = 1);
    void Stop() { voice.Stop(); }
    bool IsPlaying() const { return voice.IsPlaying(); }
    /// Seconds since the beginning of the clip.
    double Time() const { return voice.Time(); }

    void SetClip(std::shared_ptr<const SoundClip> newClip);
    void SetVolume(float newVolume);
    void SetPitch(float newPitch);
    void SetLoop(bool newLoop);
    const std::shared_ptr<const SoundClip>& Clip() const { return clip; }
    float Volume() const { return volume; }
    float Pitch() const { return pitch; }
    bool Loop() const { return loop; }

    void OnStarted() override;
    void OnEnabled() override;
    void OnMembersChanged() override;

private:
    SoundVoice voice;
    std::shared_ptr<const SoundClip> clip;
    float volume = 1, pitch = 1;
    bool loop = false;
};

} // namespace orbrush
