#pragma once

#include <functional>
#include <future>
#include <memory>

namespace orbrush {

/// The way to the machine's loudspeakers. A sound server may answer late or never, or be restarted: a thread
/// of its own waits for it and opens them again, while the game goes on in silence.
class Loudspeakers {
public:
    /// `fill` is called for so many stereo frames, from some thread.
    using Fill = std::function<void(float* output, int frames)>;
    explicit Loudspeakers(Fill fill);
    ~Loudspeakers();
    Loudspeakers(const Loudspeakers&) = delete;

    /// Whether there is something to hear. They stay open for a while after that.
    void SetInUse(bool value);
    /// Whether `fill` was called just now.
    bool ArePlaying() const;

private:
    class Keeper;
    const std::shared_ptr<Keeper> keeper; // the thread's, too: one that waits for a server outlives us
    std::future<void> end;
};

} // namespace orbrush
