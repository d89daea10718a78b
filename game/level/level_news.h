#pragma once

#include "engine/draw/picture.h"
#include "engine/object/notice.h"
#include "engine/object/signal.h"
#include "game/text/localization.h"

#include <functional>
#include <limits>
#include <string>
#include <vector>

namespace orbrush {

class LevelPlay;
class Object;
struct WonLevel;
enum class BoostType;

/// When others hear of a won level, in this order. Within a step the one hears first whose manager began
/// first.
enum class WinStep {
    Over,      // the last bubble is gone
    MoreStars, // than ever before; this and all that follows is saved in one step with the level
    Any,       // every win
    Streak,    // from here on the newest level only: the row of wins is one longer
    FirstTry,
    Newest,
    Saved, // every win, with everything in the store
    Count
};

/// What a won level has brought, for the win screen.
struct WinReward {
    Picture picture;
    std::string count = {}; // "+2"
    std::string name = {};  // in the player's language

    // --- Where a video may multiply it
    int amount = 0;
    bool areCoins = false;
    int most = std::numeric_limits<int>::max();  // that there can be of it then
    std::function<void(int more)> giveMore = {}; // so many in addition, once and for all
};

/// What a player loses who gives up a level.
struct LevelStake {
    Picture picture;
    rowIds name;       // with {0}, it tells how much that is
    int collected = 0; // so much
    int target = 0;    // of that; none has no bar
};

/// To join: the levels, with what is saved when one is won, shown on the win card, or at stake.
/// How other features hear of a level of the map and take part in it. (A level of an event is the event's
/// alone: LevelKind.) Each asks for its place when it is created:
///
///     LevelNews::Won(WinStep::MoreStars).Add(this, &StarDuelController::LevelWon);
///
/// What a listener changes in the obscured store is saved in one step with the level itself, so that a kill
/// neither loses it nor has it counted twice. After a kill the news comes when the game starts again.
class LevelNews {
public:
    /// The rules are set up, and nobody has seen the board yet: the time to put things into bubbles. A
    /// feature gets things of its own from BubbleItem.
    static constexpr Notice<LevelPlay&> Begins;
    /// "Ready, go": who offers something before play begins asks for that many seconds in all.
    static constexpr Notice<float&> StartSignal;
    /// The player sees that such a thing was won: what it is. Count them when the level is kept.
    static constexpr Notice<int> ItemCollected;
    /// One was played into the level, whether it was bought or free. Told of an event's levels, too.
    static constexpr Notice<BoostType> BoosterUsed;

    /// The last bubble is gone: each notes in `brought` what it has to know when the win is saved, which may
    /// be after a kill.
    static constexpr Notice<const LevelPlay&, WonLevel&> Kept;

    static Signal<const WonLevel&>& Won(WinStep step);

    /// For what shall be seen before the win screen: a ticket that flies in, coins that fall into a bank. The
    /// listener begins its show and adds a question whether it is over. Nobody waits for it without end.
    using Shows = std::vector<std::function<bool()>>;
    static constexpr Notice<const WonLevel&, Shows&> BeforeWinScreen;
    /// A tap is about to hurry the victory along: who shows something that is too short for that says no.
    static constexpr Notice<bool&> MayHurry;

    /// Each adds what it has given for the level.
    static constexpr Notice<const WonLevel&, std::vector<WinReward>&> Rewards;

    /// The win screen is there, and the stars are about to land.
    static constexpr Notice<const WonLevel&> WinShown;
    /// One has landed that the level had never brought before: for an effect of one's own below it.
    static constexpr Notice<Object&> NewStarLanded;

    /// For good: the player has declined to go on. The level's number.
    static constexpr Notice<int> Lost;
    /// The player leaves the level in the middle, or begins it anew. Its number.
    static constexpr Notice<int> GivenUp;
    /// Asked before that: each adds what the player would lose.
    static constexpr Notice<std::vector<LevelStake>&> AtStake;
};

} // namespace orbrush
