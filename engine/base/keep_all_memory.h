#pragma once

#include <malloc.h>

namespace orbrush {

// For programs that need one large buffer after the other and soon end. Usually each goes back to the system,
// which has to clear every page of the next one: that took a fifth of their time.
inline void KeepAllMemory() {
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, 64 << 20);
}

} // namespace orbrush
