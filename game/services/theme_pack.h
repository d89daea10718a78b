#pragma once

#include "engine/base/date_time.h"
#include "game/core/kinds/theme_code.h"

namespace orbrush {

/// A season's offer: for a day there is one of three packs, then a day without.
struct ThemePack {
    int BillingId = 0;         // which of the three products: DealPack1, 2, 3
    int CurrentPack = 0;       // which of the three pop-ups shows it
    int NotPurchasedCount = 0; // offers of that product in a row that nobody wanted
    bool purchased = false;
    DateTime EndTime, NextThemePackTime;
    ThemeCode themecode{};

    ThemePack() = default;
    ThemePack(int step, int variant, int notPurchased, int days, ThemeCode season);
    /// The one after it: dearer for who has bought this one, cheaper for who didn't want it.
    ThemePack Next(int days, ThemeCode season) const;

    bool IsLive() const;
    bool CanShowNextPack() const;
    TimeSpan GetRemainingTime() const;
    void PackPurchased(); // ends it

    static void Describe(Members& members);

private:
    bool IsOfWrongDate() const;
};

} // namespace orbrush
