#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// Logs the names of all resources, and reads the settings, scenes, templates, figures and animations.
/// Returns all that is wrong with them.
std::vector<std::string> CheckResources();

} // namespace orbrush
