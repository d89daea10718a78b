#pragma once

#include "game/core/log.h"
#include "game/core/store/preferences.h"
#include "game/core/string_lib.h"
#include "game/core/testers/tester_tool.h"
#include "game/services/reports/local_analytics.h"
#include "platform/analytics/analytics.h"

namespace orbrush {

/// More of LocalAnalytics, ZibFirebaseAnalytics and ZibFirePushNotification.
struct SpareRecords {
    static bool IsFirstSession() { return Known().SessionCount == 0; }
    static int64_t GetNumTimesLevelPlayed() { return Known().NumTimesLevelPlayed; }
    static double GetAverageSessionTime() { return Known().TotalPlayTimeMin / double(Known().SessionCount); }
    /// Only what is over whole days counts; for testers minutes take the place of hours.
    static bool IsMinReqHoursSpentAfterInstallation(int hours) {
        const TimeSpan passed =
            LocalAnalytics::GetNowTime() - ZibPlayerPrefs::GetDate(LocalAnalytics::kLastSessionStartTime);
        return (ZibTesterTool::isTester() ? passed.Minutes() : passed.Hours()) >= hours;
    }

    static void SetUserId(const std::string& id) { App().Service<Analytics>().userId = id; }
    static void EnableNotifications(bool value) {
        ZibLog::Info("User have requested to enable notifications: " + TrueOrFalse(value));
    }

private:
    static const LocalAnalytics::Data& Known() { return LocalAnalytics::Instance()->LocalData; }
};

} // namespace orbrush
