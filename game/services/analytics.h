#pragma once

#include <string>

namespace orbrush {

enum class BoostType;

/// One operation for each kind of event that the game reports.
class ZibFirebaseAnalytics {
public:
    static void SendLowMemoryHit(const std::string& lastEvent, const std::string& sceneName,
                                 const std::string& adNetwork);

    // What players earn and spend. Sources are the names of reasons.
    static void SendCurrencyAddedHit(int num, const std::string& source);
    static void SendCurrencySpendHit(int num, const std::string& source);
    static void SendBoostAddedHit(BoostType boost, const std::string& source, int num, int price);
    static void SendBoostSpendHit(BoostType boost);
};

} // namespace orbrush
