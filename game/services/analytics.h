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

    /// What becomes of the offer to play on. `isClose`: the board was nearly empty.
    static void SendContinueEvent(const std::string& category, const std::string& uiName, int price, bool isClose,
                                  int bubblesOnBoard, int rowsOnBoard);
};

} // namespace orbrush
