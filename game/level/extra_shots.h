#pragma once

#include "game/services/adv_manager.h"

namespace orbrush {

/// Shots that the player gets on top of a level's own. Won ones wait in the store until one is fired after
/// them: whatever ends the level before that, the next one begins with them.
class ExtraShots {
public:
    using Action = AdvManager::Action;
    using Question = AdvManager::Question;

    /// Those that the player has paid for: UnusedPurchases gives back the price.
    static void Add(int shots);
    /// Won ones, for the level that is played.
    static void AddWon(int shots);
    /// For a video.
    static void Watch(const AdPlacement& location, int shots, Action added, Action missed = nullptr,
                      Question areStillWanted = nullptr);
    /// A prize from elsewhere, for the next level. Another one before that takes the place of the first.
    static void KeepPrize(int shots);
    static bool HasPrize();
    /// All that wait for the next level.
    static int Waiting();
    /// The same, for the level that begins.
    static int PutIntoNewLevel();
    /// A shot was fired, or those that are left have become points.
    static void UseUp();

private:
    static int Kept();
    static void Keep(int shots);
    static void PutIn(int shots);
};

} // namespace orbrush
