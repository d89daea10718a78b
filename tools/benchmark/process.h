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
    /// Seconds that processors have worked for it.
    double Work() const;

private:
    pid_t id = -1;
    int output = -1;
};

/// Runs a program to its end.
std::vector<std::string> LinesOf(const std::vector<std::string>& words);

} // namespace orbrush
