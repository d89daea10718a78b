#include "game/services/reports/local_analytics.h"

#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/reports/report_facts.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr double SECONDS_BETWEEN_SAVES = 60; // of play
constexpr int64_t MOST_FROM_CLOUD = 1'000'000'000;
} // namespace

void LocalAnalytics::Data::Describe(Members& m) {
    m.Add("NumUniqueDays", &Data::NumUniqueDays);
    m.Add("SessionCount", &Data::SessionCount);
    m.Add("TotalPlayTimeMin", &Data::TotalPlayTimeMin);
    m.Add("TierValue", &Data::TierValue);
    m.Add("IapRevenue", &Data::IapRevenue);
    m.Add("AdRevenue", &Data::AdRevenue);
    m.Add("InstallationDate", &Data::InstallationDate);
    m.Add("MaxLevelPlayed", &Data::MaxLevelPlayed);
    m.Add("NumTimesLevelPlayed", &Data::NumTimesLevelPlayed);
    m.Add("LevelsConfigVersion", &Data::LevelsConfigVersion);
    m.Add("LastPurchasedDate", &Data::LastPurchasedDate);
    m.Add("NumCustomEvents", &Data::NumCustomEvents);
    m.Add("LastAdSeenDate", &Data::LastAdSeenDate);
    m.Add("LastSessionTime", &Data::LastSessionTime);
    m.Add("InterstitialSeen", &Data::InterstitialSeen);
    m.Add("RewardedSeen", &Data::RewardedSeen);
    m.Add("BannerSeen", &Data::BannerSeen);
}

LocalAnalytics::Data LocalAnalytics::NewRecord() {
    ZibPlayerPrefs::SetDate(kFirstSessionTime, GetNowTime());
    Data record;
    record.InstallationDate = ZibUnbiasedTime::UtcNow();
    record.LevelsConfigVersion = ReportFacts::All().levelsConfigVersion();
    return record;
}

// --- The game starts

void LocalAnalytics::Init() {
    startTime = origStartTime = countedUntil = App().clock.gameTime;
    origStartTimeExcludingBgTime = App().clock.realTime;
    const auto stored = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<Data>>(PP_KEY_DATA);
    LocalData = stored ? *stored : NewRecord();
    isDateUnsure = !stored;
    if (!ZibUnbiasedTime::IsPossible(LocalData.InstallationDate))
        LocalData.InstallationDate = ZibUnbiasedTime::UtcNow();
    LocalData.MaxLevelPlayed = ValidateLevel(LocalData.MaxLevelPlayed);
    ZibLog::Info("LocalAnalytics.Data InstallationDate = " + FormatText(LocalData.InstallationDate));
    daysOfTravel = App().obscuredStore->GetInt(PP_DAYS_OF_TRAVEL);
    if (App().obscuredStore->GetBool(PP_IS_SESSION_OPEN))
        ++LocalData.SessionCount; // it was ended by a kill
    if (!ZibPlayerPrefs::HasKey(kLastSessionStartTime))
        ZibPlayerPrefs::SetDate(kLastSessionStartTime, GetNowTime());
    CountDay();
    Store();
}

void LocalAnalytics::CountDay() {
    const DateTime now = GetNowTime();
    lastSessionTimeStart = ZibPlayerPrefs::GetDate(kLastSessionStart);
    lastSessionTimeClose = ZibPlayerPrefs::GetDate(kLastSessionEnd, lastSessionTimeStart);
    LocalData.NumUniqueDays += lastSessionTimeStart.Date() != now.Date();
    ZibPlayerPrefs::SetDate(kLastSessionStart, now);
}

// --- It is saved

void LocalAnalytics::Store() {
    LocalData.TotalPlayTimeMin += (App().clock.gameTime - countedUntil) / 60;
    countedUntil = App().clock.gameTime;
    LocalData.LastSessionTime = ZibUnbiasedTime::UtcNow();
    if (ZibUnbiasedTime::IsNetworkTimeUpdated()) // or who began on a fast clock would never be a veteran
        LocalData.InstallationDate = std::min(LocalData.InstallationDate, LocalData.LastSessionTime);
    ZibPlayerPrefs::SetDate(kLastSessionEnd, GetNowTime());
    App().obscuredStore->Together([this] {
        App().obscuredStore->SetBool(PP_IS_SESSION_OPEN, !isSessionCounted);
        App().obscuredStore->SetInt(PP_DAYS_OF_TRAVEL, daysOfTravel);
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_DATA, LocalData);
    });
}

