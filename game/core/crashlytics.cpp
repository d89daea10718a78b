#include "game/core/crashlytics.h"

#include "engine/app/application.h"
#include "game/core/library_setting.h"
#include "game/core/log.h"
#include "platform/crash_reports/crash_reports.h"

namespace orbrush {

ZibFirebaseCrashlytics::Trail& ZibFirebaseCrashlytics::State() {
    return App().Service<Trail>();
}

void ZibFirebaseCrashlytics::SetCustomKey(const std::string& key, const std::string& value) {
    if (!key.empty() && !value.empty())
        App().Service<CrashReports>().SetKey(key, value);
}

void ZibFirebaseCrashlytics::SetDefaultCustomKeys() {
    for (const auto& [key, find] : State().facts)
        Guarded("the reports' " + key, [&] { SetCustomKey(key, find()); });
}

void ZibFirebaseCrashlytics::SendLog(const std::string& text) {
    App().Service<CrashReports>().AddLine("[" + FormatText(App().DeviceTime()) + "]:+ " + text);
    ZibLog::Warn(text);
}

void ZibFirebaseCrashlytics::LastActivity(const std::string& activity) {
    SetCustomKey("LastActivity", activity);
}
void ZibFirebaseCrashlytics::LastUIScreen(const std::string& screen) {
    SetCustomKey("LastUIScreen", screen);
}
void ZibFirebaseCrashlytics::LastUIPopup(const std::string& popupName) {
    SetCustomKey("LastUIPopup", popupName);
}

void ZibFirebaseCrashlytics::LastWindow(const std::string& path) {
    SetCustomKey("LastWindow", path);
}

void ZibFirebaseCrashlytics::SendReport(const std::string& logString, const std::string& stackTrace,
                                        LogType type) {
    if (type < LogType::Error || !IsCrashlyticsEnabled() || ZibLibSetting::IsAmazonRuntime())
        return;
    SetDefaultCustomKeys();
    App().Service<CrashReports>().Report(logString, stackTrace);
}

} // namespace orbrush
