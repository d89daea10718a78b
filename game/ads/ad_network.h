#pragma once

#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

struct AdValue;

/// Who has served an advertisement.
enum class AdNetwork {
    None,
    Admob,
    Applovin,
    Chartboost,
    Facebook,
    Ironsource,
    UnityAds,
    Vungle,
    AdColony,
    Mintegral,
    Unknown
};
EnumNames NamesOf(AdNetwork);

/// By the class that fetched it. Who isn't known counts as the first one.
AdNetwork GetAdNetwork(std::string adapter);

/// What a showing has earned, in dollars. One that is only estimated counts for no more than is usual where
/// the player lives.
double RevenueOf(const AdValue& value);

/// How exactly that is known.
std::string NameOfPrecision(const AdValue& value);

/// The player's country in two small letters, or "default".
std::string GetCountryNameOfLength2();

} // namespace orbrush
