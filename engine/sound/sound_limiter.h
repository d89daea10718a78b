#pragma once

namespace orbrush {

/// Turns the whole mix down for a moment when many sounds meet, in place of a crackle.
class SoundLimiter {
public:
    void Apply(float* stereo, int frames);

private:
    float gain = 1;
};

} // namespace orbrush
