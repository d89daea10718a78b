#pragma once

#include "game/text/localization.h"

#include <string>

namespace orbrush {

/// What is special about the levels of an event. This class is the usual kind: a level of the map, which
/// brings stars and opens the next one. An event derives its own and opens levels with it:
///
///     PlayedLevel::Open(12, std::make_shared<WagerLevel>());
class LevelKind {
public:
    static constexpr const char* USUAL = "Gameplay";
    virtual ~LevelKind() = default;

    /// By which reports, and events that measure the time in levels, know it.
    virtual std::string Name() const { return USUAL; }
    /// Every report that is made while it is played names this game.
    virtual std::string GameType() const { return "Normal"; }
    /// Of the cards before and after it.
    virtual std::string Title(int level) const;

    /// Whether it counts on the player's way along the map: stars, streaks, the next level. Other levels are
    /// their events' own.
    virtual bool IsOnTheWay() const { return true; }
    /// Whether a win is reported.
    virtual bool IsReported() const { return true; }
    /// Whether pins and stars are lost with it, and what is said about that.
    virtual bool HasStakes() const { return true; }
    virtual rowIds LossWarning() const { return rowIds::ID_PERKS_LOSE_INFO; }

    // --- For levels that aren't on the way
    virtual void Settle(bool won) const {}
    /// True when the event has a screen of its own for the result. Then nothing else follows.
    virtual bool ShowResult(bool won) const { return false; }
};

} // namespace orbrush
