#pragma once

#include "engine/sound/sound_limiter.h"
#include "engine/sound/sound_voice.h"

#include <atomic>
#include <map>
#include <mutex>

namespace orbrush {

class Loudspeakers;

/// What the game has started since the mixing side last looked.
struct SoundArrivals {
    std::mutex mutex;
    std::vector<std::shared_ptr<SoundPlayback>> playbacks;
};

enum class SoundOutput {
    /// The loudspeakers; silence when there are none.
    Device,
    /// None: sound moves on only by Advance and Render.
    Manual
};

/// Adds up everything that sounds. While the loudspeakers play, the game's thread and the mixing side share a
/// lock only to hand over new sounds, never while mixing.
class SoundMixer {
public:
    /// Clips are files of `folder`: "effects/sfxUI/button" is effects/sfxUI/button.wav.
    SoundMixer(std::filesystem::path folder, SoundOutput output);
    ~SoundMixer();
    SoundMixer(const SoundMixer&) = delete;

    /// Reads each clip once. A missing one is logged once and gives a soft blip.
    std::shared_ptr<const SoundClip> Load(const std::string& name);
    /// Null when there is no such clip.
    std::shared_ptr<const SoundClip> Find(const std::string& name);

    /// While suspended, nothing sounds and every sound keeps its place.
    void SetSuspended(bool value);

    /// To be called in every frame. While no loudspeakers play it moves all sounds on, so that they end when
    /// they should; otherwise it does nothing.
    void Advance(double seconds);
    /// Without loudspeakers: what would sound next, as stereo frames.
    std::vector<float> Render(int frames);

    /// From now on Advance mixes what it only skips otherwise, to be heard here by who measures it.
    void SetListenedTo(bool value) { isListenedTo = value; }
    const std::vector<float>& Heard() const { return heard; }
    const std::vector<std::shared_ptr<SoundPlayback>>& Playing() const { return playing; }
    float LimiterGain() const { return limiter.Gain(); }

private:
    friend class SoundVoice;

    void TakeArrivals();
    void Mix(float* output, int frames);

    std::filesystem::path folder;
    std::map<std::string, std::shared_ptr<const SoundClip>> clips;
    std::shared_ptr<SoundArrivals> arrivals = std::make_shared<SoundArrivals>();
    std::atomic<bool> suspended = false;
    double advanceRest = 0;
    bool isListenedTo = false;
    std::vector<float> heard;

    // Of the mixing side alone: the game's thread when no loudspeakers play.
    std::mutex mixing;
    std::vector<std::shared_ptr<SoundPlayback>> playing;
    SoundLimiter limiter;
    float masterGain = 1;

    std::unique_ptr<Loudspeakers> loudspeakers; // the last member: they call the mixer until they are gone
};

} // namespace orbrush
