#pragma once

#include <string>

namespace orbrush {

/// Where the checkout lies that the tests were built from.
std::string ProjectFolder();

} // namespace orbrush
