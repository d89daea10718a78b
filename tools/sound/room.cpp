#include "tools/sound/room.h"

#include <array>
#include <cmath>

namespace orbrush::synth {

namespace {

constexpr int LINES = 8;
/// Prime lengths, so that no two lines ring together.
constexpr std::array<int, LINES> LENGTHS = {1031, 1327, 1523, 1871, 2053, 2311, 2539, 2803};
constexpr int BEFORE = 661;
/// Walls and curtains take the highs first.
constexpr float DAMPING = 0.42f;

class DelayLine {
public:
    explicit DelayLine(int length) : samples(size_t(length)) {}
    float Read() const { return samples[place]; }
    void Write(float sample) {
        samples[place] = sample;
        if (++place == samples.size())
            place = 0;
    }

private:
    std::vector<float> samples;
    size_t place = 0;
};

/// Smears a click into a soft cloud before it reaches the room.
class Diffuser {
public:
    explicit Diffuser(int length) : line(length) {}
    float Next(float input) {
        float old = line.Read(), mixed = input - 0.6f * old;
        line.Write(mixed);
        return old + 0.6f * mixed;
    }

private:
    DelayLine line;
};

float ReadBetween(const Samples& samples, double place, float Frame::*side) {
    if (place < 0)
        return 0;
    size_t index = size_t(place);
    if (index + 1 >= samples.size())
        return 0;
    float part = float(place - double(index));
    return samples[index].*side * (1 - part) + samples[index + 1].*side * part;
}

} // namespace

void AddRoom(const Samples& input, double seconds, Samples& output) {
    std::vector<DelayLine> lines;
    std::array<float, LINES> gains{}, dulled{};
    for (int i = 0; i < LINES; ++i) {
        lines.emplace_back(LENGTHS[size_t(i)]);
        gains[size_t(i)] = float(std::pow(10, -3 * LENGTHS[size_t(i)] / (seconds * RATE)));
    }
    DelayLine before(BEFORE);
    Diffuser diffusers[] = {Diffuser(142), Diffuser(379), Diffuser(107), Diffuser(277)};
    for (size_t n = 0; n < output.size(); ++n) {
        float source = n < input.size() ? 0.5f * (input[n].left + input[n].right) : 0;
        float side = n < input.size() ? 0.5f * (input[n].left - input[n].right) : 0;
        float late = before.Read();
        before.Write(source);
        for (Diffuser& diffuser : diffusers)
            late = diffuser.Next(late);
        std::array<float, LINES> heard{};
        float sum = 0;
        for (size_t i = 0; i < LINES; ++i) {
            dulled[i] += (1 - DAMPING) * (lines[i].Read() - dulled[i]);
            heard[i] = dulled[i] * gains[i];
            sum += heard[i];
        }
        // Every line feeds all others, without loss.
        for (size_t i = 0; i < LINES; ++i)
            lines[i].Write(heard[i] - sum * (2.0f / LINES) + late + (i % 2 ? side : -side));
        output[n].left += 0.35f * (heard[0] - heard[2] + heard[4] - heard[6]);
        output[n].right += 0.35f * (heard[1] - heard[3] + heard[5] - heard[7]);
    }
}

void AddChorus(Samples& samples, double share) {
    Samples dry = samples;
    float kept = float(1 - 0.4 * share), added = float(0.6 * share);
    for (size_t n = 0; n < samples.size(); ++n) {
        double time = double(n) / RATE;
        double left = 0.013 + 0.0025 * std::sin(2 * M_PI * 0.61 * time);
        double right = 0.017 + 0.0025 * std::sin(2 * M_PI * 0.47 * time + 2);
        samples[n].left =
            kept * dry[n].left + added * ReadBetween(dry, double(n) - left * RATE, &Frame::left);
        samples[n].right =
            kept * dry[n].right + added * ReadBetween(dry, double(n) - right * RATE, &Frame::right);
    }
}

} // namespace orbrush::synth
