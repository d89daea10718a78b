#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

namespace orbrush {

/// The way to the machine's loudspeakers. A thread of its own opens it again after the sound server was
/// restarted, and closes it while nothing is to be heard: a server may take its time to answer.
class Loudspeakers {
public:
    /// `fill` is called for so many stereo frames, from some thread. Throws where there are no loudspeakers.
    using Fill = std::function<void(float* output, int frames)>;
    explicit Loudspeakers(Fill fill);
    ~Loudspeakers();
    Loudspeakers(const Loudspeakers&) = delete;

    /// Whether there is something to hear. They stay open for a while after that.
    void SetInUse(bool value);
    /// While they are not, `fill` isn't called.
    bool AreOpen() const { return isOpen; }

private:
    void Open();
    void Close();
    void LookAfter();
    bool AreCutOff() const;

    const Fill fill;
    std::string driver;
    uint32_t device = 0;
    std::atomic<bool> isOpen = false;

    std::mutex mutex; // for what the other thread is told
    std::condition_variable told;
    bool isInUse = true, isEnding = false;
    std::thread keeper;
};

} // namespace orbrush
