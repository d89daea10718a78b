#include "game/core/crashlytics.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "platform/crash_reports/crash_reports.h"

namespace orbrush {

void ZibFirebaseCrashlytics::SendLog(const std::string& text) {
    App().Service<CrashReports>().AddLine("[" + FormatText(App().DeviceTime()) + "]:+ " + text);
    ZibLog::Warn(text);
}

void ZibFirebaseCrashlytics::LastUIPopup(const std::string& popupName) {
    App().Service<CrashReports>().SetKey("LastUIPopup", popupName);
}

} // namespace orbrush
