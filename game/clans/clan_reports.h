#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

// What the makers hear of clans. A clan's type is "Open" or "Closed".

inline void SendFtueClanEvent(const std::string& name) {
    ZibFirebaseAnalytics::Log("Clan", {{"Name", name}});
}
inline void SendClanCreateEvent(const std::string& type) {
    ZibFirebaseAnalytics::Log("Clan", {{"Name", "Create"}, {"ClanType", type}});
}
inline void SendClanJoinEvent(const std::string& type) {
    ZibFirebaseAnalytics::Log("Clan", {{"Name", "Join"}, {"ClanType", type}});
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
