#pragma once

#include <filesystem>

namespace orbrush {

/// Makes the folder, unless there is one. Other users of the machine can't reach anything in it, whatever its
/// files allow.
void KeepPrivate(const std::filesystem::path& folder);

} // namespace orbrush
