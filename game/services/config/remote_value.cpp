#include "game/services/config/remote_value.h"

#include "game/core/log.h"
#include "game/services/fire.h"
#include "platform/remote_config/remote_config.h"

#include <set>

namespace orbrush {
namespace {

constexpr const char* DUMMY_VALUE = "None";

struct ToldValues : std::set<std::string> {};

std::vector<const RemoteValue*>& Registered() {
    static std::vector<const RemoteValue*> all;
    return all;
}

} // namespace

RemoteValue::RemoteValue(std::string key, std::string builtIn)
    : key(std::move(key)), builtIn(std::move(builtIn)) {
    Registered().push_back(this);
}

const std::vector<const RemoteValue*>& RemoteValue::All() {
    return Registered();
}

std::string RemoteValue::GetText() const {
    const RemoteConfig& platform = App().Service<RemoteConfig>();
    const std::string text = ZibFire::IsReady() || platform.IsSent(key) ? platform.GetText(key) : builtIn;
    return text == DUMMY_VALUE ? "" : text;
}

void RemoteValue::ReportWrong(const std::string& text, const char* problem) const {
    if (App().Service<ToldValues>().insert(key + "=" + text).second)
        ZibLog::Error("Invalid defaultConfigValues for " + key + ": " + problem);
}

template <class F> auto RemoteValue::Read(F read) const {
    const std::string text = GetText();
    try {
        return text.empty() ? decltype(read(text))() : read(text);
    } catch (const std::exception& error) {
        ReportWrong(text, error.what());
        return decltype(read(text))();
    }
}

bool RemoteValue::GetBool() const {
    return Read(RemoteConfig::ToBool);
}
int64_t RemoteValue::GetLong() const {
    return Read(RemoteConfig::ToLong);
}

} // namespace orbrush
