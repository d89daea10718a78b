#include "engine/base/write_whole.h"

#include <cerrno>
#include <fcntl.h>
#include <unistd.h>

namespace orbrush {
namespace {

bool WriteAll(int descriptor, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t count = write(descriptor, bytes.data(), bytes.size());
        if (count < 0)
            return false;
        bytes.remove_prefix(size_t(count));
    }
    return fsync(descriptor) == 0;
}

} // namespace

bool WriteWhole(const std::filesystem::path& file, std::string_view bytes, std::error_code& problem,
                unsigned permissions) {
    const std::string fresh = file.string() + ".new";
    unlink(fresh.c_str()); // what a kill has left may have other permissions
    const int descriptor = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, permissions);
    const bool isWritten = descriptor >= 0 && WriteAll(descriptor, bytes);
    problem.assign(isWritten ? 0 : errno, std::generic_category());
    if (descriptor >= 0)
        close(descriptor);
    if (isWritten)
        std::filesystem::rename(fresh, file, problem);
    if (problem)
        unlink(fresh.c_str());
    return !problem;
}

void WriteWhole(const std::filesystem::path& file, std::string_view bytes, unsigned permissions) {
    std::error_code problem;
    if (!WriteWhole(file, bytes, problem, permissions))
        throw std::filesystem::filesystem_error("can't be written", file, problem);
}

} // namespace orbrush
