#include "tests/support/power_cut.h"

#include <algorithm>
#include <cerrno>
#include <map>
#include <mutex>
#include <string>
#include <sys/syscall.h>
#include <unistd.h>

namespace orbrush {
namespace {

struct Disk {
    std::mutex mutex; // second copies are written in the background
    std::map<std::filesystem::path, uintmax_t> sizes;
    std::string failing;
};
Disk& TheDisk() {
    static Disk disk;
    return disk;
}

bool Fails(const std::filesystem::path& file) {
    const std::lock_guard lock(TheDisk().mutex);
    std::string& failing = TheDisk().failing;
    const bool fails = !failing.empty() && file.string().ends_with(failing);
    if (fails)
        failing.clear();
    return fails;
}

void Note(const std::filesystem::path& file, uintmax_t size) {
    const std::lock_guard lock(TheDisk().mutex);
    TheDisk().sizes[file] = size;
}

} // namespace

uintmax_t SizeOnDisk(const std::filesystem::path& file) {
    const std::lock_guard lock(TheDisk().mutex);
    return std::min(TheDisk().sizes[file], std::filesystem::file_size(file));
}

void CutPower(const std::filesystem::path& store) {
    const std::filesystem::path log = store.string() + "-wal";
    std::filesystem::resize_file(log, SizeOnDisk(log));
}

void FailNextWait(const std::string& ending) {
    const std::lock_guard lock(TheDisk().mutex);
    TheDisk().failing = ending;
}

} // namespace orbrush

/// Takes the system's place in the test program, for SQLite, too.
extern "C" int fdatasync(int descriptor) {
    using namespace orbrush;
    std::error_code unknown;
    const std::filesystem::path file =
        std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor), unknown);
    if (Fails(file)) {
        errno = EIO;
        return -1;
    }
    const uintmax_t size = std::filesystem::file_size(file, unknown);
    const int result = int(syscall(SYS_fdatasync, descriptor));
    if (result == 0 && !unknown) // no folder
        Note(file, size);
    return result;
}
