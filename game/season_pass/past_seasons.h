#pragma once

#include "game/season_pass/pass_progress.h"

namespace orbrush {

/// The player's last few seasons, as they were left. A device whose date was wrong for a while comes back to
/// one of them: it goes on, and nothing of it is had twice.
class PastSeasons {
public:
    static constexpr const char* PP_KEY = "PassManager.PastSeasons";
    static constexpr size_t MOST = 6;

    static void Keep(const PlayerPassProgress& left);
    /// The one that was left last.
    static std::optional<PlayerPassProgress> Last();
    /// Takes that one out again, or begins it.
    static PlayerPassProgress Continue(PassSeason season);
};

} // namespace orbrush
