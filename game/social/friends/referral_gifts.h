#pragma once

namespace orbrush {

/// On the map, for who has invited others: a gift for each who has come.
class ReferralGifts {
public:
    static void JoinMap();
};

} // namespace orbrush
