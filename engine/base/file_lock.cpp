#include "engine/base/file_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace orbrush {

FileLock::FileLock(const std::string& file, Patience patience)
    : descriptor(open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)),
      isHeld(descriptor >= 0 && flock(descriptor, patience == WAITS ? LOCK_EX : LOCK_EX | LOCK_NB) == 0) {}

FileLock::~FileLock() {
    if (descriptor >= 0)
        close(descriptor);
}

} // namespace orbrush
