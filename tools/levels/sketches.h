#pragma once

#include "tools/levels/proof.h"

#include <string>

namespace orbrush::levels {

/// Draws a dozen boards of one idea side by side, each with what its proof says.
void DrawSketches(const Idea& idea, Stage stage, int level, const PointRules& rules, int seed, int threads,
                  const std::string& path);

} // namespace orbrush::levels
