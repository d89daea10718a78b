#include "engine/draw/atlas.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/page.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <sstream>
#include <utility>

namespace orbrush {
namespace {

constexpr size_t MOST_PAGES = 1000;
constexpr float ROUNDING_ERROR = 0.01f; // pixels
constexpr int BORDER = 1;               // around each picture on its page

/// A line of the index; the number of the page apart from it.
bool ReadSprite(const std::string& line, Sprite& s, size_t& page) {
    std::istringstream words(line);
    words >> s.name >> page >> s.x >> s.y >> s.width >> s.height >> s.offsetX >> s.offsetY >> s.fullWidth >>
        s.fullHeight >> s.pivot.x >> s.pivot.y >> s.left >> s.top >> s.right >> s.bottom >> s.opaque;
    return words && page < MOST_PAGES && s.width >= 0 && s.height >= 0 && s.fullWidth > 0 && s.fullHeight > 0;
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

int ShrinkBorder(int border, int full, int bakedFull) {
    return int(std::round(float(border) * float(full) / float(bakedFull)));
}

PagePlan::Part Shrink(Sprite& s, float part) {
    const Axis across(s.fullWidth, s.offsetX, s.width, part, s.opaque);
    const Axis down(s.fullHeight, s.offsetY, s.height, part, s.opaque);
    const PixelArea soft = s.SoftArea();
    PagePlan::Part plan{.from = {s.x, s.y, s.x + s.width, s.y + s.height},
                        .left = across.begin,
                        .top = down.begin,
                        .width = across.shown,
                        .height = down.shown,
                        .isCutLeft = (soft.left < 0),
                        .isCutTop = (soft.top < 0),
                        .isCutRight = (soft.right > s.width),
                        .isCutBottom = (soft.bottom > s.height)};
    s.left = ShrinkBorder(s.left, across.full, s.fullWidth);
    s.right = std::min(ShrinkBorder(s.right, across.full, s.fullWidth), across.full - s.left);
    s.top = ShrinkBorder(s.top, down.full, s.fullHeight);
    s.bottom = std::min(ShrinkBorder(s.bottom, down.full, s.fullHeight), down.full - s.top);
    s.fullWidth = across.full;
    s.fullHeight = down.full;
    s.offsetX = across.offset;
    s.offsetY = down.offset;
    s.width = across.length;
    s.height = down.length;
    return plan;
}

/// In rows from the top, the highest ones first.
void PlaceInRows(const std::vector<Sprite*>& sprites, PagePlan& plan) {
    std::vector<size_t> order(sprites.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return sprites[i]->height; });
    int widest = 1, area = 0;
    for (const Sprite* sprite : sprites) {
        widest = std::max(widest, sprite->width + 2 * BORDER);
        area += (sprite->width + 2 * BORDER) * (sprite->height + 2 * BORDER);
    }
    plan.size.width = std::max(widest, int(std::sqrt(float(area)) * 1.1f));
    int x = 0, y = 0, rowHeight = 0;
    for (size_t i : order) {
        Sprite& sprite = *sprites[i];
        const int width = sprite.width + 2 * BORDER, height = sprite.height + 2 * BORDER;
        if (x + width > plan.size.width) {
            x = 0;
            y += std::exchange(rowHeight, 0);
        }
        rowHeight = std::max(rowHeight, height);
        sprite.x = x + BORDER;
        sprite.y = y + BORDER;
        plan.parts[i].to = {sprite.x, sprite.y, sprite.x + sprite.width, sprite.y + sprite.height};
        x += width;
    }
    plan.size.height = y + rowHeight;
}

} // namespace

Atlas::Atlas(const std::string& indexFile, float bakedScale, float wantedScale) {
    const float part = std::min(1.0f, wantedScale / bakedScale);
    std::vector<size_t> pageOf;
    std::istringstream lines(ReadFile(indexFile).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        Sprite sprite;
        size_t page = 0;
        if (!ReadSprite(line, sprite, page)) {
            LogError(indexFile + ": \"" + line + "\" describes no picture; bake the art again");
            continue;
        }
        sprite.scale = bakedScale * part;
        sprites.push_back(std::move(sprite));
        pageOf.push_back(page);
    }

    const size_t count = pageOf.empty() ? 0 : *std::ranges::max_element(pageOf) + 1;
    const std::string start = indexFile.substr(0, indexFile.size() - std::string_view(".atlas").size());
    for (size_t page = 0; page < count; ++page) {
        std::shared_ptr<PagePlan> plan;
        std::vector<Sprite*> own;
        for (size_t i = 0; i < sprites.size(); ++i)
            if (pageOf[i] == page)
                own.push_back(&sprites[i]);
        if (part < 1) {
            plan = std::make_shared<PagePlan>();
            for (Sprite* sprite : own)
                plan->parts.push_back(Shrink(*sprite, part));
            PlaceInRows(own, *plan);
        }
        pages.push_back(std::make_shared<Page>(start + "-" + std::to_string(page) + ".page", plan));
        for (Sprite* sprite : own)
            sprite->page = pages.back();
    }
}

} // namespace orbrush
