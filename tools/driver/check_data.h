#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// Reads all that the game could ever load and lists every mistake. True when there is none.
bool CheckData(const ApplicationOptions& options);

} // namespace orbrush
