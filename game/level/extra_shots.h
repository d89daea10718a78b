#pragma once

#include "game/services/adv_manager.h"

namespace orbrush {

/// Shots that the player gets in the middle of a level.
class ExtraShots {
public:
    using Action = AdvManager::Action;
    using Question = AdvManager::Question;

    static void Add(int shots);
    /// For a video. When the level or the game ends before they could be added, the next level begins with
    /// them.
    static void Watch(const AdPlacement& location, int shots, Action added, Action missed = nullptr,
                      Question areStillWanted = nullptr);
    /// A prize from elsewhere, for the next level. Another one before that takes the place of the first.
    static void KeepPrize(int shots);
    static bool HasPrize();
    /// All of those, for the level that begins. If that ends before its first shot, the next one has them.
    static int TakeKept();

private:
    static constexpr const char *PP_KEPT = "ExtraShots.Kept", *PP_PRIZE = "ExtraShots.Prize";
    static int Kept();
    static void Keep(int shots);
};

} // namespace orbrush
