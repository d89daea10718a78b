#pragma once

#include <string>

namespace orbrush::service {

/// What counts as one machine: an address, or the network of 64 bits that a household gets, for it may choose
/// the rest for each call. Empty for this machine.
std::string MachineAt(const std::string& address);

/// What a provider gives to one line or to a few hundred: many a household has 256 machines by the count
/// above, and some have all of these. A machine with an old address is its own.
std::string NetworkOf(const std::string& machine);

} // namespace orbrush::service
