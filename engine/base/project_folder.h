#pragma once

#include <string>

namespace orbrush {

/// The checkout that this program was built in, from wherever it is started: resources/ and build/ lie in it.
std::string ProjectFolder();

} // namespace orbrush
