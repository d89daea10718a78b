#include "game/spare/core/obscured.h"

#include "engine/base/random.h"

#include <random>

namespace orbrush {

uint64_t NextObscuringMask() {
    // A source of its own: the game's seeded numbers must not depend on how often a counter changes.
    thread_local Random random(uint64_t(std::random_device()()) << 32 | std::random_device()());
    return random.Next();
}

} // namespace orbrush
