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
        Desk().Remember({.Subject = "kim", .Name = "Kim", .Token = "token"});
        Desk().Confirm(permissions);
        EXPECT_TRUE(Answer().Succeeded());
    }
    SignInDesk& Desk() { return app->Service<SignInDesk>(); }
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
    Desk().Cancel();
    EXPECT_TRUE(Answer().isCancelled);
    Network().LogIn({}, Keep());
    Desk().Fail();
    EXPECT_NE(Answer().error, "");
    EXPECT_FALSE(Network().IsLoggedIn());

    Network().LogIn({}, Keep());
    Desk().Remember({.Subject = "kim", .Name = "Kim", .Token = "token"});
    app->http->SetOnline(false);
    Desk().Confirm({});
    EXPECT_NE(Answer().error, "") << "the network went in the meantime";
    EXPECT_FALSE(Network().IsLoggedIn());
    Network().LogIn({}, Keep());
    EXPECT_FALSE(Desk().OpenQuestion()) << "would come to nothing";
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

TEST_F(SocialNetworkTest, ShowsTheGameOnlyTheFriendsThatThePlayerShows) {
    SignIn({});
    EXPECT_TRUE(People("friends").empty()) << "the player keeps them to himself";
    EXPECT_TRUE(People("invitable_friends").empty());
    SignIn();
    EXPECT_GT(People("invitable_friends").size(), 10u);
}

} // namespace
} // namespace orbrush
