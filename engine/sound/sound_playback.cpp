#include "engine/sound/sound_playback.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

namespace {

/// A full change of volume takes four pieces, 6 ms: too short to notice, too long to click.
constexpr float GAIN_STEP = 0.25f;

float Approach(float from, float to) {
    return from + std::clamp(to - from, -GAIN_STEP, GAIN_STEP);
}

} // namespace

int64_t SoundPlayback::Step() const {
    double step = std::clamp(double(pitch.load()), 0.01, 16.0) * clip->Rate() / SOUND_RATE;
    return int64_t(std::llround(step * double(ONE_FRAME)));
}

/// Sets the place, wrapped round in a loop. Returns false at the end of the clip.
bool SoundPlayback::MoveTo(int64_t next) {
    int64_t end = clip->Frames() * ONE_FRAME;
    if (next >= end) {
        if (!loop) {
            position = end;
            finished = true;
            return false;
        }
        next %= end;
    }
    position = next;
    return true;
}

float SoundPlayback::SampleAt(int64_t frame, int channel, bool wraps) const {
    int64_t count = clip->Frames();
    if (frame < 0 || frame >= count) {
        if (!wraps)
            return 0;
        frame = (frame + count) % count;
    }
    return float(clip->Samples()[frame * clip->Channels() + channel]) * (1 / 32768.0f);
}

void SoundPlayback::ReadFrame(int64_t place, bool wraps, float& left, float& right) const {
    int64_t frame = place / ONE_FRAME;
    float part = float(place % ONE_FRAME) / float(ONE_FRAME);
    auto read = [&](int channel) {
        float now = SampleAt(frame, channel, wraps);
        if (part == 0)
            return now;
        // A smooth curve through the four nearest samples: straight lines would hiss.
        float before = SampleAt(frame - 1, channel, wraps), next = SampleAt(frame + 1, channel, wraps);
        float after = SampleAt(frame + 2, channel, wraps);
        float slope = (next - before) * 0.5f, nextSlope = (after - now) * 0.5f;
        float bend = 2 * (now - next) + slope + nextSlope;
        return ((bend * part + (next - now - slope - bend)) * part + slope) * part + now;
    };
    left = read(0);
    right = clip->Channels() == 2 ? read(1) : left;
}

void SoundPlayback::Mix(float* output, int frames) {
    const float wanted = stopped ? 0.0f : volume.load();
    if (!hasGain) {
        // What begins at silence needs no fade, and a pop keeps its edge. Looped music begins in full sound.
        constexpr float SILENCE = 0.002f;
        float left = 0, right = 0;
        ReadFrame(position, false, left, right);
        bool beginsSilent = std::abs(left) < SILENCE && std::abs(right) < SILENCE;
        gain = beginsSilent ? wanted : 0;
        hasGain = true;
    }
    if (stopped && gain == 0) {
        finished = true;
        return;
    }
    const float next = Approach(gain, wanted), slope = (next - gain) / float(frames);
    int64_t step = Step();
    bool wraps = loop;
    for (int i = 0; i < frames; ++i) {
        float left = 0, right = 0;
        ReadFrame(position.load(std::memory_order_relaxed), wraps, left, right);
        output[2 * i] += left * (gain + slope * float(i));
        output[2 * i + 1] += right * (gain + slope * float(i));
        if (!MoveTo(position.load(std::memory_order_relaxed) + step))
            break;
    }
    gain = next;
}

void SoundPlayback::Skip(int64_t frames) {
    if (stopped)
        finished = true;
    else
        MoveTo(position + Step() * frames);
}

} // namespace orbrush
