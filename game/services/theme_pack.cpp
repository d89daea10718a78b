#include "game/services/theme_pack.h"

#include "game/core/time/unbiased_time.h"

#include <algorithm>

namespace orbrush {

void ThemePack::Describe(Members& m) {
    m.Add("BillingId", &ThemePack::BillingId);
    m.Add("CurrentPack", &ThemePack::CurrentPack);
    m.Add("NotPurchasedCount", &ThemePack::NotPurchasedCount);
    m.Add("purchased", &ThemePack::purchased);
    m.Add("EndTime", &ThemePack::EndTime);
    m.Add("NextThemePackTime", &ThemePack::NextThemePackTime);
    m.Add("themecode", &ThemePack::themecode);
}

ThemePack::ThemePack(int step, int variant, int notPurchased, int days, ThemeCode season)
    : BillingId(step), CurrentPack(variant), NotPurchasedCount(notPurchased),
      EndTime(ZibUnbiasedTime::Now() + TimeSpan::FromDays(days)),
      NextThemePackTime(EndTime + TimeSpan::FromDays(1)), themecode(season) {}

ThemePack ThemePack::Next(int days, ThemeCode season) const {
    constexpr int TOP = 2, VARIANTS = 3, PATIENCE = 3; // with the dearest pack
    int step = BillingId;
    if (purchased)
        ++step;
    else if (step < TOP || NotPurchasedCount > PATIENCE)
        --step;
    step = std::clamp(step, 0, TOP);
    const int notPurchased = purchased || step != BillingId ? 1 : NotPurchasedCount + 1;
    return ThemePack(step, (CurrentPack + 1) % VARIANTS, notPurchased, days, season);
}

/// The clock has gone back since: no other offer was ever so far away.
bool ThemePack::IsOfWrongDate() const {
    constexpr TimeSpan LONGEST_WAIT = TimeSpan::FromDays(2), SMALL_CORRECTION = TimeSpan::FromHours(1);
    return NextThemePackTime > ZibUnbiasedTime::Now() + LONGEST_WAIT + SMALL_CORRECTION;
}

bool ThemePack::IsLive() const {
    return ZibUnbiasedTime::Now() < EndTime && !IsOfWrongDate();
}

bool ThemePack::CanShowNextPack() const {
    return NextThemePackTime <= ZibUnbiasedTime::Now() || IsOfWrongDate();
}

TimeSpan ThemePack::GetRemainingTime() const {
    return EndTime - ZibUnbiasedTime::Now();
}

void ThemePack::PackPurchased() {
    purchased = true;
    EndTime = ZibUnbiasedTime::Now();
    NextThemePackTime = EndTime + TimeSpan::FromDays(2);
}

} // namespace orbrush
