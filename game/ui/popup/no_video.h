#pragma once

#include <string>

namespace orbrush {

/// Answers who wants to watch a video for a reward while there is none.
struct NoVideo {
    static std::string Reason();
    /// Asks for consent when only that is missing, else tells the reason.
    static void Tell();
};

} // namespace orbrush
