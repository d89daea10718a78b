#include "tools/driver/ad_commands.h"

#include "platform/ads/ad_day.h"
#include "tools/driver/script.h"

namespace orbrush {

void RunAdCommand(const std::string& command, const std::string& value) {
    if (command == "fine")
        return AdDay().Store();
    AdDay day = AdDay::Today();
    const Member* member = RecordOf<AdDay>().FindMember(command);
    std::string problem = "an advertisement has no " + command;
    if (!member || !member->type->Parse(member->In(&day), value, problem))
        throw ScriptFailure(problem);
    day.Store();
}

} // namespace orbrush
