#include "game/spare/social/fb_api.h"
#include "tests/game/social/social_fixture.h"

namespace orbrush {
namespace {

class FacebookTest : public SocialTest {
protected:
    FacebookTest() {
        FacebookManager::OnLogin.Add([this] { ++logins; });
        FacebookManager::OnLogout.Add([this] { ++logouts; });
    }
    int logins = 0, logouts = 0;
};

TEST_F(FacebookTest, SignsInOnASheetThatCanAlsoFail) {
    Tap("MyPhoto");
    Tap("SignInSheet/CloseButton");
    StepSeconds(1);
    Tap("MyPhoto");
    ProveAddress("kim@example.org");
    Desk().Cancel();
    StepSeconds(1);
    Tap("MyPhoto");
    Tap("SignInSheet/Fails");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_EQ(logins, 0);
    EXPECT_TRUE(IsSeen("\"We could not connect. Please try again.\""));

    Tap("MyPhoto");
    Tap("ShowFriends/Box");
    Tap("SignInSheet/Confirm");
    StepSeconds(2);
    EXPECT_EQ(logins, 1);
    EXPECT_NE(Facebook().GetMyName(), "");
    EXPECT_FALSE(Facebook().HasGrantedFriendsPermissions());
    EXPECT_TRUE(SPFacebook::Instance()->friends.empty());

    Tap("MyPhoto"); // asks for the friends once more
    Tap("SignInSheet/Confirm");
    StepSeconds(2);
    EXPECT_EQ(logins, 2);
    EXPECT_EQ(SPFacebook::Instance()->friends.size(), 5u);
    EXPECT_FALSE(IsSeen("MyPhoto/Invitation"));
}

TEST_F(FacebookTest, RemembersThePlayerAndTellsWhenItIsOnline) {
    SignIn();
    RestartGame();
    FacebookManager::OnLogin.Add([this] { logins += 10; });
    EXPECT_TRUE(WaitFor([] { return !SPFacebook::Instance()->friends.empty(); }, 90));
    EXPECT_TRUE(Facebook().IsValidLogin());
    EXPECT_EQ(SPFacebook::Instance()->friends.size(), 5u) << "fetched anew";

    GoOffline();
    logins = 0;
    Facebook().Login();
    StepSeconds(2);
    EXPECT_EQ(logins, 0);
    app->http->SetOnline(true);
    ASSERT_TRUE(WaitFor([&] { return logins > 0; }, 300));
    EXPECT_EQ(logins, 10) << "once";
}

TEST_F(FacebookTest, FetchesFriendsOnceMoreWhenTheNetworkHasFailed) {
    SignIn();
    SPFacebook::Instance()->friends.clear();
    Facebook().Login();
    app->http->SetOnline(false);
    StepSeconds(2);
    EXPECT_TRUE(SPFacebook::Instance()->friends.empty());
    app->http->SetOnline(true);
    EXPECT_TRUE(WaitFor([] { return SPFacebook::Instance()->friends.size() == 5; }, 60));
}

TEST_F(FacebookTest, SignsOutInTheSettingsAfterAQuestion) {
    SignIn();
    Tap("SettingsButton");
    Tap("FriendsButton");
    Tap("\"No\"");
    EXPECT_TRUE(Facebook().IsLoggedIn());
    StepSeconds(0.5);
    Tap("FriendsButton");
    Tap("\"Yes\"");
    EXPECT_FALSE(Facebook().IsLoggedIn());
    EXPECT_EQ(logouts, 0) << "or the player's account would be signed out, too";
    EXPECT_EQ(ShownText(*FindSeen("FriendsButton")), "Connect");
    EXPECT_TRUE(SPFacebook::Instance()->friends.empty());
}

TEST_F(FacebookTest, KeepsRepliesByTheirRequest) {
    SignIn();
    std::vector<bool> replies;
    const auto ask = [&](SocialNetwork::Method method) {
        ZibFbAPI::API(
            "/me?fields=id", method, [&](const ZibFbResult& result) { replies.push_back(result.IsSuccess); },
            1);
    };
    ask(SocialNetwork::Method::GET);
    StepSeconds(1);
    app->http->SetOnline(false);
    ask(SocialNetwork::Method::GET); // at once
    EXPECT_EQ(replies, (std::vector{true, true}));
    ask(SocialNetwork::Method::POST);
    StepSeconds(1);
    EXPECT_EQ(replies, (std::vector{true, true, false})) << "another request";
}

} // namespace
} // namespace orbrush
