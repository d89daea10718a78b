#pragma once

#include "tools/levels/options.h"

namespace orbrush::levels {

/// Plays all wanted levels one after the other, each until it is won, and tells how often players lose and
/// where they are stuck.
void TellCareers(const Options& options);

} // namespace orbrush::levels
