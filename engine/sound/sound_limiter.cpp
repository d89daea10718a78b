#include "engine/sound/sound_limiter.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

namespace {

constexpr float CEILING = 0.89f;
constexpr float RECOVERY = 0.01f;
/// Below it a sample passes unchanged; above, it is bent so that it never leaves ROOF.
constexpr float KNEE = 0.9f, ROOF = 0.98f;

float Bend(float sample) {
    float size = std::abs(sample);
    if (size <= KNEE)
        return sample;
    return std::copysign(KNEE + (ROOF - KNEE) * std::tanh((size - KNEE) / (ROOF - KNEE)), sample);
}

} // namespace

void SoundLimiter::Apply(float* stereo, int frames) {
    float peak = 0;
    for (int i = 0; i < 2 * frames; ++i)
        peak = std::max(peak, std::abs(stereo[i]));
    float allowed = peak > CEILING ? CEILING / peak : 1;
    float next = std::min(allowed, gain + (1 - gain) * RECOVERY);
    if (gain == 1 && next == 1)
        return;
    for (int i = 0; i < frames; ++i) {
        float now = gain + (next - gain) * float(i + 1) / float(frames);
        stereo[2 * i] = Bend(stereo[2 * i] * now);
        stereo[2 * i + 1] = Bend(stereo[2 * i + 1] * now);
    }
    gain = next > 0.9999f ? 1 : next;
}

} // namespace orbrush
