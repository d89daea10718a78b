#pragma once

#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/chat/chat_ui.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {

/// Somebody else with a clan.
class ClanMate : public ServicePlayer {
public:
    ClanMate(const TestService& service, const std::string& name) : ServicePlayer(service), name(name) {}

    std::string Found(const std::string& type = "Open") {
        const Answer made = Call("/ClansAPI/create", {{"ClanInfo",
                                                       {{"Name", "Foxfire"},
                                                        {"Description", "By the fire"},
                                                        {"IconId", 1},
                                                        {"MinLevel", 20},
                                                        {"Type", type}}},
                                                      {"ClanPlayer", Card()}});
        return clan = made.json.at("Clan").at("ClanId");
    }
    void Join(const std::string& id) {
        ServiceJson request = Card();
        request["ClanId"] = clan = id;
        EXPECT_EQ(Call("/ClansAPI/join", request).Status(), 0);
    }
    std::string Write(const std::string& text) {
        return Send({{"Type", "Text"}, {"TextData", {{"Message", text}}}});
    }
    std::string AskForHelp() {
        return Send(
            {{"Type", "GiftRequest"}, {"GiftRequestData", {{"RequestItem", "Moves_5"}, {"MaxCount", 3}}}});
    }
    void Help(const std::string& request) {
        Send(
            {{"Type", "GiftDonation"}, {"GiftDonationData", {{"GiftRequestChatId", request}, {"Count", 1}}}});
    }
    ServiceJson Chat() const {
        return Call("/ClansAPI/getClanChats", {{"ClanId", clan}}).json.at("ChatList");
    }
    int CountLines(const std::string& text) const {
        int count = 0;
        for (const ServiceJson& each : Chat())
            count += each.contains("TextData") && each["TextData"]["Message"] == text;
        return count;
    }

    std::string name, clan;

private:
    ServiceJson Card() const {
        return {{"PlayerId", userId}, {"PlayerData", {{"Name", name}, {"AvtaarId", 3}}}, {"MaxLevel", 30}};
    }
    std::string Send(ServiceJson message) {
        message["ClanId"] = clan;
        const Answer sent = Call("/ClansAPI/createClanChat", message);
        EXPECT_EQ(sent.Status(), 0) << sent.text;
        return sent.json.contains("Chat") ? sent.json["Chat"].value("MessageId", "") : "";
    }
};

/// A player on the map, and a mate with a clan whom he can join.
class ClanTest : public ServiceFlowTest {
protected:
    ClanMate mate{service, "Ada"};

    ClanTest() {
        EXPECT_TRUE(WaitFor([] { return Zibas::IsInitialized(); }, 20));
        Reach(30);
        ClanManager::SetClanTutorialShown();
        OpenMap();
    }
    void OpenMap() {
        ZibLoading::GoTo(Constants::Levels::MAP);
        EXPECT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(1);
    }
    static ClanManager& Clans() { return *ClanManager::Instance(); }
    static ChatManager& Chat() { return *ChatManager::Instance(); }
    void Join(const std::string& clan) {
        Clans().SendRequestToJoinOpenClan(clan, nullptr);
        StepSeconds(1);
    }
    void OpenChat() {
        ClanUIController::ShowChatUI();
        StepSeconds(1);
    }
    /// What the service knows now.
    void Look() {
        Chat().FetchNow();
        StepSeconds(1);
    }
    void Trouble(const std::string& call, const std::string& kind, bool after = false) {
        service.Ask({{"Path", "/ClansAPI/" + call}, {"Times", 1}, {"Kind", kind}, {"After", after}});
    }
};

} // namespace orbrush
