#include "engine/draw/page.h"

#include "engine/base/log.h"
#include "engine/base/text.h"

#include <lz4.h>

#include <cstring>

namespace orbrush {
namespace {

constexpr uint32_t LARGEST_SIDE = 16384;

std::shared_ptr<const Pixels> ReadPage(const std::string& file) {
    const std::optional<std::string> content = ReadFile(file);
    uint32_t header[4]; // magic, width, height, compressed size
    if (!content || content->size() < sizeof header)
        return nullptr;
    std::memcpy(header, content->data(), sizeof header);
    const auto [magic, width, height, compressed] = header;
    if (std::memcmp(content->data(), "OBP1", 4) != 0 || width > LARGEST_SIDE || height > LARGEST_SIDE ||
        compressed != content->size() - sizeof header)
        return nullptr;
    auto pixels = std::make_shared<Pixels>(int(width), int(height));
    const int bytes = int(pixels->data.size() * 4);
    if (LZ4_decompress_safe(content->data() + sizeof header, reinterpret_cast<char*>(pixels->data.data()),
                            int(compressed), bytes) != bytes)
        return nullptr;
    Premultiply(pixels->data.data(), pixels->data.size());
    return pixels;
}

} // namespace

const std::shared_ptr<const Pixels>& Page::Get() {
    if (!pixels) {
        pixels = coming.valid() ? coming.get() : ReadPage(file);
        if (!pixels) {
            LogOnce(LogLevel::Error, file + " can't be read: its pictures stay empty");
            pixels = std::make_shared<const Pixels>();
        }
    }
    return pixels;
}

void Page::Preload() {
    if (!pixels && !coming.valid() && !file.empty())
        coming = std::async(std::launch::async, ReadPage, file);
}

void Page::Drop() {
    if (!file.empty())
        pixels = nullptr;
}

} // namespace orbrush
