#include "tools/driver/ad_commands.h"

#include "game/ads/screen_ads.h"
#include "platform/ads/ad_day.h"
#include "tools/driver/script.h"

namespace orbrush {
namespace {

void RunAppOpen(const std::string& step) {
    AppOpenAds& ads = AppOpenAds::Instance();
    if (step == "load")
        return ads.LoadAd();
    if (step != "show" || !ads.IsAdReady())
        throw ScriptFailure(step == "show" ? "no advertisement is loaded" : "load it, then show it");
    ads.ShowAd();
}

} // namespace

void RunAdCommand(const std::string& command, const std::string& value) {
    if (command == "fine")
        return AdDay().Store();
    if (command == "appOpen")
        return RunAppOpen(value);
    AdDay day = AdDay::Today();
    const Member* member = RecordOf<AdDay>().FindMember(command);
    std::string problem = "an advertisement has no " + command;
    if (!member || !member->type->Parse(member->In(&day), value, problem))
        throw ScriptFailure(problem);
    day.Store();
}

} // namespace orbrush
