#pragma once

#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/chat/chat_ui.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "tests/support/clan_mate.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {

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
    /// The game ends before anything more is saved, and begins again on the map.
    void KillGame() {
        Kill();
        OpenService();
        StartToHome(*app);
        OpenMap();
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
        service.Ask(
            {{"Path", "/ClansAPI/" + call}, {"Times", 1}, {"Kind", kind}, {"Code", 5}, {"After", after}});
    }
};

} // namespace orbrush