void LocalAnalytics::OnStep() {
    if (isDateUnsure && ZibUnbiasedTime::IsNetworkTimeUpdated()) {
        isDateUnsure = false;
        LocalData.InstallationDate = ZibUnbiasedTime::UtcNow();
        Store();
    }
    if (daysOfTravel != 0 && !EnhancedDebugTool::IsTravelling())
        test_changeUniqueDays(int(LocalData.NumUniqueDays) - daysOfTravel);
    if (App().clock.gameTime - countedUntil >= SECONDS_BETWEEN_SAVES)
        Store();
}

/// The window is left, or the game ends, or first the one and then the other.
void LocalAnalytics::Save() {
    if (!std::exchange(isSessionCounted, true))
        ++LocalData.SessionCount;
    if (App().IsInBackground() && !std::exchange(isAway, true)) {
        exitTime = App().clock.realTime;
        exitDate = GetNowTime();
    }
    Store();
}

bool LocalAnalytics::IsContinuedSession() {
    ComeBack(); // whoever asks may have heard of it earlier
    return isContinued;
}

void LocalAnalytics::ComeBack() {
    if (App().IsInBackground() || !std::exchange(isAway, false))
        return;
    startTime = App().clock.gameTime;
    origStartTimeExcludingBgTime += App().clock.realTime - exitTime;
    isContinued = (GetNowTime() - exitDate).TotalSeconds() < CONTINUED_SESSION_SEC;
    isSessionCounted = isContinued;
    Store();
}

// --- News for the record

void LocalAnalytics::ReportLevelPlay(int level) {
    ++LocalData.NumTimesLevelPlayed;
    LocalData.MaxLevelPlayed = std::max(LocalData.MaxLevelPlayed, ValidateLevel(level));
    Store();
}

void LocalAnalytics::RetrievedFromCloud(const Data& cloud) {
    if (!ZibUnbiasedTime::IsPossible(cloud.InstallationDate) ||
        cloud.InstallationDate >= LocalData.InstallationDate)
        return;
    isDateUnsure = false;
    ZibLog::Warn("Merging local analytics data : " + FormatText(cloud.InstallationDate));
    for (int64_t Data::*count :
         {&Data::NumUniqueDays, &Data::SessionCount, &Data::TierValue, &Data::NumTimesLevelPlayed,
          &Data::InterstitialSeen, &Data::RewardedSeen, &Data::BannerSeen})
        LocalData.*count += std::clamp(cloud.*count, int64_t(0), MOST_FROM_CLOUD);
    for (double Data::*sum : {&Data::TotalPlayTimeMin, &Data::IapRevenue, &Data::AdRevenue})
        LocalData.*sum += std::clamp(cloud.*sum, 0.0, double(MOST_FROM_CLOUD));
    for (DateTime Data::*latest : {&Data::LastPurchasedDate, &Data::LastAdSeenDate})
        LocalData.*latest = std::max(LocalData.*latest, cloud.*latest);
    LocalData.InstallationDate = cloud.InstallationDate;
    LocalData.MaxLevelPlayed = std::max(LocalData.MaxLevelPlayed, ValidateLevel(cloud.MaxLevelPlayed));
    Store();
}

void LocalAnalytics::test_changeUniqueDays(int uniqueDaysPlay) {
    daysOfTravel += uniqueDaysPlay - int(LocalData.NumUniqueDays);
    LocalData.NumUniqueDays = uniqueDaysPlay;
    Store();
}

void LocalAnalytics::ResetFreshUser() {
    LocalData = NewRecord();
    daysOfTravel = 0;
    Store();
}

// --- What others want to know

DateTime LocalAnalytics::GetFirstSessionTime() {
    return ZibPlayerPrefs::GetDate(kFirstSessionTime);
}

bool LocalAnalytics::IsNewFreshUser(double maxTime) {
    return (GetNowTime() - GetFirstSessionTime()).TotalSeconds() < maxTime;
}

bool LocalAnalytics::IsRewardedVideoSeen() {
    return App().obscuredStore->GetBool(PP_KEY_REWARED_BY_VIDEO);
}
void LocalAnalytics::SetRewardedVideoSeen(bool wasSeen) {
    App().obscuredStore->SetBool(PP_KEY_REWARED_BY_VIDEO, wasSeen);
}

std::string LocalAnalytics::GetGameStartTimeInString() {
    const double seconds = Instance()->origStartTime;
    return TypeOf<double>().Format(&seconds);
}

} // namespace orbrush
