/*
 * Reads a file ahead on another thread, started once at most, and hands out ranges of its bytes.
 */
#include "engine/draw/picture_file.h"

#include <chrono>

namespace orbrush {

void PictureFile::Fetch() {
    if (!fetching.valid())
        fetching = std::async(std::launch::async, [this] { file.Fetch(); });
}

bool PictureFile::IsFetched() const {
    return fetching.valid() && fetching.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::span<const uint8_t> PictureFile::Part(size_t begin, size_t length) const {
    const std::span<const uint8_t> all = file.Bytes();
    // Subtracts instead of adding, so that a huge length can't wrap round and pass.
    if (begin > all.size() || length > all.size() - begin)
        return {};
    return all.subspan(begin, length);
}

} // namespace orbrush
