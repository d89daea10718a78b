#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// The game's first step: opens the scene from which everything else follows.
void StartGame(Application& application);

} // namespace orbrush
