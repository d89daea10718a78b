#include "game/daily/scratch/scratch_mask.h"

#include <cmath>

namespace orbrush {
namespace {

uint32_t Faded(uint32_t pixel, uint32_t gone) {
    const uint32_t left = 256 - gone - (gone >> 7);
    return ((pixel & 0xFF00FF) * left >> 8 & 0xFF00FF) | ((pixel >> 8 & 0xFF00FF) * left & 0xFF00FF00);
}

} // namespace

ScratchMask::ScratchMask(const Picture& coverPicture, const Picture& brushPicture)
    : cover(PixelsOf(coverPicture)), left(cover), scale(coverPicture->scale) {
    mask = {cover.width, cover.height, std::vector<uint8_t>(cover.data.size())};
    const Pixels stamp = PixelsOf(brushPicture);
    const Vec2 size = brushPicture->Size() / IMAGE_SIZE;
    brush.width = std::max(1, int(size.x * float(cover.width)));
    brush.height = std::max(1, int(size.y * float(cover.height)));
    for (int y = 0; y < brush.height; ++y)
        for (int x = 0; x < brush.width; ++x)
            brush.values.push_back(
                uint8_t(stamp.At(x * stamp.width / brush.width, y * stamp.height / brush.height) >> 24));
}

void ScratchMask::CutHole(Vec2 place) {
    Stamp(int(place.x * float(cover.width)) - brush.width / 2,
          int((1 - place.y) * float(cover.height)) - brush.height / 2);
}

void ScratchMask::CutLine(Vec2 from, Vec2 to) {
    const Vec2 way = (to - from) * Vec2{float(cover.width), float(cover.height)};
    const int steps = 1 + int(way.Length() / float(std::max(1, std::min(brush.width, brush.height) / 5)));
    for (int i = 1; i <= steps; ++i)
        CutHole(Lerp(from, to, float(i) / float(steps)));
}

void ScratchMask::Stamp(int x, int y) {
    const PixelArea area =
        PixelArea{x, y, x + brush.width, y + brush.height}.Within({0, 0, cover.width, cover.height});
    for (int row = area.top; row < area.bottom; ++row)
        for (int column = area.left; column < area.right; ++column) {
            uint8_t& gone = mask.At(column, row);
            const uint32_t more = brush.At(column - x, row - y);
            if (gone == 255 || more == 0)
                continue;
            gone = uint8_t(gone + (255u - gone) * more / 255);
            left.Row(row)[column] = Faded(cover.At(column, row), gone);
        }
}

float ScratchMask::Percent() const {
    const int side = cover.width / 12, end = cover.height / 7; // few reach the rim
    const int width = int(float(cover.width) - 1.9f * float(side)),
              height = int(float(cover.height) - 3.3f * float(end));
    int gone = 0;
    for (int y = cover.height - end - height; y < cover.height - end; ++y)
        for (int x = side; x < side + width; ++x)
            gone += mask.At(x, y) == 255;
    return width > 0 && height > 0 ? float(gone) * 100 / float(width * height) : 0;
}

} // namespace orbrush
