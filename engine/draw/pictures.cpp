/*
 * Keeps all pictures by name, read from the baked folder that suits the wanted scale, and frees
 * unpacked pages that haven't been shown for long. Whoever holds a picture shares its sprite with
 * the map, so Fit() can exchange the contents of all sprites without telling anyone. Tidy() has to
 * be given the number of the current picture, counted as in the pages' lastUsed, since dropping
 * compares the two. The rest turns names into pictures and back, and makes pictures from pixels.
 */
#include "engine/draw/pictures.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/atlas.h"
#include "engine/draw/page.h"
#include "engine/draw/raster.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <set>

namespace orbrush {
namespace {

// 64 MiB of unpacked pixels, beyond which Tidy() begins to drop old ones.
constexpr size_t ROOM = 64u << 20;
constexpr long KEPT_FOR = 600;     // pictures after the one that last showed them
constexpr long BETWEEN_LOOKS = 60; // likewise

Picture MakePlaceholder(float scale) {
    constexpr int SIDE = 64, CHECK = 16;
    Pixels pixels(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x)
            pixels.Row(y)[x] = (x / CHECK + y / CHECK) % 2 ? 0xFFFFFFFF : 0xFFFF00C8;
    return MakePicture(pixels, scale, "missing picture");
}

/// Also those of which only the pixels are left, so that their loss is told.
std::set<std::string> IndexesIn(const std::filesystem::path& folder) {
    // A set, since an index and its pixels both lead to the same .atlas name. With the error code
    // a folder that can't be opened counts as empty.
    std::set<std::string> indexes;
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(folder, error))
        if (std::filesystem::path file = entry.path();
            file.extension() == ".atlas" || file.extension() == ".pixels")
            indexes.insert(file.replace_extension(".atlas"));
    return indexes;
}

} // namespace

std::vector<float> Pictures::BakedScales(const std::string& folder) {
    std::vector<float> scales;
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(folder, error))
        if (const float scale = std::strtof(entry.path().filename().c_str(), nullptr); scale > 0)
            scales.push_back(scale);
    // Fit() takes the first that is large enough, so they must ascend.
    std::sort(scales.begin(), scales.end());
    return scales;
}

Pictures::Pictures(std::string folder, float wantedScale) : folder(std::move(folder)) {
    Fit(wantedScale);
    // After Fit(), which sets the scale it is made with.
    placeholder = MakePlaceholder(scale);
}

void Pictures::Fit(float wantedScale) {
    const std::vector<float> scales = BakedScales(folder);
    float baked = wantedScale;
    if (!scales.empty()) {
        // Pictures may become smaller, which looks better than larger ones.
        const auto fitting = std::ranges::find_if(scales, [&](float s) { return s > wantedScale * 0.999f; });
        baked = fitting == scales.end() ? scales.back() : *fitting;
    }
    const float newScale = std::min(wantedScale, baked);
    // Nearly the same scale: everything stays loaded.
    if (std::abs(newScale / scale - 1) < 0.001f)
        return;
    scale = newScale;
    // The sprites still hold their old pages until Add() replaces them, which it needs to see
    // whether they were in use.
    pages.clear();
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(folder, error))
        if (std::strtof(entry.path().filename().c_str(), nullptr) == baked)
            for (const std::string& index : IndexesIn(entry.path()))
                Add(ReadAtlas(index, baked, scale));
}

/// Whoever shows one of them already sees it in its new size.
void Pictures::Add(std::vector<Sprite> sprites) {
    for (Sprite& sprite : sprites) {
        pages.push_back(sprite.page);
        // The sprite object stays and only its contents change, so a name that comes twice ends
        // with the later one. The new page is preloaded if the old one was unpacked, and that must
        // precede the move, which takes the page away.
        std::shared_ptr<Sprite>& known = pictures[sprite.name];
        if (!known)
            known = std::make_shared<Sprite>();
        else if (known->page->Bytes() > 0)
            sprite.page->Preload();
        *known = std::move(sprite);
    }
}

bool Pictures::Has(std::string_view name) const {
    return pictures.find(name) != pictures.end();
}

Picture Pictures::Find(std::string_view name) const {
    auto found = pictures.find(name);
    if (found != pictures.end())
        return Picture(found->second);
    // An unknown name never gives an empty picture, but the placeholder, and is logged.
    LogOnce(LogLevel::Error, "there is no picture \"" + std::string(name) + "\"");
    return placeholder;
}

