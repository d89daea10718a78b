#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;
using namespace Constants::Firebase::Metrics;

std::string Digits(int number) {
    return std::to_string(number);
}

} // namespace

// --- Live events

void ZibFirebaseAnalytics::SendEventStartHit(Text eventName) {
    Log("Event_Shown", {{NAME, eventName}});
}
void ZibFirebaseAnalytics::SendEventBeginHit(Text eventName, bool takesPart, int startLevel) {
    Log(eventName, {{RESULT, takesPart ? "Begin" : "Cancel"}, {CATEGORY, "Start_" + Digits(startLevel)}});
}
void ZibFirebaseAnalytics::SendEventFinishHit(Text eventName, int progress, int target, Text result) {
    Log("Event_Finish",
        {{NAME, eventName}, {PROGRESS, Digits(progress)}, {TARGET, Digits(target)}, {RESULT, result}});
}
void ZibFirebaseAnalytics::SendEventEndHit(const EventEnd& end) {
    Log("Event_End", {{NAME, end.eventName},
                      {EVENT_TYPE, end.eventType},
                      ReportFact(PLAYTIME, end.playTime).OnlyIf(end.playTime >= 0),
                      ReportFact(LEVELS_PLAYED, end.levelsPlayed).OnlyIf(end.levelsPlayed >= 0),
                      ReportFact(TASK_DONE, end.taskDone).OnlyIf(end.taskDone >= 0),
                      ReportFact(TOTAL_TASK, end.totalTask).OnlyIf(end.totalTask >= 0),
                      ReportFact(COMPLETION_RATE, end.completionRate).OnlyIf(end.completionRate >= 0),
                      ReportFact(RESULT, end.result).OnlyIf(!end.result.empty()),
                      ReportFact(OTHER, end.other).OnlyIf(!end.other.empty())});
}

// --- Accounts and the device

void ZibFirebaseAnalytics::SendLoginHit(Text platform) {
    SetUserProperty("sign_up_method", platform);
    Log("sign_up", {{"source_platform", platform}});
}
void ZibFirebaseAnalytics::SendProfileItemPurchasedEvent(Text itemName, Text itemId) {
    Log("Profile_Item_Unlocked", {{NAME, itemName}, {ID, itemId}});
}
void ZibFirebaseAnalytics::SendLocalNotificationClickEvent(Text message, Text language) {
    Log("Notification", {{NAME, message}, {TYPE, language}, {RESULT, "Clicked"}});
}
void ZibFirebaseAnalytics::SendLocalNotificationViewEvent(Text message, Text language) {
    Log("Notification", {{NAME, message}, {TYPE, language}, {RESULT, "Viewed"}});
}
void ZibFirebaseAnalytics::SendLowMemoryHit(Text lastEvent, Text sceneName, Text adNetwork) {
    Log("LowMemory", {{CATEGORY, lastEvent}, {NAME, sceneName}, {SOURCE, adNetwork}});
}

// --- Which variant of a pop-up does better

void ZibFirebaseAnalytics::AbTest(Text test, Text candidate, Text type, Text result) {
    Log("ABTest", {{CATEGORY, test}, {NAME, candidate}, {TYPE, type}, {RESULT, result}});
}

} // namespace orbrush
