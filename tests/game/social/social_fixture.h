#pragma once

#include "engine/net/http_client.h"
#include "game/core/net/reachability.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "platform/sharing/sharing.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {

/// The whole game, with a social network that it can sign in to.
class SocialTest : public FlowTest {
protected:
    FacebookManager& Facebook() { return *FacebookManager::Instance(); }
    SocialNetwork& Network() { return app->Service<SocialNetwork>(); }
    Sharing& Shared() { return app->Service<Sharing>(); }

    /// Until the friends are known, too.
    void SignIn(const std::vector<std::string>& permissions = {SocialNetwork::USER_FRIENDS}) {
        Facebook().LoginWithFriendsPermission();
        Network().SignIn("Kim", permissions);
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
