/*
 * Ties sounds to clicks, to the enabling of an object and to switches, and fades volumes. Most
 * parts work on the audio source beside them and look it up when they need it. Delays and fades
 * are tweens, which is why disabling or restarting has to cancel them.
 */
#include "game/spare/ui/sound/sound_parts.h"

#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<ClickSound> CLICK_SOUND("ClickSound");
const ComponentName<PlayAudioOnStart> PLAY_AUDIO_ON_START("PlayAudioOnStart");
const ComponentName<ToggleAudio> TOGGLE_AUDIO("ToggleAudio");
const ComponentName<TweenVolume> TWEEN_VOLUME("TweenVolume");

constexpr float SOFT = 0.2f;

} // namespace

void ClickSound::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("PlaySound", &ClickSound::PlaySound);
}

void ClickSound::PlaySound() {
    const Ref<BaseManager> sounds = BaseManager::Instance();
    sounds->PlayOneShot(sounds->sfxUI.button, 1);
}

void PlayAudioOnStart::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, PlayAudioOnStart, delay, useEstimatedTime, fadeTime);
}

// The clip is set at once, though it starts after the delay.
void PlayAudioOnStart::Play(std::shared_ptr<const SoundClip> clip) {
    GetObject().Get<ZibAudioSource>()->SetClip(std::move(clip));
    Play();
}

void PlayAudioOnStart::Play() {
    Tween(this)
        .After(delay,
               [this] {
                   const Ref<ZibAudioSource> source = GetObject().Get<ZibAudioSource>();
                   // The fade lowers the volume before the source starts, so no loud beginning is
                   // heard.
                   if (fadeTime > 0)
                       FadeVol(*source);
                   source->Play();
               })
        .SetRealTime(useEstimatedTime);
}

// The volume found here is the goal: a source at 0.8 drops to 0.2 and climbs back to 0.8 within
// fadeTime.
void PlayAudioOnStart::FadeVol(ZibAudioSource& source) {
    const float target = source.Volume();
    source.SetVolume(SOFT);
    Tween(this).Value(SOFT, target, fadeTime,
                      [source = Ref<ZibAudioSource>(&source)](float volume) { source->SetVolume(volume); });
}

// Drops a start that is still waiting as well as a running fade; a source that already plays is
// not stopped here.
void PlayAudioOnStart::OnDisabled() {
    App().tweens.Cancel(GetObject());
}

void ToggleAudio::Describe(Members& m) {
    Component::Describe(m);
    m.Add("initialValue", &ToggleAudio::initialValue);
    m.Operation("Toggle", &ToggleAudio::Toggle);
}

void ToggleAudio::Toggle(bool value) {
    const Ref<ZibAudioSource> source = GetObject().Get<ZibAudioSource>();
    if (!source)
        return;
    // Enabled first, so that the source is on by the time it is told to play.
    source->SetEnabled(value);
    value ? source->Play() : source->Stop();
}

void TweenVolume::Describe(Members& m) {
    Component::Describe(m);
    m.Add("audioSource", &TweenVolume::audioSource);
}

// Cancels the last tween so that two don't write the volume in turn, and sets the first value
// without waiting for the tween. It runs in real time, so a slowed game doesn't stretch it.
void TweenVolume::StartTween(float from, float to, float d) {
    if (!audioSource)
        audioSource = GetObject().Get<ZibAudioSource>();
    tween.Cancel();
    audioSource->SetVolume(from);
    tween = Tween(this)
                .Value(from, to, d, [this](float volume) { audioSource->SetVolume(volume); })
                .SetRealTime();
}

} // namespace orbrush
