#include "tools/sound/loudness.h"

#include <algorithm>
#include <cmath>

namespace orbrush::synth {

namespace {

constexpr double SILENCE = -70;

/// The ear's weighting of ITU-R BS.1770: deep tones count less, high ones a little more.
class EarFilter {
public:
    EarFilter() {
        double warp = std::tan(M_PI * 1681.97 / RATE), gain = std::pow(10, 3.99984 / 20);
        double quality = 0.70718, bend = std::pow(gain, 0.49967);
        double norm = 1 + warp / quality + warp * warp;
        shelf = {(gain + bend * warp / quality + warp * warp) / norm, 2 * (warp * warp - gain) / norm,
                 (gain - bend * warp / quality + warp * warp) / norm, 2 * (warp * warp - 1) / norm,
                 (1 - warp / quality + warp * warp) / norm};
        warp = std::tan(M_PI * 38.1355 / RATE);
        quality = 0.50033;
        norm = 1 + warp / quality + warp * warp;
        deep = {1, -2, 1, 2 * (warp * warp - 1) / norm, (1 - warp / quality + warp * warp) / norm};
    }
    double Next(double sample) { return deep.Next(shelf.Next(sample)); }

private:
    struct Stage {
        double b0 = 1, b1 = 0, b2 = 0, a1 = 0, a2 = 0, first = 0, second = 0;
        double Next(double x) {
            double y = b0 * x + first;
            first = b1 * x - a1 * y + second;
            second = b2 * x - a2 * y;
            return y;
        }
    };
    Stage shelf, deep;
};

double Level(double power) {
    return power > 0 ? -0.691 + 10 * std::log10(power) : -200;
}

/// The power of every tenth of a second.
std::vector<double> Powers(const Samples& samples) {
    constexpr size_t STEP = RATE / 10;
    EarFilter left, right;
    std::vector<double> powers(samples.size() / STEP + 1);
    for (size_t i = 0; i < samples.size(); ++i) {
        double l = left.Next(samples[i].left), r = right.Next(samples[i].right);
        powers[i / STEP] += (l * l + r * r) / STEP;
    }
    return powers;
}

double MeanAbove(const std::vector<double>& blocks, double lowest) {
    double sum = 0, count = 0;
    for (double block : blocks)
        if (Level(block) > lowest) {
            sum += block;
            ++count;
        }
    return count > 0 ? Level(sum / count) : SILENCE;
}

} // namespace

double LoudestMoment(const Samples& samples) {
    std::vector<double> powers = Powers(samples);
    double loudest = powers[0] / 2;
    for (size_t i = 1; i < powers.size(); ++i)
        loudest = std::max(loudest, (powers[i] + powers[i - 1]) / 2);
    return Level(loudest);
}

double Loudness(const Samples& samples) {
    std::vector<double> powers = Powers(samples), blocks;
    if (powers.size() < 4)
        return LoudestMoment(samples);
    for (size_t i = 0; i + 4 <= powers.size(); ++i)
        blocks.push_back((powers[i] + powers[i + 1] + powers[i + 2] + powers[i + 3]) / 4);
    return MeanAbove(blocks, MeanAbove(blocks, SILENCE) - 10);
}

double Peak(const Samples& samples) {
    float peak = 0;
    for (const Frame& frame : samples)
        peak = std::max({peak, std::abs(frame.left), std::abs(frame.right)});
    return peak;
}

} // namespace orbrush::synth
