#pragma once

#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

/// Where in the game an advertisement was asked for.
struct AdPlacement {
    std::string Placement; // the screen or feature
    std::string UIName;    // the control or variant inside it; often empty
    std::string Type;      // set when one kind of advertisement takes the place of another
    int ViewCount = 0;     // videos that were started earlier in this session

    std::string ToString() const { return Type + "-" + Placement + "-" + UIName; }
};

enum class AdFormat { Interstitial, Video, Banner, App_Open, Native };
inline EnumNames NamesOf(AdFormat) {
    return {{"Interstitial", 0}, {"Video", 1}, {"Banner", 2}, {"App_Open", 3}, {"Native", 4}};
}

/// An advertisement that was seen and is paid for.
struct PaidAd {
    AdFormat format;
    std::string network; // that served it
    AdPlacement placement;
    double revenue;
    std::string precision; // of the revenue
    std::string currency = "USD";
};

/// Something that the player has bought for real money.
struct PaidProduct {
    std::string transactionId, productId, name;
    std::string source;      // where in the game
    double revenueShare = 0; // US dollars that are ours
    int tier = 0;            // of its price
    bool isFirst = false;    // nothing was bought on this device before
};

} // namespace orbrush
