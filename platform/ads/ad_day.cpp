#include "platform/ads/ad_day.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/json/mapper.h"
#include "engine/json/unknown_members.h"

namespace orbrush {

void AdDay::Describe(Members& m) {
    m.Add("loadSeconds", &AdDay::loadSeconds);
    m.Add("noFill", &AdDay::noFill);
    m.Add("blocked", &AdDay::blocked);
    m.Add("showFails", &AdDay::showFails);
    m.Add("videoSeconds", &AdDay::videoSeconds);
    m.Add("rewardSeconds", &AdDay::rewardSeconds);
    m.Add("consentFails", &AdDay::consentFails);
}

AdDay AdDay::Today() {
    AdDay day;
    const std::optional<std::string> file = ReadFile(App().options.saves + "/" + FILE_NAME);
    if (!file)
        return day;
    try {
        const Json json = Json::Parse(*file);
        ReadJson(json, TypeOf<AdDay>(), &day);
        for (const std::string& name : UnknownMembers(json, TypeOf<AdDay>()))
            LogWarning(std::string(FILE_NAME) + ": there is no " + name);
    } catch (const std::exception& error) {
        LogWarning(std::string(FILE_NAME) + ": " + error.what());
    }
    return day;
}

void AdDay::Store() const {
    WriteWhole(App().options.saves + "/" + FILE_NAME, ToJsonText(*this, {.indented = true}));
}

} // namespace orbrush
