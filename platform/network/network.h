#pragma once

namespace orbrush {

/// Whether this device is connected to any network. That says nothing about the internet behind it.
bool HasNetwork();
/// Whether the makers' service runs on this device. Who plays alone has company then, too.
bool HasServiceHere();

} // namespace orbrush
