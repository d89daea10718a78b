#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// The game's first step: opens the scene from which everything else follows.
void StartGame(Application& application);

/// Whether the home screen is there, and all that lives as long as the game.
bool HasStarted(const Application& application);

/// For tools and tests: steps until it has.
void StartToHome(Application& application);

} // namespace orbrush
