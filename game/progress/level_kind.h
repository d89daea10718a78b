#pragma once

#include <memory>
#include <string>

namespace orbrush {

/// How a level of an event came to its end. `Left`: the player has gone away, or begun another one. `Killed`:
/// the game has ended in the middle, by whatever; this is told at its next start.
enum class LevelEnd { Won, Lost, Left, Killed };

/// To join: the levels, with some of one's own: their title, stake and ending.
/// What is special about the levels of an event. This class is the usual kind: a level of the map, which
/// brings stars and opens the next one. An event derives its own, joins with it when its manager begins, and
/// opens levels by its name:
///
///     LevelKind::Join(std::make_unique<WagerLevel>());
///     ...
///     PlayedLevel::Open(12, WagerLevel::NAME);
///
/// A kind remembers nothing by itself: what it needs to settle a level is in the store.
class LevelKind {
public:
    static constexpr const char* USUAL = "Gameplay";
    virtual ~LevelKind() = default;

    static void Join(std::unique_ptr<const LevelKind> kind);
    /// Null when nobody has joined with it.
    static const LevelKind* Find(const std::string& name);

    /// By which saves, reports, and events that measure the time in levels, know it.
    virtual std::string Name() const { return USUAL; }
    /// Every report that is made while it is played names this game.
    virtual std::string GameType() const { return "Normal"; }
    /// In the level, and on the cards before and after it.
    virtual std::string Title(int level) const;

    /// Whether it counts on the player's way along the map: stars, streaks, the next level, and all that
    /// others do in levels (LevelNews). Other levels are their events' own.
    virtual bool IsOnTheWay() const { return true; }
    /// Whether a win is reported.
    virtual bool IsReported() const { return true; }
    /// Whether pins and stars are lost with it, and what is said about that.
    virtual bool HasStakes() const { return true; }
    virtual std::string LossWarning() const;

    // --- For levels that aren't on the way
    /// Called exactly once for each level that was opened, whatever ends the game: a win as soon as the last
    /// bubble is gone, a defeat when the player declines to go on. What it changes in the obscured store is
    /// saved in one step with the fact that it was called.
    virtual void Settle(LevelEnd end) const {}
    /// The template that stands above the card of a won level, where others have their stars.
    virtual std::string WinSign() const { return ""; }
    /// True when the event has a screen of its own for the result. Then nothing else follows.
    virtual bool ShowResult(bool won) const { return false; }
};

} // namespace orbrush
