#pragma once

#include <cstdint>
#include <filesystem>
#include <span>

namespace orbrush {

/// A file that is read where it is used: it costs no memory that the machine couldn't take back at any time.
/// Who changes it must put a new file in its place.
class MappedFile {
public:
    explicit MappedFile(const std::filesystem::path& file);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;

    /// None when it can't be read.
    std::span<const uint8_t> Bytes() const { return bytes; }
    /// Has it fetched from the disk meanwhile.
    void BeginToFetch() const;
    /// Comes back when all of it is there.
    void Fetch() const;

private:
    std::span<const uint8_t> bytes;
};

} // namespace orbrush
