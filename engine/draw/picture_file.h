#pragma once

#include "engine/base/mapped_file.h"

#include <cstdint>
#include <future>
#include <span>
#include <string>

namespace orbrush {

/// The packed pixels of a folder of pictures.
class PictureFile {
public:
    explicit PictureFile(const std::string& name) : name(name), file(name) {}

    /// Has another thread fetch it from the disk.
    void Fetch();
    /// Whether nobody has to wait for the disk any more.
    bool IsFetched() const;
    /// Empty when it doesn't reach so far.
    std::span<const uint8_t> Part(size_t begin, size_t length) const;

    const std::string name;

private:
    const MappedFile file;
    std::future<void> fetching;
};

} // namespace orbrush
