#pragma once

namespace orbrush {

/// Tells the crash reports where to look up what each of them says about the game.
void JoinStandardKeys();

} // namespace orbrush
