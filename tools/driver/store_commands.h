#pragma once

#include <string>

namespace orbrush {

/// "store COMMAND VALUE" of a script: good and bad days of the store.
void RunStoreCommand(const std::string& command, const std::string& value);

} // namespace orbrush
