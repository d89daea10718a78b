#pragma once

namespace orbrush {

class Object;

/// What a tap on something of the map says that lies further ahead: it shakes, sounds locked, and a line
/// tells why.
void TellOfLock(Object& thing);

} // namespace orbrush
