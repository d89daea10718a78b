#pragma once

#include <string>

namespace orbrush {

/// Keeps other processes from doing the same, as long as it lives.
class FileLock {
public:
    enum Patience { WAITS, GIVES_UP };
    FileLock(const std::string& file, Patience patience);
    ~FileLock();
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;

    /// Else the file can't be written, and errno tells why.
    bool IsOpen() const { return descriptor >= 0; }
    bool IsHeld() const { return isHeld; }

private:
    int descriptor;
    bool isHeld;
};

} // namespace orbrush
