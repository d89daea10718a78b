#pragma once

#include "tools/driver/game_session.h"

#include <functional>
#include <optional>
#include <string>

namespace orbrush {

// What a player does by finger and eye. All throw a ScriptFailure when the game doesn't let them.

inline constexpr double PATIENCE = 30; // seconds of game time that a wait has
inline constexpr double TAP = 3 * Clock::STEP;

/// Lets the game run until then; `otherwise` is the failure.
void WaitFor(GameSession& game, double seconds, const std::string& otherwise,
             const std::function<bool()>& test);
Object& Seen(const std::string& thing);
void TouchAt(GameSession& game, Vec2 pixels, double seconds);
/// Waits a moment for things that still slide into their place, as a player would.
void TouchThing(GameSession& game, const std::string& thing, double seconds);
/// The numberth of all that can be pressed, counted round and round, and says what it was: for play by
/// chance.
void PressAnything(GameSession& game, size_t number);

/// Aims with a finger above the cannon, lets go, and waits until the board is at rest again.
void Shoot(GameSession& game, double degrees);
/// As a good player would, or one who always shoots the same way, to the last bubble or shot.
void PlayLevel(GameSession& game, std::optional<double> always);
/// Plays a level until it is won, and tries again after a defeat, as people do.
void WinLevel(GameSession& game);

} // namespace orbrush
