#pragma once

#include <cstdint>

namespace orbrush {

/// Small, fast and the same everywhere, so that a seed replays a whole game.
class Random {
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }

    void Seed(uint64_t seed) {
        state = seed + STEP;
        Next();
    }

    /// What is drawn from a number. Those of neighbours have nothing in common.
    static constexpr uint64_t Scatter(uint64_t number) {
        uint64_t z = number + STEP;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
        return z ^ (z >> 31);
    }

    uint64_t Next() {
        const uint64_t drawn = Scatter(state);
        state += STEP;
        return drawn;
    }

    /// Whole numbers from low up to, but without, highExclusive; low when the range is empty.
    int Range(int low, int highExclusive) {
        if (highExclusive <= low)
            return low;
        return low + int(Next() % uint64_t(int64_t(highExclusive) - low));
    }

    /// From low to high, both ends possible.
    float Range(float low, float high) { return low + (high - low) * Unit(); }

    /// 0 to 1, both ends possible.
    float Unit() { return float(Next() >> 40) / float((1 << 24) - 1); }

private:
    static constexpr uint64_t STEP = 0x9E3779B97F4A7C15ull;
    uint64_t state = 0;
};

} // namespace orbrush
