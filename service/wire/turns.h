#pragma once

#include <map>
#include <mutex>
#include <string>

namespace orbrush::service {

/// One machine's calls are answered one after the other, so who makes many has himself wait, and nobody else.
class Turns {
    struct Queue {
        std::mutex turn;
        int calls = 0;
    };

public:
    class Turn {
    public:
        /// Waits until it has come, from any thread. Refused where too many wait already.
        Turn(Turns& turns, const std::string& machine);
        ~Turn();
        Turn(const Turn&) = delete;
        Turn& operator=(const Turn&) = delete;

    private:
        Turns& turns;
        std::map<std::string, Queue>::iterator queue;
    };

private:
    std::mutex mutex; // guards what follows, but for whose turn it is
    std::map<std::string, Queue> queues;
};

} // namespace orbrush::service
