#pragma once

#include "tools/levels/options.h"

#include <map>

namespace orbrush::levels {

/// Gives each of these levels what another one was: its board and all that is known of it. All that is needed
/// is looked at first; `write` also puts it there.
void ExchangeLevels(const Options& options, const std::map<int, int>& sources, bool write);
/// What a killed one has begun to write.
void FinishExchange(const Options& options);

} // namespace orbrush::levels
