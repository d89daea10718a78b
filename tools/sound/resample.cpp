#include "tools/sound/resample.h"

#include <algorithm>
#include <cmath>

namespace orbrush::synth {

namespace {

constexpr int REACH = 16;    // samples to each side
constexpr int PLACES = 2048; // between two samples

/// For each place between two samples, how much its neighbours count: all that the new rate can hold, no
/// more.
std::vector<float> Weights(double share) {
    std::vector<float> weights;
    for (int place = 0; place < PLACES; ++place) {
        const size_t first = weights.size();
        double sum = 0;
        for (int i = 1 - REACH; i <= REACH; ++i) {
            const double away = i - double(place) / PLACES, turn = M_PI * away * share;
            const double window = 0.5 + 0.5 * std::cos(M_PI * away / REACH);
            weights.push_back(float(std::abs(turn) < 1e-9 ? window : window * std::sin(turn) / turn));
            sum += weights.back();
        }
        for (size_t i = first; i < weights.size(); ++i)
            weights[i] = float(weights[i] / sum);
    }
    return weights;
}

} // namespace

Samples ResampleLoop(const Samples& loop, int rate) {
    const std::vector<float> weights = Weights(0.94 * rate / RATE);
    const size_t size = loop.size();
    Samples result(size_t(std::llround(double(size) * rate / RATE)));
    for (size_t n = 0; n < result.size(); ++n) {
        const double at = double(n) * double(size) / double(result.size());
        const size_t before = size_t(at), place = size_t((at - double(before)) * PLACES);
        const float* weight = &weights[place * 2 * REACH];
        size_t from = (before + size + 1 - REACH) % size;
        Frame sum;
        for (size_t i = 0; i < 2 * REACH; ++i) {
            sum.left += weight[i] * loop[from].left;
            sum.right += weight[i] * loop[from].right;
            if (++from == size)
                from = 0;
        }
        result[n] = sum;
    }
    return result;
}

} // namespace orbrush::synth
