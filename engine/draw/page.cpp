#include "engine/draw/page.h"

#include "engine/base/log.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/resample.h"

#include <lz4.h>

#include <chrono>
#include <unistd.h>

namespace orbrush {
namespace {

constexpr int LARGE = 1 << 16; // pixels; fewer are unpacked in a fraction of a millisecond

/// What lies around a picture belongs to it, too: its own edge, or nothing where it was cut out of more.
void AddBorder(Pixels& page, const Shrinking& part) {
    const int right = page.width - 1, bottom = page.height - 1;
    for (int y = 1; y < bottom; ++y) {
        uint32_t* row = page.Row(y);
        row[0] = part.isCutLeft ? 0 : row[1];
        row[right] = part.isCutRight ? 0 : row[right - 1];
    }
    if (!part.isCutTop)
        std::copy_n(page.Row(1), page.width, page.Row(0));
    if (!part.isCutBottom)
        std::copy_n(page.Row(bottom - 1), page.width, page.Row(bottom));
}

Pixels Shrunk(const Pixels& baked, const Shrinking& to) {
    Pixels page(to.size.width + 2, to.size.height + 2);
    Resample({baked.Row(1) + 1, baked.width, baked.width - 2, baked.height - 2}, page,
             {1, 1, to.size.width + 1, to.size.height + 1},
             {to.left, to.width, false, to.isCutLeft, to.isCutRight},
             {to.top, to.height, false, to.isCutTop, to.isCutBottom});
    AddBorder(page, to);
    return page;
}

/// None when the file was damaged, or is another than its index tells.
std::shared_ptr<const Pixels> Unpack(const PackedPixels& packed) {
    const std::span<const uint8_t> part = packed.file->Part(packed.begin, packed.length);
    Pixels pixels(packed.size.width, packed.size.height);
    const int bytes = int(pixels.data.size() * 4);
    if (LZ4_decompress_safe(reinterpret_cast<const char*>(part.data()),
                            reinterpret_cast<char*>(pixels.data.data()), int(part.size()), bytes) != bytes)
        return nullptr;
    Premultiply(pixels.data.data(), pixels.data.size());
    return std::make_shared<const Pixels>(packed.shrinking ? Shrunk(pixels, *packed.shrinking)
                                                           : std::move(pixels));
}

} // namespace

const std::shared_ptr<const Pixels>& Page::Get() {
    if (!pixels) {
        pixels = coming.valid() ? coming.get() : Unpack(packed);
        if (!pixels) {
            LogOnce(LogLevel::Error, packed.file->name + " can't be read: some pictures stay empty");
            pixels = std::make_shared<const Pixels>();
        }
    }
    return pixels;
}

void Page::Preload(bool isForLater) {
    if (pixels || coming.valid())
        return;
    packed.file->Fetch();
    if (!IsLarge())
        return;
    coming = std::async(std::launch::async, [isForLater, packed = packed] {
        if (isForLater)
            (void)!nice(10); // this thread alone: ten at once would keep the game from its next picture
        return Unpack(packed);
    });
}

bool Page::IsLarge() const {
    return packed.size.width * packed.size.height > LARGE;
}

bool Page::IsUnpacked() const {
    return pixels ||
           (coming.valid() && coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready);
}

bool Page::IsReady() const {
    return IsUnpacked() || (!IsLarge() && packed.file->IsFetched());
}

size_t Page::Bytes() {
    if (!pixels && IsUnpacked())
        Get();
    return pixels ? pixels->data.size() * 4 : 0;
}

void Page::Drop() {
    if (packed.file)
        pixels = nullptr;
}

} // namespace orbrush
