#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

// What the makers hear of clans. A clan's type is "Open" or "Closed".

inline void SendFtueClanEvent(const std::string& name) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Clan", {{NAME, name}});
}
inline void SendClanCreateEvent(const std::string& type) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Clan", {{NAME, "Create"}, {"ClanType", type}});
}
inline void SendClanJoinEvent(const std::string& type) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Clan", {{NAME, "Join"}, {"ClanType", type}});
}
inline void SendClanLeaveEvent() {
    SendFtueClanEvent("Leave");
}
inline void SendGiftRequestInChatEvent() {
    SendFtueClanEvent("Request");
}
inline void SendGiveHelpInChatEvent() {
    SendFtueClanEvent("Help");
}
inline void SendClaimInChatEvent() {
    SendFtueClanEvent("Claim");
}
inline void SendChatEvent() {
    SendFtueClanEvent("Send");
}

} // namespace orbrush