std::vector<Picture> Pictures::Folder(std::string_view folder) const {
    // The names are sorted, so those of a folder stand together. The slash keeps "ui2/a" out of
    // "ui"; subfolders are included.
    const std::string start = std::string(folder) + "/";
    std::vector<Picture> found;
    for (auto each = pictures.lower_bound(start); each != pictures.end() && each->first.starts_with(start);
         ++each)
        found.push_back(Picture(each->second));
    return found;
}

void Pictures::Preload(std::string_view folder) const {
    for (const Picture& picture : Folder(folder))
        if (picture->name.find('/', folder.size() + 1) == std::string::npos) {
            picture->page->Preload(true);
            picture->page->lastUsed = std::max(picture->page->lastUsed, lastFrame); // it is wanted soon
        }
}

void Pictures::Tidy(long frame) {
    lastFrame = frame;
    if (frame % BETWEEN_LOOKS == 0)
        Shrink(ROOM);
}

void Pictures::DropUnused() {
    Shrink(0);
}

void Pictures::Shrink(size_t room) {
    std::vector<Page*> unpacked;
    size_t bytes = 0;
    for (auto& page : pages)
        if (const size_t own = page->Bytes()) {
            unpacked.push_back(page.get());
            bytes += own;
        }
    // Longest unused first, so the loop may stop at the first page that is still recent.
    std::ranges::sort(unpacked, {}, &Page::lastUsed);
    for (Page* page : unpacked) {
        // With lastFrame at 1000, pages used after 400 stay, even if the room is exceeded or is 0.
        if (bytes <= room || page->lastUsed > lastFrame - KEPT_FOR)
            return;
        // Before Drop(), after which the page no longer has these bytes.
        bytes -= page->Bytes();
        page->Drop();
    }
}

bool ParseText(Picture& picture, std::string_view text, std::string& problem) {
    // No name is valid and means no picture.
    if (text.empty()) {
        picture = {};
        return true;
    }
    const Pictures& pictures = *App().pictures;
    // Asked before Find(), which would log an unknown name; here the caller is told through
    // `problem` instead.
    if (pictures.Has(text)) {
        picture = pictures.Find(text);
        return true;
    }
    picture = pictures.Placeholder();
    problem = "there is no picture \"" + std::string(text) + "\"";
    return false;
}

std::string FormatText(const Picture& picture) {
    return picture ? picture->name : "";
}

// --- Pictures made at run time

Picture MakePicture(const Pixels& pixels, float scale, std::string name) {
    Pixels bordered(pixels.width + 2, pixels.height + 2);
    for (int y = 0; y < pixels.height; ++y)
        std::copy_n(pixels.Row(y), pixels.width, bordered.Row(y + 1) + 1);
    return MakeBordered(std::move(bordered), scale, std::move(name));
}

Picture MakeBordered(Pixels pixels, float scale, std::string name) {
    auto sprite = std::make_shared<Sprite>();
    sprite->name = std::move(name);
    // The outer pixel on each side is the border, so 12 by 12 pixels make a picture of 10 by 10.
    // Painter::AddTexels() relies on that border.
    sprite->x = sprite->y = 1;
    sprite->width = sprite->fullWidth = pixels.width - 2;
    sprite->height = sprite->fullHeight = pixels.height - 2;
    sprite->scale = scale;
    sprite->opaque = true;
    const int right = pixels.width - 1, bottom = pixels.height - 1;
    for (int y = 1; y < bottom && right > 1; ++y) {
        uint32_t* row = pixels.Row(y);
        // One pixel that isn't fully opaque settles it for the whole picture.
        sprite->opaque =
            sprite->opaque && std::all_of(row + 1, row + right, [](uint32_t p) { return p >> 24 == 255; });
        row[0] = row[1]; // the border repeats the edge
        row[right] = row[right - 1];
    }
    if (bottom > 1) {
        // After the columns, so that the corners are filled as well.
        std::copy_n(pixels.Row(1), pixels.width, pixels.Row(0));
        std::copy_n(pixels.Row(bottom - 1), pixels.width, pixels.Row(bottom));
    }
    sprite->page = std::make_shared<Page>(std::move(pixels));
    return Picture(std::move(sprite));
}

Pixels PixelsOf(const Picture& picture) {
    // Starts in the full size, and the filled part is put at its offset. If the page is too small,
    // nothing is copied. The picture must not be empty.
    Pixels pixels(picture->fullWidth, picture->fullHeight);
    const std::shared_ptr<const Pixels> page = picture->page->Get();
    if (page->width >= picture->x + picture->width && page->height >= picture->y + picture->height)
        for (int y = 0; y < picture->height; ++y)
            std::copy_n(page->Row(picture->y + y) + picture->x, picture->width,
                        pixels.Row(picture->offsetY + y) + picture->offsetX);
    return pixels;
}

} // namespace orbrush
