#include "game/ui/layout/blurred_scene.h"

#include <array>
#include <cmath>

namespace orbrush {
namespace {

constexpr int SIDE = 28;                          // pixels of the result, both ways
constexpr int SAMPLES = 12;                       // of the screen, both ways, for each of them
constexpr float BRIGHTNESS = 0.55f, VIVID = 1.4f; // the mean of many colours is greyer than each

using Channels = std::array<float, 3>;
using Field = std::array<std::array<Channels, SIDE>, SIDE>;

Channels MeanOf(const Pixels& screen, float left, float top, float width, float height) {
    Channels sum{};
    for (int i = 0; i < SAMPLES * SAMPLES; ++i) {
        const float x = left + width * (float(i % SAMPLES) + 0.5f) / SAMPLES;
        const float y = top + height * (float(i / SAMPLES) + 0.5f) / SAMPLES;
        const uint32_t pixel = screen.At(int(x), int(y));
        for (int channel = 0; channel < 3; ++channel)
            sum[size_t(channel)] += float(pixel >> (8 * channel) & 255) / (SAMPLES * SAMPLES);
    }
    return sum;
}

Field Softened(const Field& field) {
    Field soft{};
    for (int i = 0; i < SIDE * SIDE * 9; ++i) {
        const int x = i / 9 % SIDE, y = i / 9 / SIDE;
        const int fromX = std::clamp(x + i % 3 - 1, 0, SIDE - 1),
                  fromY = std::clamp(y + i / 3 % 3 - 1, 0, SIDE - 1);
        for (size_t channel = 0; channel < 3; ++channel)
            soft[size_t(y)][size_t(x)][channel] += field[size_t(fromY)][size_t(fromX)][channel] / 9;
    }
    return soft;
}

} // namespace

Picture BlurredScene(const Pixels& screen, const PixelArea& part) {
    const float zoom =
        std::min(float(part.Width()) / float(screen.width), float(part.Height()) / float(screen.height));
    const float width = float(screen.width) * zoom, height = float(screen.height) * zoom;
    const float left = float(part.left) + (float(part.Width()) - width) / 2,
                top = float(part.top) + (float(part.Height()) - height) / 2;
    Field field;
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x)
            field[size_t(y)][size_t(x)] = MeanOf(screen, left + width * float(x) / SIDE,
                                                 top + height * float(y) / SIDE, width / SIDE, height / SIDE);
    field = Softened(Softened(field));
    Pixels result(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x) {
            const Channels& mean = field[size_t(y)][size_t(x)];
            const float grey = (mean[0] + mean[1] + mean[2]) / 3;
            uint32_t pixel = 0xFF000000;
            for (int channel = 0; channel < 3; ++channel) {
                const float vivid = grey + (mean[size_t(channel)] - grey) * VIVID;
                pixel |= uint32_t(std::lround(std::clamp(vivid, 0.0f, 255.0f) * BRIGHTNESS)) << (8 * channel);
            }
            result.Row(y)[x] = pixel;
        }
    return MakePicture(result, 1, "blurred scene");
}

} // namespace orbrush
