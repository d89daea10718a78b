#pragma once

#include "game/shop/packs/banner_line.h"

namespace orbrush {

/// The line of SpecialPackExtras for packs that come later; today all of them show that of the welcome pack.
struct PackBannerTexts {
    static constexpr BannerNumber PremLikePercentage{"SpecialPackExtras.PremLikePercentage", 75, 81, false},
        PremTakePercentage{"SpecialPackExtras.PremTakePercentage", 62, 81, false},
        PremFrndNum{"SpecialPackExtras.ChrisFrndNum", 5, 11, true}; // saves know it by the other's name
    static constexpr BannerNumber ChrisLikePercentage{"SpecialPackExtras.ChrisLikePercentage", 75, 81, false},
        ChrisTakePercentage{"SpecialPackExtras.ChrisTakePercentage", 61, 81, false},
        ChrisFrndNum{"SpecialPackExtras.PremFrndNum", 5, 11, false};

    static std::string GetPremiumPackBannerText() {
        return BannerLine(PremLikePercentage, PremTakePercentage, PremFrndNum, true);
    }
    static std::string GetChristmasPackBannerText() {
        return BannerLine(ChrisLikePercentage, ChrisTakePercentage, ChrisFrndNum, false);
    }
};

} // namespace orbrush
