#include "engine/sound/sound_mixer.h"

#include "engine/base/log.h"
#include "engine/sound/loudspeakers.h"
#include "engine/sound/sound_playback.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace orbrush {

SoundMixer::SoundMixer(std::filesystem::path folder, SoundOutput output) : folder(std::move(folder)) {
    if (output == SoundOutput::Manual)
        return;
    loudspeakers = std::make_unique<Loudspeakers>([this](float* output, int frames) {
        std::lock_guard lock(mixing);
        Mix(output, frames);
    });
}

SoundMixer::~SoundMixer() = default;

void SoundMixer::SetSuspended(bool value) {
    suspended = value;
    if (loudspeakers)
        loudspeakers->SetInUse(!value);
}

std::shared_ptr<const SoundClip> SoundMixer::Find(const std::string& name) {
    auto known = clips.find(name);
    if (known != clips.end())
        return known->second->IsPlaceholder() ? nullptr : known->second;
    std::filesystem::path file = folder / (name + ".wav");
    if (!std::filesystem::exists(file))
        return nullptr;
    try {
        return clips[name] = SoundClip::Open(name, file);
    } catch (const std::runtime_error& error) {
        LogWarning(std::string("Broken sound, a blip stands in: ") + error.what());
        clips[name] = SoundClip::Placeholder(name);
        return nullptr;
    }
}

std::shared_ptr<const SoundClip> SoundMixer::Load(const std::string& name) {
    if (auto clip = Find(name))
        return clip;
    auto& clip = clips[name];
    if (!clip) {
        LogWarning("Missing sound, a blip stands in: " + (folder / (name + ".wav")).string());
        clip = SoundClip::Placeholder(name);
    }
    return clip;
}

void SoundMixer::TakeArrivals() {
    std::lock_guard lock(arrivals->mutex);
    playing.insert(playing.end(), arrivals->playbacks.begin(), arrivals->playbacks.end());
    arrivals->playbacks.clear();
}

void SoundMixer::Mix(float* output, int frames) {
    TakeArrivals();
    std::fill(output, output + 2 * frames, 0.0f);
    while (frames > 0) {
        int piece = std::min(frames, SOUND_PIECE);
        float nextGain = std::clamp(masterGain + (suspended ? -0.25f : 0.25f), 0.0f, 1.0f);
        if (masterGain > 0 || nextGain > 0) {
            for (auto& playback : playing)
                if (!playback->finished)
                    playback->Mix(output, piece);
            for (int i = 0; i < 2 * piece && (masterGain < 1 || nextGain < 1); ++i)
                output[i] *= masterGain + (nextGain - masterGain) * float(i / 2) / float(piece);
            limiter.Apply(output, piece);
        }
        masterGain = nextGain;
        output += 2 * piece;
        frames -= piece;
    }
    std::erase_if(playing, [](const auto& playback) { return playback->finished.load(); });
}

void SoundMixer::Advance(double seconds) {
    if (suspended || (loudspeakers && loudspeakers->ArePlaying()))
        return;
    std::lock_guard lock(mixing);
    double frames = seconds * SOUND_RATE + advanceRest;
    // A sixtieth of a second is 735 frames, though its binary form falls a hair short.
    int64_t whole = int64_t(std::floor(frames + 1e-6));
    advanceRest = frames - double(whole);
    if (isListenedTo) {
        heard = Render(int(whole));
        return;
    }
    TakeArrivals();
    for (auto& playback : playing)
        playback->Skip(whole);
    std::erase_if(playing, [](const auto& playback) { return playback->finished.load(); });
}

std::vector<float> SoundMixer::Render(int frames) {
    std::vector<float> output(size_t(frames) * 2);
    if (!loudspeakers)
        Mix(output.data(), frames);
    return output;
}

} // namespace orbrush
