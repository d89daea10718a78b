#pragma once

#include <string>

namespace orbrush {

/// Both piggy banks are one product of the store: whoever buys it gets what is in either.
struct PiggyPurchase {
    static void Join();
    /// Asks for the payment. What the player sees in the banks is promised, however late the payment comes.
    static void Begin();
    /// Empty while the store can't be reached.
    static std::string Price();
};

} // namespace orbrush
