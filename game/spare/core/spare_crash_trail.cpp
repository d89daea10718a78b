#include "game/spare/core/spare_crash_trail.h"

#include "engine/app/application.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "platform/crash_reports/crash_reports.h"

#include <vector>

namespace orbrush {
namespace {

constexpr size_t MAX_AD_ACTIVITY_SIZE = 20;

struct AdActivity {
    std::vector<std::string> queue;
};

void SetKey(const char* key, const std::string& value) {
    if (!value.empty())
        App().Service<CrashReports>().SetKey(key, value);
}

} // namespace

void SpareCrashTrail::SetUserId(const std::string& id) {
    SetKey("UserId", id);
}

void SpareCrashTrail::SetAutoCollection(bool value) {
    App().Service<CrashReports>().SetCollection(value);
}

void SpareCrashTrail::SetAdActivity(const std::string& format, const std::string& activity,
                                    const std::string& network) {
    std::vector<std::string>& queue = App().Service<AdActivity>().queue;
    queue.push_back(format + " : " + network + " : " + activity);
    ZibFirebaseCrashlytics::LastActivity(queue.back());
    if (queue.size() > MAX_AD_ACTIVITY_SIZE)
        queue.erase(queue.begin());
    const std::string lines = ZibJsonConvert::Serialize(queue);
    SetKey("AdActivity", lines);
    ZibLog::Info("QUEUE = " + lines);
}

} // namespace orbrush
