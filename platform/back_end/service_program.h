#pragma once

#include <string>
#include <sys/types.h>
#include <vector>

namespace orbrush {

/// The makers' service as a program on this machine, for who has no other. It ends with this object, and also
/// when the game is killed: then its input closes.
class ServiceProgram {
public:
    /// Starts it without waiting. The words go to it as they are, so none may be a secret.
    explicit ServiceProgram(const std::vector<std::string>& words);
    ~ServiceProgram();
    ServiceProgram(const ServiceProgram&) = delete;
    ServiceProgram& operator=(const ServiceProgram&) = delete;

    /// Looks what it has said since, without waiting.
    void Look();
    /// "http://127.0.0.1:40123"; empty until it can answer.
    const std::string& Address() const { return address; }
    bool HasEnded() const { return hasEnded; }

private:
    int input = -1, output = -1; // its own
    pid_t process = 0;
    std::string said, address;
    bool hasEnded = false;
};

} // namespace orbrush
