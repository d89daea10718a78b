#pragma once

#include "engine/object/signal.h"

namespace orbrush {

/// What reaches the game from outside of its window, also while that isn't looked at. Reached by
/// App().Service<DesktopCalls>().
struct DesktopCalls {
    Signal<> Stepped; // with each step, also in the background: time to look whether something has come
    bool isStarting = false; // who turns to another window meanwhile finds the game ready, not half begun
    bool wantsToBeInFront = false; // the main loop then shows the window above all others
};

} // namespace orbrush
