#include "tools/art/atlas.h"

#include <lz4hc.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <numeric>

namespace orbrush::art {

namespace {

// Fills a page from the top; the skyline is the lower edge of what stands on it so far.
class Page {
public:
    explicit Page(int width) : width(width), skyline(width, 0) {}

    bool Add(int rectangleWidth, int rectangleHeight, Place& place) {
        int bestX = -1, bestY = PAGE_SIZE - rectangleHeight + 1;
        for (int x = 0; x + rectangleWidth <= width; ++x) {
            int y = *std::max_element(skyline.begin() + x, skyline.begin() + x + rectangleWidth);
            if (y < bestY) {
                bestX = x;
                bestY = y;
            }
        }
        if (bestX < 0)
            return false;
        std::fill_n(skyline.begin() + bestX, rectangleWidth, bestY + rectangleHeight);
        place.x = bestX;
        place.y = bestY;
        usedWidth = std::max(usedWidth, bestX + rectangleWidth);
        return true;
    }

    std::pair<int, int> UsedSize() const {
        return {usedWidth, *std::max_element(skyline.begin(), skyline.end())};
    }

private:
    int width;
    int usedWidth = 0;
    std::vector<int> skyline;
};

void WritePage(const std::filesystem::path& file, const Pixels& pixels) {
    int size = static_cast<int>(pixels.data.size() * 4);
    std::vector<char> compressed(LZ4_compressBound(size));
    int compressedSize = LZ4_compress_HC(reinterpret_cast<const char*>(pixels.data.data()), compressed.data(),
                                         size, static_cast<int>(compressed.size()), LZ4HC_CLEVEL_DEFAULT);
    uint32_t header[3] = {uint32_t(pixels.width), uint32_t(pixels.height), uint32_t(compressedSize)};
    std::ofstream stream(file, std::ios::binary);
    stream.write("OBP1", 4);
    stream.write(reinterpret_cast<const char*>(header), sizeof header);
    stream.write(compressed.data(), compressedSize);
    if (!stream.flush())
        throw ArtError(file.string() + ": can't be written");
}

} // namespace

std::vector<Place> Pack(const std::vector<std::pair<int, int>>& sizes,
                        std::vector<std::pair<int, int>>& pages) {
    // A page about as wide as high wastes little; high pictures first leave an even skyline.
    double area = 0;
    int widest = 1;
    for (auto [width, height] : sizes) {
        area += double(width) * height;
        widest = std::max(widest, width);
        if (width > PAGE_SIZE || height > PAGE_SIZE)
            throw ArtError("a picture of " + std::to_string(width) + " x " + std::to_string(height) +
                           " pixels is too large for a page: cut it with kit:rows");
    }
    int pageWidth = std::clamp(static_cast<int>(std::sqrt(area * 1.1)), widest, PAGE_SIZE);
    std::vector<size_t> order(sizes.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(),
                     [&](size_t a, size_t b) { return sizes[a].second > sizes[b].second; });

    std::vector<Place> places(sizes.size());
    std::vector<Page> open;
    for (size_t index : order) {
        auto [width, height] = sizes[index];
        Place& place = places[index];
        place.page = 0;
        while (place.page < int(open.size()) && !open[place.page].Add(width, height, place))
            ++place.page;
        if (place.page == int(open.size())) {
            open.emplace_back(pageWidth);
            open.back().Add(width, height, place);
        }
    }
    for (Page& page : open)
        pages.push_back(page.UsedSize());
    return places;
}

void WriteAtlas(const std::filesystem::path& folder, const std::string& name, std::vector<Picture> pictures) {
    std::sort(pictures.begin(), pictures.end(), [](auto& a, auto& b) { return a.name < b.name; });
    std::vector<std::pair<int, int>> sizes, pageSizes;
    for (auto& picture : pictures)
        sizes.emplace_back(picture.pixels.width, picture.pixels.height);
    auto places = Pack(sizes, pageSizes);

    std::vector<Pixels> pages;
    for (auto [width, height] : pageSizes)
        pages.emplace_back(width, height);
    std::ofstream index(folder / (name + ".atlas"));
    for (size_t i = 0; i < pictures.size(); ++i) {
        const Picture& picture = pictures[i];
        const Pixels& pixels = picture.pixels;
        Place place = places[i];
        for (int y = 0; y < pixels.height; ++y)
            std::copy_n(&pixels.data[size_t(y) * pixels.width], pixels.width,
                        &pages[place.page].At(place.x, place.y + y));
        index << picture.name << ' ' << place.page << ' ' << place.x + 1 << ' ' << place.y + 1 << ' '
              << pixels.width - 2 << ' ' << pixels.height - 2 << ' ' << picture.offsetX << ' '
              << picture.offsetY << ' ' << picture.fullWidth << ' ' << picture.fullHeight << ' '
              << picture.pivotX << ' ' << picture.pivotY << ' ' << picture.left << ' ' << picture.top << ' '
              << picture.right << ' ' << picture.bottom << ' ' << picture.opaque << '\n';
    }
    if (!index.flush())
        throw ArtError((folder / (name + ".atlas")).string() + ": can't be written");
    for (size_t i = 0; i < pages.size(); ++i)
        WritePage(folder / (name + "-" + std::to_string(i) + ".page"), pages[i]);
}

} // namespace orbrush::art
