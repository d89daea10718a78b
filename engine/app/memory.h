#pragma once

namespace orbrush {

/// Whether the whole machine has little memory left, so that it would soon end programs.
bool IsMemoryShort();

} // namespace orbrush
