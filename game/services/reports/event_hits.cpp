#include "game/core/extensions.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/config/fire_config.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;
using namespace Constants::Firebase::Metrics;
using Constants::Analytics::Clan::CLAN_TYPE;
using Constants::Analytics::GameEvents::EVENT_FINISH_LEVEL;
using Constants::Analytics::GameEvents::EVENT_START_LEVEL;
using Constants::Analytics::Race::RANK;

std::string Digits(int number) {
    return std::to_string(number);
}

/// A game against others is offered, and the player takes part or not.
std::vector<ReportFact> Begin(bool takesPart, int startLevel) {
    return {{RESULT, takesPart ? "Begin" : "Cancel"}, {CATEGORY, "Start_" + Digits(startLevel)}};
}

} // namespace

// --- Live events

void ZibFirebaseAnalytics::SendEventStartHit(Text eventName) {
    Log("Event_Shown", {{NAME, eventName}});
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

void ZibFirebaseAnalytics::SendRaceBeginHit(bool raceBegin, int startLevel) {
    Log("Race",
        {{RESULT, raceBegin ? "RaceBegin" : "RaceCancel"}, {CATEGORY, "Start_" + Digits(startLevel)}});
}
void ZibFirebaseAnalytics::SendRaceFinishHit(int startLvl, int currentLevel, int rank, Text result) {
    Log("Event_Finish", {{NAME, "Race"},
                         {EVENT_START_LEVEL, Digits(startLvl)},
                         {EVENT_FINISH_LEVEL, Digits(currentLevel)},
                         {RANK, Digits(rank)},
                         {RESULT, result}});
}
void ZibFirebaseAnalytics::SendRaceHit(Text raceRank, int endLevel, double playDuration,
                                       double actualDuration) {
    Log("Race", {{RESULT, raceRank},
                 {CATEGORY, "Finish_" + Digits(endLevel)},
                 {TIME, playDuration},
                 {ACTUAL_TIME, actualDuration}});
}
void ZibFirebaseAnalytics::SendStarDuelBeginHit(bool eventStart, int startLevel) {
    Log("StarDuel", Begin(eventStart, startLevel));
}
void ZibFirebaseAnalytics::SendGoldPinDuelBeginHit(bool eventStart, int startLevel) {
    Log("GoldPinDuel", Begin(eventStart, startLevel));
}
void ZibFirebaseAnalytics::SendCatchTheThiefBeginHit(bool eventStart, int startLevel) {
    Log("TreassureDash", Begin(eventStart, startLevel));
}

void ZibFirebaseAnalytics::SetDiceRollAddTicket(Text placement, int ticketCount) {
    Log("DiceRollAddTicket", {{PLACEMENT, placement}, {"value", ticketCount}});
}
void ZibFirebaseAnalytics::DiceRollTicketPurchase() {
    Log("DiceRollTicketPurchase",
        {{DICE_ROLL_IAP_ONLY, ZibFireConfig::CAN_SHOW_DICE_ROLL_IAP_ONLY ? "IAPOnly" : "IapWithAdandCoins"}});
}
void ZibFirebaseAnalytics::DiceRollTicketSpent() {
    Log("TicketSpent");
}
void ZibFirebaseAnalytics::SendWagerEntered(int cost, int maxlevelCount) {
    Log("Wager", {{"Coin_Spend", cost}, {"Max_Level", maxlevelCount}});
}
void ZibFirebaseAnalytics::SendWagerResult(int attempts, int winning, int maxlevelCount, Text result) {
    Log("Wager",
        {{"Attempts", attempts}, {"Max_Level", maxlevelCount}, {"Coin_Won", winning}, {RESULT, result}});
}
void ZibFirebaseAnalytics::SendCollectibleEventFinishHit(int startLvl, int currentLevel, int progress) {
    Log("Event_Finish", {{NAME, "CollectibleEvent"},
                         {EVENT_START_LEVEL, Digits(startLvl)},
                         {EVENT_FINISH_LEVEL, Digits(currentLevel)},
                         {PROGRESS, Digits(progress)}});
}
void ZibFirebaseAnalytics::SendLoveTalesEntered(int setNumber) {
    Log("LoveTales", {{"level", 0}, {NAME, Digits(setNumber) + ".0"}});
}
void ZibFirebaseAnalytics::SendLoveTalesMapVersion(Text mapVersion) {
    Log("LoveTales", {{NAME, mapVersion}});
}
void ZibFirebaseAnalytics::SendDoublePiggyBankHit(bool eventStart) {
    Log("GoldPiggyBank", {{RESULT, eventStart ? "GoldPiggyShown" : "GoldPiggyReject"}});
}
void ZibFirebaseAnalytics::SendDoublePiggyBankPurchaseHit(Text eventStart, int coins) {
    Log("GoldPiggyBank", {{RESULT, eventStart}, {CATEGORY, coins}});
}
void ZibFirebaseAnalytics::SendTourneyResult(Text tourneyId, int stars, int leagueId, int leagueRank,
                                             int globalRank) {
    Log("tourney_result", {{"tourney_id", tourneyId},
                           {"stars", Digits(stars)},
                           ReportFact("league_id", leagueId).OnlyIf(leagueId > 0),
                           ReportFact("league_rank", Digits(leagueRank)).OnlyIf(leagueRank > 0),
                           ReportFact("global_rank", Digits(globalRank)).OnlyIf(globalRank > 0)});
}
void ZibFirebaseAnalytics::SendEventRatingHit(Text eventname, Text rating) {
    Log("event_rating", {{"event_name", eventname}, {"rating", rating}});
}
void ZibFirebaseAnalytics::SendDeadUserGiftHit(int inactiveDays, Text reward) {
    Log("DeadUserGift", {{"inactive_days", Digits(inactiveDays)}, {"reward", reward}});
}

// --- Clans

void ZibFirebaseAnalytics::SendFtueClanEvent(Text name) {
    Log("Clan", {{NAME, name}});
}
void ZibFirebaseAnalytics::SendClanCreateEvent(Text type) {
    Log("Clan", {{NAME, "Create"}, {CLAN_TYPE, type}});
}
void ZibFirebaseAnalytics::SendClanJoinEvent(Text type) {
    Log("Clan", {{NAME, "Join"}, {CLAN_TYPE, type}});
}

// --- Accounts, sharing, the membership and the device

void ZibFirebaseAnalytics::SendLoginHit(Text platform) {
    SetUserProperty("sign_up_method", platform);
    Log("sign_up", {{"source_platform", platform}});
}
void ZibFirebaseAnalytics::SendShareHit(Text category, Text itemId) {
    Log("Share", {{NAME, itemId}, {CATEGORY, category}});
}
void ZibFirebaseAnalytics::SendProfileItemPurchasedEvent(Text itemName, Text itemId) {
    Log("Profile_Item_Unlocked", {{NAME, itemName}, {ID, itemId}});
}
void ZibFirebaseAnalytics::SendSubscriptionPopupEvent(Text result, int version, Text category) {
    Log("Vip_Subscription", {{RESULT, result}, {UI_NAME, "V" + Digits(version)}, {CATEGORY, category}});
}
void ZibFirebaseAnalytics::SendSubscriptionRewardEvent(Text result, int version) {
    Log("Vip_Reward", {{RESULT, result}, {UI_NAME, "V" + Digits(version)}});
}
void ZibFirebaseAnalytics::SendSubscriptionEvent(Text buttonAction) {
    Log("Subscription", {{RESULT, buttonAction}});
}
void ZibFirebaseAnalytics::SendRateUIHit(Text popupStyle, Text popupMessage, Text userAction) {
    Log("RateUI", {{NAME, popupStyle}, {TYPE, popupMessage}, {RESULT, userAction}});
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
void ZibFirebaseAnalytics::SendEnableInternetPopUpHit(Text closeTime, Text adSkipCounter) {
    Log("EnableInternetPopUp", {{"CloseTime", closeTime},
                                {"AdSkipCounter", adSkipCounter},
                                {"GameStartTime", LocalAnalytics::GetGameStartTimeInString()},
                                {"DeviceTime", ZibExtensions::ToIsoString(ZibUnbiasedTime::UtcNow())}});
}
void ZibFirebaseAnalytics::SendLogHit(Text logString, Text stackTrace, Text logType) {
    Log("ErrorLogs", {{TYPE, logType}, {NAME, logString}, {SOURCE, stackTrace}});
}

// --- Which variant of a pop-up does better

void ZibFirebaseAnalytics::AbTest(Text test, Text candidate, Text type, Text result) {
    Log("ABTest", {{CATEGORY, test}, {NAME, candidate}, {TYPE, type}, {RESULT, result}});
}

} // namespace orbrush
