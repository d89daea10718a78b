#include "game/core/audio_source.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/core/store/setting.h"

#include <map>
#include <utility>

namespace orbrush {
namespace {
const ComponentName<ZibAudioSource> AUDIO_SOURCE("ZibAudioSource");

/// Equal sounds that begin in the same picture add up to a crash, so the loudest of them is heard alone.
struct SoundStarts {
    long frame = -1;
    std::map<std::pair<const SoundClip*, float>, float> volumes; // by clip and pitch

    /// What is still missing to that volume.
    float Add(const std::shared_ptr<const SoundClip>& clip, float pitch, float volume) {
        if (std::exchange(frame, App().clock.frame) != App().clock.frame)
            volumes.clear();
        float& heard = volumes[{clip.get(), pitch}];
        return std::max(volume - std::exchange(heard, std::max(heard, volume)), 0.0f);
    }
};

} // namespace

ZibAudioSource::ZibAudioSource() : voice(*App().sound) {}

void ZibAudioSource::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, ZibAudioSource, binding, playOnStart, playOnEnable, clip, volume, pitch, loop);
    m.Operation<void (ZibAudioSource::*)()>("Play", &ZibAudioSource::Play);
    m.Operation("Stop", &ZibAudioSource::Stop);
}

void ZibAudioSource::OnMembersChanged() {
    voice.SetClip(clip);
    voice.SetVolume(volume);
    voice.SetPitch(pitch);
    voice.SetLoop(loop);
}

void ZibAudioSource::OnStarted() {
    if (playOnStart)
        Play();
}

void ZibAudioSource::OnEnabled() {
    OnMembersChanged();
    if (playOnEnable)
        Play();
}

bool ZibAudioSource::CanPlay() const {
    if (binding == SettingBinding::NONE || !ZibSetting::HasUserSetting())
        return false;
    const ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
    return binding == SettingBinding::MUSIC ? setting.musicOn : setting.soundOn;
}

void ZibAudioSource::PlayFrom(double seconds) {
    if (!CanPlay() || voice.IsPlaying())
        return;
    voice.SetVolume(loop ? volume : App().Service<SoundStarts>().Add(clip, pitch, volume));
    voice.PlayFrom(seconds);
}

void ZibAudioSource::Play(std::shared_ptr<const SoundClip> newClip, float newVolume, bool newLoop) {
    SetClip(std::move(newClip));
    SetVolume(newVolume);
    SetLoop(newLoop);
    Play();
}

void ZibAudioSource::PlayOneShot(std::shared_ptr<const SoundClip> shot, float scale) {
    if (CanPlay())
        voice.PlayOneShot(shot, App().Service<SoundStarts>().Add(shot, pitch, scale));
}

void ZibAudioSource::SetClip(std::shared_ptr<const SoundClip> newClip) {
    voice.SetClip(clip = std::move(newClip));
}
void ZibAudioSource::SetVolume(float newVolume) {
    voice.SetVolume(volume = newVolume);
}
void ZibAudioSource::SetPitch(float newPitch) {
    voice.SetPitch(pitch = newPitch);
}
void ZibAudioSource::SetLoop(bool newLoop) {
    voice.SetLoop(loop = newLoop);
}

} // namespace orbrush
