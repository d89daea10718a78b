#pragma once

#include "tools/levels/options.h"
#include "tools/levels/proof.h"

#include <string>

namespace orbrush::levels {

/// Draws a dozen boards of one idea side by side, each with what its proof says. The options tell the stage
/// and the height.
void DrawSketches(const Idea& idea, int level, const PointRules& rules, const Options& options,
                  const std::string& path);

} // namespace orbrush::levels
