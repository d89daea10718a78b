#pragma once

#include <string>

namespace orbrush::service {

/// What counts as one machine: an address, or the network of 64 bits that a household gets, for it may choose
/// the rest for each call. Empty for this machine.
std::string MachineAt(const std::string& address);

} // namespace orbrush::service
