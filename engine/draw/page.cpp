#include "engine/draw/page.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/resample.h"

#include <lz4.h>

#include <chrono>
#include <cstring>
#include <unistd.h>

namespace orbrush {
namespace {

constexpr uint32_t LARGEST_PAGE = 16384;

/// What lies around a picture belongs to it, too: its own edge, or nothing where it was cut out of more.
void AddBorder(Pixels& page, const PagePlan::Part& part) {
    const PixelArea& to = part.to;
    for (int y = to.top; y < to.bottom; ++y) {
        uint32_t* row = page.Row(y);
        row[to.left - 1] = part.isCutLeft ? 0 : row[to.left];
        row[to.right] = part.isCutRight ? 0 : row[to.right - 1];
    }
    const auto copyRow = [&](int from, int into, bool isCut) {
        for (int x = to.left - 1; x <= to.right; ++x)
            page.Row(into)[x] = isCut ? 0 : page.Row(from)[x];
    };
    copyRow(to.top, to.top - 1, part.isCutTop);
    copyRow(to.bottom - 1, to.bottom, part.isCutBottom);
}

std::shared_ptr<const Pixels> Shrunk(const Pixels& baked, const PagePlan& plan) {
    auto page = std::make_shared<Pixels>(plan.size.width, plan.size.height);
    for (const PagePlan::Part& part : plan.parts) {
        const PixelArea& from = part.from;
        if (from.IsEmpty() || !PixelArea{0, 0, baked.width, baked.height}.Covers(from))
            continue; // the index belongs to another page
        Resample({baked.Row(from.top) + from.left, baked.width, from.Width(), from.Height()}, *page, part.to,
                 {part.left, part.width, false, part.isCutLeft, part.isCutRight},
                 {part.top, part.height, false, part.isCutTop, part.isCutBottom});
        AddBorder(*page, part);
    }
    return page;
}

std::shared_ptr<const Pixels> ReadPage(const std::string& file, const std::shared_ptr<const PagePlan>& plan) {
    const std::optional<std::string> content = ReadFile(file);
    uint32_t header[4]; // magic, width, height, compressed size
    if (!content || content->size() < sizeof header)
        return nullptr;
    std::memcpy(header, content->data(), sizeof header);
    const auto [magic, width, height, compressed] = header;
    if (std::memcmp(content->data(), "OBP1", 4) != 0 || width > LARGEST_PAGE || height > LARGEST_PAGE ||
        compressed != content->size() - sizeof header)
        return nullptr;
    auto pixels = std::make_shared<Pixels>(int(width), int(height));
    const int bytes = int(pixels->data.size() * 4);
    if (LZ4_decompress_safe(content->data() + sizeof header, reinterpret_cast<char*>(pixels->data.data()),
                            int(compressed), bytes) != bytes)
        return nullptr;
    Premultiply(pixels->data.data(), pixels->data.size());
    return plan ? Shrunk(*pixels, *plan) : pixels;
}

} // namespace

const std::shared_ptr<const Pixels>& Page::Get() {
    if (!pixels) {
        pixels = coming.valid() ? coming.get() : ReadPage(file, plan);
        if (!pixels) {
            LogOnce(LogLevel::Error, file + " can't be read: its pictures stay empty");
            pixels = std::make_shared<const Pixels>();
        }
    }
    return pixels;
}

void Page::Preload(bool isForLater) {
    if (pixels || coming.valid() || file.empty())
        return;
    coming = std::async(std::launch::async, [isForLater, file = file, plan = plan] {
        if (isForLater)
            (void)!nice(10); // this thread alone: ten at once would keep the game from its next picture
        return ReadPage(file, plan);
    });
}

bool Page::IsReady() const {
    return pixels || file.empty() ||
           (coming.valid() && coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready);
}

size_t Page::Bytes() {
    if (!pixels && coming.valid() && IsReady())
        Get();
    return pixels ? pixels->data.size() * 4 : 0;
}

void Page::Drop() {
    if (!file.empty())
        pixels = nullptr;
}

} // namespace orbrush
