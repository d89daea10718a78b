#include "tests/support/clan_mate.h"

#include "engine/base/date_time.h"

#include <algorithm>

namespace orbrush {

std::string ClanMate::Create(const std::string& clan, const std::string& type, int minLevel) const {
    return Clan("create", {{"ClanInfo",
                            {{"Name", clan},
                             {"Description", "We test"},
                             {"IconId", 3},
                             {"MinLevel", minLevel},
                             {"Type", type}}},
                           {"ClanPlayer",
                            {{"PlayerId", userId}, {"PlayerData", {{"Name", name}}}, {"MaxLevel", level}}}})
        .json.at("Clan")
        .at("ClanId");
}

ServicePlayer::Answer ClanMate::Join(const std::string& clan) const {
    return Clan("join", {{"ClanId", clan}, {"MaxLevel", level}, {"PlayerData", {{"Name", name}}}});
}

ServiceJson ClanMate::Me(bool withChat) const {
    return Clan("getMyClanData", {{"IncludeClanPlayers", true}, {"IncludeChats", withChat}}).json;
}

std::vector<ServiceJson> ClanMate::Chat() const {
    std::vector<ServiceJson> chat = Me(true).value("ClanChatList", std::vector<ServiceJson>());
    std::ranges::reverse(chat);
    return chat;
}

std::vector<std::string> ClanMate::Lines(const std::string& by) const {
    std::vector<std::string> lines;
    for (const ServiceJson& message : Chat())
        if (message["Type"] == "Text" && (by.empty() || message["PlayerId"] == by))
            lines.push_back(message["TextData"]["Message"]);
    return lines;
}

ServicePlayer::Answer ClanMate::Write(const std::string& text, const std::string& readUntil) const {
    return Send("Text", {{"Message", text}}, readUntil);
}

ServicePlayer::Answer ClanMate::AskForHelp() const {
    return Send("GiftRequest", {{"RequestItem", "Moves_5"}, {"MaxCount", 3}}, {});
}

ServicePlayer::Answer ClanMate::Help(const std::string& request) const {
    return Send("GiftDonation", {{"GiftRequestChatId", request}, {"Count", 1}}, {});
}

ServicePlayer::Answer ClanMate::Send(const std::string& type, ServiceJson data,
                                     const std::string& readUntil) const {
    ServiceJson message = {{"GameId", "Orbrush"},
                           {"PlayerId", userId},
                           {"ClanId", Me()["ClanPlayer"].value("ClanId", "")},
                           {"Type", type},
                           {type + "Data", std::move(data)}};
    if (!readUntil.empty())
        message["FromDateUpdated"] = readUntil;
    return Clan("createClanChat", message);
}

ServicePlayer::Answer CallAs(const TestService& service, const std::string& player, const std::string& path,
                             const ServiceJson& body) {
    return PostRaw(service, "/Test/as", SealToken(service, ""), "",
                   ServiceJson{{"PlayerId", player}, {"Path", path}, {"Body", body}}.dump());
}

void PassTime(TestService& service, double hours) {
    DateTime time;
    std::string problem;
    ParseText(time, service.time, problem);
    service.time = FormatText(time + TimeSpan::FromHours(hours));
}

} // namespace orbrush
