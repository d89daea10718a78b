#pragma once

namespace orbrush {

/// Turns the whole mix down for a moment when many sounds meet, in place of a crackle.
class SoundLimiter {
public:
    void Apply(float* stereo, int frames);
    /// 1 while it leaves the mix as it is.
    float Gain() const { return gain; }

private:
    float gain = 1;
};

} // namespace orbrush
