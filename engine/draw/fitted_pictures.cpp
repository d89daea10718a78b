#include "engine/draw/fitted_pictures.h"

#include "engine/draw/page.h"
#include "engine/draw/resample.h"

#include <chrono>
#include <cmath>
#include <utility>

namespace orbrush {
namespace {

// Pixels. Those take a millisecond, and the second ones several. What grows between its borders is made in
// every frame, so other threads only help where it fills much of the screen.
constexpr int LARGE = 1 << 16, LARGE_TO_STRETCH = 1 << 19;

Texels TexelsOf(const Sprite& sprite, const Pixels& page) {
    const PixelArea area = sprite.SoftArea();
    if (sprite.x < 1 || sprite.y < 1 || sprite.x + sprite.width >= page.width ||
        sprite.y + sprite.height >= page.height)
        return {}; // the page could not be read
    return {page.Row(sprite.y + area.top) + sprite.x + area.left, page.width, area.Width(), area.Height()};
}

/// Whether nothing is on the slanted line that cuts so much off each corner.
bool IsEmptyAcross(const Texels& texels, int corner) {
    const auto at = [&](int x, int y) { return texels.first[std::ptrdiff_t(y) * texels.stride + x]; };
    const int right = texels.width - 1, bottom = texels.height - 1;
    for (int x = 0; x <= corner; ++x)
        if (const int y = corner - x;
            at(x, y) | at(right - x, y) | at(x, bottom - y) | at(right - x, bottom - y))
            return false;
    return true;
}

size_t BytesOf(const Picture& picture) {
    return picture ? picture->page->Bytes() : 0;
}

/// Two borders that don't fit side by side share the room.
void ShareRoom(int& first, int& second, int room) {
    if (first + second <= room)
        return;
    first = first * room / std::max(1, first + second);
    second = room - first;
}

struct Borders {
    int left, top, right, bottom;
};

/// With room for a border of one pixel around it.
Pixels Stretch(const Texels& full, const Borders& own, int width, int height) {
    Pixels stretched(width + 2, height + 2);
    Borders to = own;
    ShareRoom(to.left, to.right, width);
    ShareRoom(to.top, to.bottom, height);
    const int fromX[4] = {0, own.left, full.width - own.right, full.width};
    const int fromY[4] = {0, own.top, full.height - own.bottom, full.height};
    const int toX[4] = {0, to.left, width - to.right, width};
    const int toY[4] = {0, to.top, height - to.bottom, height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            Resample({full.first + std::ptrdiff_t(fromY[row]) * full.stride + fromX[column], full.stride,
                      fromX[column + 1] - fromX[column], fromY[row + 1] - fromY[row]},
                     stretched, {1 + toX[column], 1 + toY[row], 1 + toX[column + 1], 1 + toY[row + 1]});
    return stretched;
}

} // namespace

FittedPictures::Entry& FittedPictures::Find(const Picture& picture, int width, int height, Way way) {
    const Key key{&*picture, width, height, way};
    auto known = byKey.find(key);
    if (known != byKey.end()) {
        entries.splice(entries.begin(), entries, known->second);
        return *known->second;
    }
    entries.push_front({key, picture});
    byKey[key] = entries.begin();
    while (entries.size() > 1 && (bytes > ROOM || entries.size() > 4000)) {
        bytes -= BytesOf(entries.back().result);
        byKey.erase(entries.back().key);
        entries.pop_back();
    }
    return entries.front();
}

Picture FittedPictures::Keep(Entry& entry, Picture result) {
    entry.result = std::move(result);
    bytes += BytesOf(entry.result);
    return entry.result;
}

void FittedPictures::NextFrame(bool isHurried) {
    ++frame;
    isInHurry = isHurried;
    isWaiting = false;
}

/// None as long as there is no time for it, or another thread isn't done.
Picture FittedPictures::Make(Entry& entry, bool isLarge, const std::function<Making()>& prepare) {
    if (entry.result)
        return entry.result;
    const bool isLate = isInHurry && isLarge;
    if (!entry.coming.valid()) {
        if (!isLate && !hasTime())
            return {};
        Making make = prepare();
        if (!isLate)
            return Keep(entry, make());
        entry.coming = std::async(std::launch::async, std::move(make));
    }
    if (isInHurry && entry.coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
        isWaiting = true;
        return {};
    }
    return Keep(entry, entry.coming.get());
}

Picture FittedPictures::Stretched(const Picture& picture, int width, int height) {
    if (width <= 0 || height <= 0 || (width == picture->fullWidth && height == picture->fullHeight))
        return picture;
    Entry& entry = Find(picture, width, height, STRETCHED);
    return Make(entry, width * height > LARGE_TO_STRETCH, [&]() -> Making {
        std::shared_ptr<const Pixels> page = picture->page->Get();
        Texels full = TexelsOf(*picture, *page);
        if (full.width != picture->fullWidth || full.height != picture->fullHeight || picture->offsetX > 0 ||
            picture->offsetY > 0) {
            page = std::make_shared<const Pixels>(PixelsOf(picture));
            full = {page->data.data(), page->width, page->width, page->height};
        }
        const Borders borders{picture->left, picture->top, picture->right, picture->bottom};
        return [=, scale = picture->scale, name = picture->name] {
            (void)page; // holds the texels
            return MakeBordered(Stretch(full, borders, width, height), scale, name);
        };
    });
}

bool FittedPictures::IsStretching(const Picture& picture, int width, int height) {
    return Find(picture, width, height, STRETCHED).coming.valid();
}

/// The picture's soft area in another size.
Picture FittedPictures::Remake(Entry& entry, PictureSize size, bool mirrorX, bool mirrorY) {
    return Make(entry, size.width * size.height > LARGE, [&]() -> Making {
        const Sprite& from = *entry.source;
        const std::shared_ptr<const Pixels> page = from.page->Get();
        return [=, texels = TexelsOf(from, *page), scale = from.scale, name = from.name] {
            Pixels made(size.width + 2, size.height + 2);
            Resample(texels, made, {1, 1, size.width + 1, size.height + 1}, mirrorX, mirrorY);
            (void)page; // holds the texels
            return MakeBordered(std::move(made), scale, name);
        };
    });
}

Picture FittedPictures::Resized(const Picture& picture, int width, int height, Vec2 exactSize) {
    Entry& entry = Find(picture, width, height, RESIZED);
    if (entry.exactSize != exactSize || entry.lastAsked < frame - 1)
        entry.askedSince = frame;
    entry.exactSize = exactSize;
    entry.lastAsked = frame;
    if (entry.askedSince == frame)
        return {};
    return Remake(entry, {std::abs(width), std::abs(height)}, width < 0, height < 0);
}

bool FittedPictures::KeepsSize(const Picture& picture, Vec2 exactSize) {
    const Vec2 last = std::exchange(Find(picture, 0, 0, OWN).exactSize, exactSize);
    return last == Vec2() || last == exactSize;
}

int FittedPictures::EmptyCorners(const Picture& picture) {
    int& corners = Find(picture, 0, 0, OWN).emptyCorners;
    if (corners < 0) {
        const Texels texels = TexelsOf(*picture, *picture->page->Get());
        const int most = std::min(texels.width, texels.height) / 2;
        for (corners = 0; corners < most && IsEmptyAcross(texels, corners);)
            ++corners;
    }
    return corners;
}

Picture FittedPictures::Halved(const Picture& picture) {
    const PixelArea area = picture->SoftArea();
    return Remake(Find(picture, 0, 0, HALVED),
                  {std::max(1, area.Width() / 2), std::max(1, area.Height() / 2)}, false, false);
}

} // namespace orbrush
