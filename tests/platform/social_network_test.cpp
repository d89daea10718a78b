#include "platform/social_network/social_network.h"

#include "engine/json/mapper.h"
#include "engine/net/http_client.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class SocialNetworkTest : public GameTest {
protected:
    SocialNetwork& Network() { return app->Service<SocialNetwork>(); }
    SocialNetwork::Done Keep() {
        return [this](const SocialResult& result) { last = result; };
    }
    /// The answer to what was asked last; one that is neither a success nor a failure when there is none.
    SocialResult Answer() {
        last.reset();
        StepSeconds(1);
        return last.value_or(SocialResult{.error = "no answer"});
    }
    void SignIn(const std::vector<std::string>& permissions = {SocialNetwork::USER_FRIENDS}) {
        Network().LogIn(permissions, Keep());
        Network().SignIn("Kim", permissions);
        EXPECT_TRUE(Answer().Succeeded());
    }
    std::vector<SocialUser> People(const std::string& which) {
        Network().Request("/me?fields=" + which, SocialNetwork::Method::GET, Keep());
        const SocialResult result = Answer();
        EXPECT_EQ(result.error, "");
        return FromJsonText<SocialUserList>(result.reply).data;
    }
    std::optional<SocialResult> last;
};

TEST_F(SocialNetworkTest, AsksBeforeAnybodyIsSignedIn) {
    Network().LogIn({SocialNetwork::USER_FRIENDS}, Keep());
    Network().Cancel();
    EXPECT_TRUE(Answer().isCancelled);
    Network().LogIn({}, Keep());
    Network().Fail();
    EXPECT_NE(Answer().error, "");
    EXPECT_FALSE(Network().IsLoggedIn());

    Network().LogIn({}, Keep());
    app->http->SetOnline(false);
    Network().SignIn("Kim", {});
    EXPECT_NE(Answer().error, "") << "the network went in the meantime";
    EXPECT_FALSE(Network().IsLoggedIn());
    Network().LogIn({}, Keep());
    EXPECT_FALSE(Network().OpenQuestion()) << "would come to nothing";
    EXPECT_NE(Answer().error, "");
}

TEST_F(SocialNetworkTest, KeepsWhoIsSignedIn) {
    SignIn();
    const std::string id = Network().CurrentToken()->UserId;
    Restart();
    ASSERT_TRUE(Network().IsLoggedIn());
    EXPECT_EQ(Network().CurrentToken()->UserId, id);
    Network().LogOut();
    Restart();
    EXPECT_FALSE(Network().IsLoggedIn());
}

TEST_F(SocialNetworkTest, HasFriendsWhoGetOnAndOthersToInvite) {
    SignIn({});
    EXPECT_TRUE(People("friends").empty()) << "the player keeps them to himself";
    SignIn();
    const std::vector<SocialUser> today = People("friends");
    ASSERT_EQ(today.size(), 5u);
    EXPECT_GT(People("invitable_friends").size(), 10u);
    app->ShiftDeviceTime(TimeSpan::FromDays(10));
    const std::vector<SocialUser> later = People("friends");
    for (size_t i = 0; i < today.size(); ++i)
        EXPECT_GT(later[i].MaxLevel, today[i].MaxLevel) << today[i].Name;
    app->ShiftDeviceTime(TimeSpan::FromDays(-100));
    EXPECT_EQ(People("friends")[0].MaxLevel, today[0].MaxLevel) << "nobody loses a level";
}

} // namespace
} // namespace orbrush
