#pragma once

#include "engine/draw/paint_command.h"

#include <future>
#include <vector>

namespace orbrush {

/// Turned pictures that stand still. To lay one down turned takes eight times the work of a copy, so it is
/// kept as it stands, made on another thread.
class StillPictures {
public:
    void NextFrame();
    /// A large shape that hasn't changed for a while becomes a copy, which looks the same.
    void Settle(PaintCommand& command);

private:
    using Kept = std::shared_ptr<const Pixels>;
    struct Entry {
        const uint32_t* texels;
        Matrix toTexels;
        Outline outline;
        PixelArea clip;
        long since, lastSeen; // frames
        std::future<Kept> coming;
        Kept kept;
    };
    Entry& Find(const PaintCommand& command);

    std::vector<Entry> entries; // of the last frame and this one
    long frame = 0;
};

} // namespace orbrush
