#include "game/spare/services/reports/spare_reports.h"

#include "game/core/extensions.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;
using namespace Constants::Firebase::Metrics;

constexpr const char* VALUE = "value";

} // namespace

void SpareReports::SendEventRatingHit(Text eventname, Text rating) {
    ZibFirebaseAnalytics::Log("event_rating", {{"event_name", eventname}, {"rating", rating}});
}
void SpareReports::SendRateUIHit(Text popupStyle, Text popupMessage, Text userAction) {
    ZibFirebaseAnalytics::Log("RateUI", {{NAME, popupStyle}, {TYPE, popupMessage}, {RESULT, userAction}});
}
void SpareReports::SendEnableInternetPopUpHit(Text closeTime, Text adSkipCounter) {
    ZibFirebaseAnalytics::Log("EnableInternetPopUp",
                              {{"CloseTime", closeTime},
                               {"AdSkipCounter", adSkipCounter},
                               {"GameStartTime", LocalAnalytics::GetGameStartTimeInString()},
                               {"DeviceTime", ZibExtensions::ToIsoString(ZibUnbiasedTime::UtcNow())}});
}
void SpareReports::SendLogHit(Text logString, Text stackTrace, Text logType) {
    ZibFirebaseAnalytics::Log("ErrorLogs", {{TYPE, logType}, {NAME, logString}, {SOURCE, stackTrace}});
}
void SpareReports::SendContentSelected(Text contentCategory, Text contentId, int val) {
    ZibFirebaseAnalytics::Log("select_content",
                              {{"content_type", contentCategory}, {"item_id", contentId}, {VALUE, val}});
}
void SpareReports::SendBonusWorldMonitorHit(int score, double duration, double revenue) {
    ZibFirebaseAnalytics::Log("BonusWorld_LevelUp", {{SCORE, score}, {TIME, duration}, {VALUE, revenue}});
}
void SpareReports::SendWinScreenOpenHit(Text winPopupType) {
    ZibFirebaseAnalytics::Log("win_screen", {{"status", "Open"}, {"win_popup_type", winPopupType}});
}
void SpareReports::SendWinScreenExitHit(Text tapToContinueTxt, Text winPopupType) {
    ZibFirebaseAnalytics::Log(
        "win_screen",
        {{"status", "Closed"}, {"exit_win_menu_text", tapToContinueTxt}, {"win_popup_type", winPopupType}});
}
void SpareReports::SendWatchAnotherAdCompleteHit(bool wasWatched, int level) {
    ZibFirebaseAnalytics::Log("WatchAnotherAdOnContinuePopup",
                              {{RESULT, wasWatched ? "AdWatched" : "AdRejected"}, {LEVEL_NAME, level}});
}
void SpareReports::SendWatchAnotherAdShowHit(int level) {
    ZibFirebaseAnalytics::Log("WatchAnotherAdOnContinuePopupShow", {{LEVEL_NAME, level}});
}
void SpareReports::SendExtraMovesAddedHit(Text source, int num, int price) {
    ZibFirebaseAnalytics::Log("earn_virtual_currency", {{"virtual_currency_name", "ExtraMoves"},
                                                        {NAME, "ExtraMoves"},
                                                        {SOURCE, source},
                                                        {COINS, price},
                                                        {VALUE, num},
                                                        {LEVEL_SET, ZibFirebaseAnalytics::LevelSet}});
}
void SpareReports::SendLanternBoostCreated(BoostType boost, Text category) {
    ZibFirebaseAnalytics::Log("Lantern", {{CATEGORY, category}, {NAME, NameOf(boost)}});
}
void SpareReports::SendPurchaseHit(int purchaseIndex, Text product, int productTier) {
    ZibFirebaseAnalytics::Log("Purchase", {{NAME, product}, {CATEGORY, productTier}, {TYPE, purchaseIndex}});
}
void SpareReports::SendWagerEntered(int cost, int maxlevelCount) {
    ZibFirebaseAnalytics::Log("Wager", {{"Coin_Spend", cost}, {"Max_Level", maxlevelCount}});
}

} // namespace orbrush
