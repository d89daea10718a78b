#pragma once

namespace orbrush {

/// Whether this device is connected to any network. That says nothing about the internet behind it.
bool HasNetwork();

} // namespace orbrush
