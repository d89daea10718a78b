#pragma once

namespace orbrush {

/// What a smaller VIP plan would give; SubscriptionConstants has what the golden one does.
struct SilverPlan {
    static constexpr int SilverPlanFreeContinues = 1; // a day
    static constexpr int SilverPlanFreeCoins = 15, SilverPlanFreeBoosters = 1;
};

} // namespace orbrush
