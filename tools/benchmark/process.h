#pragma once

#include <filesystem>
#include <string>
#include <sys/types.h>
#include <vector>

namespace orbrush {

/// Where the built programs are.
std::filesystem::path OwnFolder();

/// Another program that runs beside this one until this is gone.
class Process {
public:
    /// `reads`: what it prints can be had from Lines().
    explicit Process(const std::vector<std::string>& words, bool reads = false);
    ~Process();
    Process(const Process&) = delete;

    /// The next line that it prints; empty when it has ended.
    std::string Line();
    /// All that it prints until it ends.
    std::vector<std::string> Lines();
    /// Waits until it ends; throws unless all went well.
    void Finish();

private:
    const std::string name;
    pid_t id = -1;
    int output = -1;
};

/// What a program prints that is run to its end. Throws when it fails.
std::vector<std::string> LinesOf(const std::vector<std::string>& words);

} // namespace orbrush
