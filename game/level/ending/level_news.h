#pragma once

#include "engine/draw/picture.h"
#include "engine/object/signal.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

struct WonLevel;

/// Who has something to do when a level was won, in the order in which it is done.
enum class WinStep {
    // --- As soon as the last bubble is gone
    Leaderboard,
    Goals,
    Upload,
    // --- When the level is saved
    Tournament, // these two only with more stars than ever before
    StarDuel,
    KeyRush,
    Collectible,
    Candy,
    CrownRush,  // from here on only with the newest level
    SeasonPass, // these three only when it was won at the first try
    GoldPinDuel,
    BuildOClock,
    PiggyBank,
    Race,
    Quests,
    Saved, // always, with everything in the store
    Count
};

/// What a won level has brought, for the win screen.
struct WinReward {
    Picture picture;
    std::string count; // "+2"
};

/// How other features hear of the end of a level. Each asks for its place when it is created:
///
///     LevelNews::Won(WinStep::StarDuel).Add(this, &StarDuelController::LevelWon);
///
/// What a listener changes in the obscured store is saved in one step with the level itself, so that a kill
/// neither loses it nor has it counted twice. After a kill the news comes when the game starts again.
class LevelNews {
public:
    static Signal<const WonLevel&>& Won(WinStep step);

    /// For what shall be seen before the win screen: a ticket that flies in, coins that fall into a bank. The
    /// listener begins its show and adds a question whether it is over. Nobody waits for it without end.
    using Shows = std::vector<std::function<bool()>>;
    static Signal<const WonLevel&, Shows&>& BeforeWinScreen();

    /// Each adds what it has given for the level.
    static Signal<const WonLevel&, std::vector<WinReward>&>& Rewards();

    /// For good: the player has declined to go on. The level's number.
    static Signal<int>& Lost();
    /// Asked before that: each adds pictures of what the player would lose.
    static Signal<std::vector<Picture>&>& AtStake();
};

} // namespace orbrush
