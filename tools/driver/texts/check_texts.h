#pragma once

#include "engine/app/application.h"

#include <string>

namespace orbrush {

/// Lets every template speak every language, and lists the texts that can't be read. True when there is none.
bool CheckTexts(const ApplicationOptions& options);
/// The same for all that a script brings onto the screen, also what code writes.
bool CheckPlayedTexts(const ApplicationOptions& options, const std::string& script);

} // namespace orbrush
