#include "engine/base/mapped_file.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace orbrush {

MappedFile::MappedFile(const std::filesystem::path& file) {
    const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0)
        return;
    struct stat status {};
    void* start = MAP_FAILED;
    if (fstat(handle, &status) == 0 && status.st_size > 0)
        start = mmap(nullptr, size_t(status.st_size), PROT_READ, MAP_PRIVATE, handle, 0);
    close(handle);
    if (start != MAP_FAILED)
        bytes = {static_cast<const uint8_t*>(start), size_t(status.st_size)};
}

MappedFile::~MappedFile() {
    if (!bytes.empty())
        munmap(const_cast<uint8_t*>(bytes.data()), bytes.size());
}

void MappedFile::BeginToFetch() const {
    madvise(const_cast<uint8_t*>(bytes.data()), bytes.size(), MADV_WILLNEED);
}

void MappedFile::Fetch() const {
    constexpr size_t PAGE = 4096;
    BeginToFetch();
    for (size_t i = 0; i < bytes.size(); i += PAGE)
        (void)*static_cast<const volatile uint8_t*>(&bytes[i]);
    // It stays in the machine's cache, and is no longer counted as ours.
    madvise(const_cast<uint8_t*>(bytes.data()), bytes.size(), MADV_DONTNEED);
}

} // namespace orbrush
