#include "engine/sound/sound_voice.h"

#include "engine/sound/sound_mixer.h"
#include "engine/sound/sound_playback.h"

#include <algorithm>

namespace orbrush {

SoundVoice::SoundVoice(SoundMixer& mixer) : arrivals(mixer.arrivals) {}

SoundVoice::~SoundVoice() {
    Stop();
}

std::shared_ptr<SoundPlayback> SoundVoice::Start(std::shared_ptr<const SoundClip> started, float startVolume,
                                                 bool loops, double from) {
    auto target = arrivals.lock();
    if (!target || !started)
        return nullptr;
    auto playback = std::make_shared<SoundPlayback>(std::move(started), from);
    playback->volume = startVolume;
    playback->pitch = pitch;
    playback->loop = loops;
    std::lock_guard lock(target->mutex);
    target->playbacks.push_back(playback);
    return playback;
}

void SoundVoice::ApplySettings() {
    if (current) {
        current->volume = volume;
        current->pitch = pitch;
        current->loop = loop;
    }
    for (OneShot& shot : oneShots) {
        shot.playback->volume = volume * shot.scale;
        shot.playback->pitch = pitch;
    }
}

void SoundVoice::SetVolume(float value) {
    volume = std::clamp(value, 0.0f, 1.0f);
    ApplySettings();
}

void SoundVoice::SetPitch(float value) {
    pitch = value;
    ApplySettings();
}

void SoundVoice::SetLoop(bool value) {
    loop = value;
    ApplySettings();
}

void SoundVoice::SetClip(std::shared_ptr<const SoundClip> value) {
    if (value == clip)
        return;
    if (current)
        current->stopped = true;
    current = nullptr;
    clip = std::move(value);
}

void SoundVoice::Play() {
    PlayFrom(0);
}

void SoundVoice::PlayFrom(double seconds) {
    if (current)
        current->stopped = true;
    current = Start(clip, volume, loop, seconds);
}

void SoundVoice::Stop() {
    if (current)
        current->stopped = true;
    current = nullptr;
    for (OneShot& shot : oneShots)
        shot.playback->stopped = true;
    oneShots.clear();
}

bool SoundVoice::IsPlaying() const {
    return current && !current->finished;
}

double SoundVoice::Time() const {
    return current && !current->finished ? current->Seconds() : 0;
}

void SoundVoice::PlayOneShot(std::shared_ptr<const SoundClip> shot, float scale) {
    std::erase_if(oneShots, [](const OneShot& old) { return old.playback->finished.load(); });
    if (auto playback = Start(std::move(shot), volume * scale, false))
        oneShots.push_back({playback, scale});
}

} // namespace orbrush
