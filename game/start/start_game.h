#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// The game's first step: opens the scene from which everything else follows.
void StartGame(Application& application);

/// Whether all that lives as long as the game is there, and the home screen has been opened.
bool HasStarted(const Application& application);

/// For tools and tests: steps until it has.
void StartToHome(Application& application);

} // namespace orbrush
