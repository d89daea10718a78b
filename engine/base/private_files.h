#pragma once

#include <filesystem>

namespace orbrush {

/// Makes the folder, unless there is one. Other users of the machine can't look into it, nor at anything that
/// it holds or that this process writes from now on.
void KeepPrivate(const std::filesystem::path& folder);

} // namespace orbrush
