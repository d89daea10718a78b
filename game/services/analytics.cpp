#include "game/services/analytics.h"

#include "engine/app/application.h"
#include "engine/reflect/describe.h"
#include "game/core/kinds/boost_type.h"
#include "game/services/fire.h"
#include "platform/analytics/analytics.h"

namespace orbrush {
namespace {

constexpr const char* EARN = "earn_virtual_currency";
constexpr const char* SPEND = "spend_virtual_currency";

/// "LevelSet" ends every event about currencies.
void LogCurrency(const char* event, const std::string& currency,
                 std::vector<std::pair<std::string, std::string>> facts) {
    if (!ZibFire::IsReady())
        return;
    AnalyticsEvent hit{event, {{"virtual_currency_name", currency}, {"Name", currency}}};
    hit.parameters.insert(hit.parameters.end(), facts.begin(), facts.end());
    hit.parameters.push_back({"LevelSet", "Normal"});
    App().Service<Analytics>().Log(std::move(hit));
}

} // namespace

void ZibFirebaseAnalytics::SendLowMemoryHit(const std::string& lastEvent, const std::string& sceneName,
                                            const std::string& adNetwork) {
    App().Service<Analytics>().Log(
        {"LowMemory", {{"Category", lastEvent}, {"Name", sceneName}, {"Source", adNetwork}}});
}

void ZibFirebaseAnalytics::SendCurrencyAddedHit(int num, const std::string& source) {
    const std::string count = std::to_string(num);
    LogCurrency(EARN, "Gems", {{"Source", source}, {"Coins", count}, {"value", count}});
}

void ZibFirebaseAnalytics::SendCurrencySpendHit(int num, const std::string& source) {
    const std::string count = std::to_string(num);
    LogCurrency(SPEND, "Gems", {{"Source", source}, {"Coins", count}, {"value", count}});
}

void ZibFirebaseAnalytics::SendBoostAddedHit(BoostType boost, const std::string& source, int num, int price) {
    LogCurrency(EARN, "Boost_" + NameOf(boost),
                {{"Source", source}, {"Coins", std::to_string(price)}, {"value", std::to_string(num)}});
}

void ZibFirebaseAnalytics::SendBoostSpendHit(BoostType boost) {
    LogCurrency(SPEND, "Boost_" + NameOf(boost), {{"value", "1"}});
}

void ZibFirebaseAnalytics::SendContinueEvent(const std::string& category, const std::string& uiName,
                                             int price, bool isClose, int bubblesOnBoard, int rowsOnBoard) {
    App().Service<Analytics>().Log({"Continue_V4",
                                    {{"Category", category},
                                     {"Name", uiName},
                                     {"Type", isClose ? "SoClose" : "NotSoClose"},
                                     {"Coins", std::to_string(price)},
                                     {"BoardBalls", std::to_string(bubblesOnBoard)},
                                     {"BoardRows", std::to_string(rowsOnBoard)}}});
}

} // namespace orbrush
