#pragma once

namespace orbrush {

/// Gives the coins and boosters of all products that hold some.
struct ProductGifts {
    static void Join();
};

} // namespace orbrush
