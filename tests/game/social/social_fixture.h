#pragma once

#include "engine/net/http_client.h"
#include "game/core/net/reachability.h"
#include "game/core/store/setting.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "platform/sharing/sharing.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {

/// The whole game, with a social network that it can sign in to.
class SocialTest : public ServiceFlowTest {
protected:
    SocialTest() {
        EXPECT_TRUE(WaitFor([this] { return !app->Service<ServiceLine>().caller.userId.empty(); }, 20));
    }
    FacebookManager& Facebook() { return *FacebookManager::Instance(); }
    SocialNetwork& Network() { return app->Service<SocialNetwork>(); }
    Sharing& Shared() { return app->Service<Sharing>(); }

    static std::string OwnName() { return ZibSetting::Instance()->userSetting.GetAvtaarName(); }
    SignInDesk& Desk() { return app->Service<SignInDesk>(); }
    /// On the sheet that is open.
    void Confirm(const std::vector<std::string>& permissions = {SocialNetwork::USER_FRIENDS}) {
        if (!Desk().Known())
            ProveAddress("kim@example.org");
        Desk().Confirm(permissions);
    }
    void ProveAddress(const std::string& address) {
        bool isSent = false;
        Desk().SendCode(address, [&](CodeAnswer answer) { isSent = answer == CodeAnswer::Done; });
        ASSERT_TRUE(WaitFor([&] { return isSent; }));
        Desk().CheckCode(address, service.Code(), OwnName(), [](CodeAnswer) {});
        ASSERT_TRUE(WaitFor([&] { return Desk().Known() != nullptr; }));
    }
    /// Until the friends are known, too.
    void SignIn(const std::vector<std::string>& permissions = {SocialNetwork::USER_FRIENDS}) {
        Facebook().LoginWithFriendsPermission();
        Confirm(permissions);
        StepSeconds(2.5);
    }
    void GoToMap(int level) {
        Reach(level);
        ZibLoading::GoTo(Constants::Levels::MAP);
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(1);
    }
    void GoOffline() {
        app->http->SetOnline(false);
        ASSERT_TRUE(WaitFor([] { return ZibReachability::Instance()->IsOffline(); }, 120));
    }
};

} // namespace orbrush
