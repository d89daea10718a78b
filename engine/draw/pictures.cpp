#include "engine/draw/pictures.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/page.h"
#include "engine/draw/raster.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sstream>

namespace orbrush {
namespace {

constexpr size_t ROOM_FOR_PAGES = 256u << 20;
constexpr long KEPT_FOR = 600; // pictures after the one that last showed them

Picture MakePlaceholder(float scale) {
    constexpr int SIDE = 64, CHECK = 16;
    Pixels pixels(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x)
            pixels.Row(y)[x] = (x / CHECK + y / CHECK) % 2 ? 0xFFFFFFFF : 0xFFFF00C8;
    return MakePicture(pixels, scale, "missing picture");
}

} // namespace

std::vector<float> Pictures::BakedScales(const std::string& folder) {
    std::vector<float> scales;
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(folder, error))
        if (const float scale = std::strtof(entry.path().filename().c_str(), nullptr); scale > 0)
            scales.push_back(scale);
    std::sort(scales.begin(), scales.end());
    return scales;
}

Pictures::Pictures(const std::string& folder, float wantedScale) : scale(wantedScale) {
    const std::vector<float> scales = BakedScales(folder);
    if (!scales.empty()) {
        // Making pictures a little smaller looks better than making them larger.
        auto fitting =
            std::find_if(scales.begin(), scales.end(), [&](float s) { return s >= wantedScale * 0.95f; });
        scale = fitting == scales.end() ? scales.back() : *fitting;
    }
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(folder, error))
        if (std::strtof(entry.path().filename().c_str(), nullptr) == scale)
            for (auto& file : std::filesystem::directory_iterator(entry.path(), error))
                if (file.path().extension() == ".atlas")
                    ReadIndex(file.path());
    placeholder = MakePlaceholder(scale);
}

void Pictures::ReadIndex(const std::string& file) {
    const std::optional<std::string> text = ReadFile(file);
    const std::string start = file.substr(0, file.size() - std::string_view(".atlas").size());
    std::vector<std::shared_ptr<Page>> own;
    std::istringstream lines(text.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        auto sprite = std::make_shared<Sprite>();
        Sprite& s = *sprite;
        size_t page = 0;
        words >> s.name >> page >> s.x >> s.y >> s.width >> s.height >> s.offsetX >> s.offsetY >>
            s.fullWidth >> s.fullHeight >> s.pivot.x >> s.pivot.y >> s.left >> s.top >> s.right >> s.bottom >>
            s.opaque;
        if (!words || page > 1000) {
            LogError(file + ": \"" + line + "\" describes no picture; bake the art again");
            continue;
        }
        while (own.size() <= page)
            own.push_back(std::make_shared<Page>(start + "-" + std::to_string(own.size()) + ".page"));
        s.page = own[page];
        s.scale = scale;
        std::string name = s.name;
        pictures.insert_or_assign(std::move(name), Picture(std::move(sprite)));
    }
    pages.insert(pages.end(), own.begin(), own.end());
}

bool Pictures::Has(std::string_view name) const {
    return pictures.find(name) != pictures.end();
}

Picture Pictures::Find(std::string_view name) const {
    auto found = pictures.find(name);
    if (found != pictures.end())
        return found->second;
    LogOnce(LogLevel::Error, "there is no picture \"" + std::string(name) + "\"");
    return placeholder;
}

std::vector<Picture> Pictures::Folder(std::string_view folder) const {
    const std::string start = std::string(folder) + "/";
    std::vector<Picture> found;
    for (auto each = pictures.lower_bound(start); each != pictures.end() && StartsWith(each->first, start);
         ++each)
        found.push_back(each->second);
    return found;
}

void Pictures::Preload(std::string_view folder) const {
    for (const Picture& picture : Folder(folder))
        picture->page->Preload();
}

void Pictures::Tidy(long frame) {
    lastFrame = frame;
    Shrink(ROOM_FOR_PAGES);
}

void Pictures::DropUnused() {
    Shrink(0);
}

void Pictures::Shrink(size_t room) {
    size_t bytes = 0;
    for (auto& page : pages)
        bytes += page->Bytes();
    while (bytes > room) {
        Page* oldest = nullptr;
        for (auto& page : pages)
            if (page->Bytes() && (!oldest || page->lastUsed < oldest->lastUsed))
                oldest = page.get();
        if (!oldest || oldest->lastUsed > lastFrame - KEPT_FOR)
            return;
        bytes -= oldest->Bytes();
        oldest->Drop();
    }
}

bool ParseText(Picture& picture, std::string_view text, std::string& problem) {
    if (text.empty()) {
        picture = {};
        return true;
    }
    const Pictures& pictures = *App().pictures;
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
    auto sprite = std::make_shared<Sprite>();
    sprite->opaque = true;
    for (int y = 0; y < bordered.height && !pixels.data.empty(); ++y) {
        const uint32_t* from = pixels.Row(std::clamp(y - 1, 0, pixels.height - 1));
        uint32_t* to = bordered.Row(y);
        std::copy_n(from, pixels.width, to + 1);
        to[0] = from[0]; // the border repeats the edge
        to[pixels.width + 1] = from[pixels.width - 1];
    }
    for (uint32_t pixel : pixels.data)
        if (pixel >> 24 != 255) {
            sprite->opaque = false;
            break;
        }
    sprite->name = std::move(name);
    sprite->page = std::make_shared<Page>(std::move(bordered));
    sprite->x = sprite->y = 1;
    sprite->width = sprite->fullWidth = pixels.width;
    sprite->height = sprite->fullHeight = pixels.height;
    sprite->scale = scale;
    return Picture(std::move(sprite));
}

Picture CutPicture(const Picture& picture, int x, int y, int width, int height) {
    auto part = std::make_shared<Sprite>(*picture);
    const Sprite& whole = *picture;
    const PixelArea wanted{x, y, x + width, y + height};
    const PixelArea filled =
        PixelArea{whole.offsetX, whole.offsetY, whole.offsetX + whole.width, whole.offsetY + whole.height}
            .Within(wanted);
    part->x += filled.left - whole.offsetX;
    part->y += filled.top - whole.offsetY;
    part->width = std::max(0, filled.Width());
    part->height = std::max(0, filled.Height());
    part->offsetX = filled.left - x;
    part->offsetY = filled.top - y;
    part->fullWidth = width;
    part->fullHeight = height;
    part->left = part->top = part->right = part->bottom = 0;
    part->opaque = whole.opaque && filled == wanted;
    return Picture(std::move(part));
}

Pixels PixelsOf(const Picture& picture) {
    Pixels pixels(picture->fullWidth, picture->fullHeight);
    const std::shared_ptr<const Pixels> page = picture->page->Get();
    if (page->width >= picture->x + picture->width && page->height >= picture->y + picture->height)
        for (int y = 0; y < picture->height; ++y)
            std::copy_n(page->Row(picture->y + y) + picture->x, picture->width,
                        pixels.Row(picture->offsetY + y) + picture->offsetX);
    return pixels;
}

} // namespace orbrush
