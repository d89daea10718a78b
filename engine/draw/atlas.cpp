#include "engine/draw/atlas.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/page.h"
#include "engine/draw/picture_file.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <sstream>

namespace orbrush {
namespace {

constexpr int LONGEST_SIDE = 16384;
constexpr float ROUNDING_ERROR = 0.01f; // pixels

/// A line of the index. The scale is yet without that of the whole atlas: above 1 for a picture that is also
/// shown enlarged.
bool ReadSprite(const std::string& line, Sprite& s, PackedPixels& packed) {
    std::istringstream words(line);
    words >> s.name >> packed.begin >> packed.length >> s.width >> s.height >> s.offsetX >> s.offsetY >>
        s.fullWidth >> s.fullHeight >> s.pivot.x >> s.pivot.y >> s.left >> s.top >> s.right >> s.bottom >>
        s.scale >> s.opaque;
    s.x = s.y = 1;
    packed.size = {s.width + 2, s.height + 2};
    return words && s.width > 0 && s.height > 0 && s.width < LONGEST_SIDE && s.height < LONGEST_SIDE &&
           s.fullWidth > 0 && s.fullHeight > 0 && s.scale > 0;
}

/// One axis of a picture that shrinks. Its filled part takes all pixels that it touches.
struct Axis {
    int full, offset, length;
    float begin, shown; // of the baked part, in its pixels

    Axis(int bakedFull, int bakedOffset, int bakedLength, float part, bool isOpaque) {
        const float exact = float(bakedFull) * part;
        // Opaque ones meet others: better a pixel too much than a gap.
        full = std::max(1, int(isOpaque ? std::ceil(exact - ROUNDING_ERROR) : std::round(exact)));
        const float ratio = float(full) / float(bakedFull);
        offset = int(std::floor(float(bakedOffset) * ratio + ROUNDING_ERROR));
        length = int(std::ceil(float(bakedOffset + bakedLength) * ratio - ROUNDING_ERROR)) - offset;
        begin = float(offset) / ratio - float(bakedOffset);
        shown = float(length) / ratio;
    }
};

/// Between the borders stays at least a pixel to be stretched, or panels in small windows would be hollow.
void ShrinkBorders(int& first, int& second, int full, int bakedFull) {
    const auto shrunk = [=](int border, int room) {
        return std::clamp(int(std::round(float(border) * float(full) / float(bakedFull))), 0, room);
    };
    first = shrunk(first, full - 1);
    second = shrunk(second, full - 1 - first);
}

Shrinking Shrink(Sprite& s, float part) {
    const Axis across(s.fullWidth, s.offsetX, s.width, part, s.opaque);
    const Axis down(s.fullHeight, s.offsetY, s.height, part, s.opaque);
    const PixelArea soft = s.SoftArea();
    const Shrinking shrinking{.size = {across.length, down.length},
                              .left = across.begin,
                              .top = down.begin,
                              .width = across.shown,
                              .height = down.shown,
                              .isCutLeft = (soft.left < 0),
                              .isCutTop = (soft.top < 0),
                              .isCutRight = (soft.right > s.width),
                              .isCutBottom = (soft.bottom > s.height)};
    ShrinkBorders(s.left, s.right, across.full, s.fullWidth);
    ShrinkBorders(s.top, s.bottom, down.full, s.fullHeight);
    s.fullWidth = across.full;
    s.fullHeight = down.full;
    s.offsetX = across.offset;
    s.offsetY = down.offset;
    s.width = across.length;
    s.height = down.length;
    return shrinking;
}

} // namespace

std::vector<Sprite> ReadAtlas(const std::string& indexFile, float bakedScale, float wantedScale) {
    const float part = std::min(1.0f, wantedScale / bakedScale);
    const auto file =
        std::make_shared<PictureFile>(std::filesystem::path(indexFile).replace_extension(".pixels"));
    std::vector<Sprite> sprites;
    const std::optional<std::string> index = ReadFile(indexFile);
    if (!index)
        LogError(indexFile + " can't be read, so its pictures are missing; bake the art again");
    std::istringstream lines(index.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        Sprite sprite;
        PackedPixels packed{file};
        if (!ReadSprite(line, sprite, packed)) {
            LogError(indexFile + ": \"" + line + "\" describes no picture; bake the art again");
            continue;
        }
        sprite.scale *= bakedScale * part;
        if (part < 1)
            packed.shrinking = Shrink(sprite, part);
        sprite.page = std::make_shared<Page>(std::move(packed));
        sprites.push_back(std::move(sprite));
    }
    return sprites;
}

} // namespace orbrush
