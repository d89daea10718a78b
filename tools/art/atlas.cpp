#include "tools/art/atlas.h"

#include <lz4hc.h>

#include <algorithm>
#include <fstream>
#include <sstream>

namespace orbrush::art {

namespace {

// More effort takes three times as long and saves a fortieth of the room.
constexpr int EFFORT = 5;

std::vector<char> Packed(const Pixels& pixels) {
    const int size = static_cast<int>(pixels.data.size() * 4);
    std::vector<char> packed(LZ4_compressBound(size));
    packed.resize(LZ4_compress_HC(reinterpret_cast<const char*>(pixels.data.data()), packed.data(), size,
                                  static_cast<int>(packed.size()), EFFORT));
    return packed;
}

} // namespace

void WriteAtlas(const std::filesystem::path& folder, const std::string& name, std::vector<Picture> pictures) {
    std::sort(pictures.begin(), pictures.end(), [](auto& a, auto& b) { return a.name < b.name; });
    const auto indexFile = folder / (name + ".atlas"), pixelFile = folder / (name + ".pixels");
    std::filesystem::remove(pixelFile); // a game that runs goes on with the old one
    std::ofstream index(indexFile), content(pixelFile, std::ios::binary);
    size_t begin = 0;
    for (const Picture& picture : pictures) {
        const Pixels& pixels = picture.pixels;
        const std::vector<char> packed = Packed(pixels);
        content.write(packed.data(), static_cast<std::streamsize>(packed.size()));
        index << picture.name << ' ' << begin << ' ' << packed.size() << ' ' << pixels.width - 2 << ' '
              << pixels.height - 2 << ' ' << picture.offsetX << ' ' << picture.offsetY << ' '
              << picture.fullWidth << ' ' << picture.fullHeight << ' ' << picture.pivotX << ' '
              << picture.pivotY << ' ' << picture.left << ' ' << picture.top << ' ' << picture.right << ' '
              << picture.bottom << ' ' << picture.detail << ' ' << picture.opaque << '\n';
        begin += packed.size();
    }
    if (!index.flush())
        throw ArtError(indexFile.string() + ": can't be written");
    if (!content.flush())
        throw ArtError(pixelFile.string() + ": can't be written");
}

bool IsWhole(const std::filesystem::path& folder, const std::string& name) {
    std::ifstream index(folder / (name + ".atlas"));
    std::string picture;
    size_t begin = 0, length = 0;
    for (std::string line; std::getline(index, line);)
        std::istringstream(line) >> picture >> begin >> length;
    std::error_code missing;
    return length > 0 && std::filesystem::file_size(folder / (name + ".pixels"), missing) == begin + length;
}

} // namespace orbrush::art
