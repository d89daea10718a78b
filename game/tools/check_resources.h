#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// Reads the settings, scenes, templates, figures and animations, and logs their names. Returns all that is
/// wrong with them.
std::vector<std::string> CheckResources();

} // namespace orbrush
