#pragma once

namespace orbrush {

/// What a new clan costs. It is taken before the service is asked, and noted until it is known whether there
/// is a clan: so none is free and none is paid twice, whatever ends the game meanwhile.
class ClanPrice {
public:
    static constexpr const char* PP_ON_ITS_WAY = "ClanPrice.OnItsWay";

    /// It is taken, and no answer has come yet.
    static bool IsOnItsWay();
    /// Nothing when it is on its way already. False when there are too few coins.
    static bool Pay();
    /// It is known now; without a clan the coins come back.
    static void Settle(bool isFounded);
};

} // namespace orbrush
