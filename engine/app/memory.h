#pragma once

namespace orbrush {

/// Whether the whole machine has little memory left, so that it would soon end programs.
bool IsMemoryShort();

/// That the machine has in all.
long MegabytesOfMemory();

} // namespace orbrush
