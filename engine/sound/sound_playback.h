#pragma once

#include "engine/sound/sound_clip.h"

#include <atomic>

namespace orbrush {

/// One clip that is sounding. The game sets the atomic members; all others belong to the mixing side.
class SoundPlayback {
public:
    explicit SoundPlayback(std::shared_ptr<const SoundClip> clip, double from = 0)
        : clip(std::move(clip)), position(int64_t(from * this->clip->Rate()) * ONE_FRAME) {}

    const std::shared_ptr<const SoundClip> clip;
    std::atomic<float> volume = 1;
    std::atomic<float> pitch = 1;
    std::atomic<bool> loop = false;
    std::atomic<bool> stopped = false;
    std::atomic<bool> finished = false;

    double Seconds() const { return double(position.load()) / double(ONE_FRAME) / clip->Rate(); }

    /// Adds up to SOUND_PIECE stereo frames to `output`.
    void Mix(float* output, int frames);
    /// Moves on as Mix does, without sounding.
    void Skip(int64_t frames);

private:
    static constexpr int64_t ONE_FRAME = int64_t(1) << 32;

    int64_t Step() const;
    bool MoveTo(int64_t next);
    float SampleAt(int64_t frame, int channel, bool wraps) const;
    void ReadFrame(int64_t place, bool wraps, float& left, float& right) const;

    /// In frames of the clip, with 32 bits behind the point: whole steps stay exact for months.
    std::atomic<int64_t> position = 0;
    float gain = 0;
    bool hasGain = false;
};

/// Volumes glide within pieces of this many frames.
constexpr int SOUND_PIECE = 64;

} // namespace orbrush
