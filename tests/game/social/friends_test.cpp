#include "game/core/time/event_manager.h"
#include "game/economy/item_manager.h"
#include "game/social/friends/invitation.h"
#include "game/social/friends/link_friends_manager.h"
#include "game/spare/social/social_map_manager.h"
#include "tests/game/social/social_fixture.h"

namespace orbrush {
namespace {

class FriendsTest : public SocialTest {
protected:
    ServicePlayer other{service};

    static ZibasLinkFriendsManager& Friends() { return *ZibasLinkFriendsManager::Instance(); }
    std::string Id() { return app->Service<ServiceLine>().caller.userId; }
    /// In a letter from the other player, whom the player goes to read.
    void CopyInvitation(const std::string& name = "Ada%20L.") {
        app->SetInBackground(true);
        app->input.SetClipboard("Come and play! orbrush.example/play?friend=" + other.userId +
                                "&name=" + name + "&face=3\nSee you!");
        app->SetInBackground(false);
        StepSeconds(2);
    }
    ServiceJson LinksOfOther() const {
        return other.Call("/LinkFriendsAPI/get", {{"UserId", other.userId}}).json["linkFriends"];
    }
};

TEST_F(FriendsTest, BringANewPlayerAndBothGetAGift) {
    const int before = ItemManager::Gems() + 25; // for the first log-in
    CopyInvitation();
    EXPECT_TRUE(IsSeen("\"Ada L. invited you to play. Here is a welcome gift!\""));
    service.Ask({{"Path", "/LinkFriendsAPI/save"}, {"Kind", "status"}, {"Code", 500}});
    Tap("\"Connect\"");
    Confirm();
    EXPECT_TRUE(WaitFor([&] { return ItemManager::Gems() == before + 10; }, 10));
    EXPECT_FALSE(IsSeen("Referral/Gift"));
    EXPECT_EQ(LinksOfOther().size(), 0u) << "the service has failed";

    Friends().GetLinkFriendsNow();
    StepSeconds(2);
    ASSERT_EQ(LinksOfOther().size(), 1u) << "it was sent again";
    EXPECT_EQ(LinksOfOther()[0]["UserId"], Id());
    EXPECT_EQ(LinksOfOther()[0]["UserName"], OwnName()) << "no part of his address";
    EXPECT_EQ(LinksOfOther()[0]["FriendRewards"][0]["Coins"], 10);

    CopyInvitation();
    RestartGame();
    StepSeconds(5);
    EXPECT_FALSE(IsSeen("Referral/Gift"));
    EXPECT_EQ(ItemManager::Gems(), before + 10);
}

TEST_F(FriendsTest, PayWhoHasInvitedThemOnTheMap) {
    LetGreet({MapStep::FriendGift});
    SignIn();
    const std::string link = Invitation::Link();
    ASSERT_TRUE(Invitation::Find(link));
    EXPECT_EQ(Invitation::Find(link)->friendId, Id());
    EXPECT_EQ(Invitation::Find(link)->name, OwnName());
    other.Call("/CredentialAPI/sendOtp", {{"Username", "ada@example.org"}});
    const ServiceJson login = other
                                  .Call("/AccountAPI/provider", {{"Provider", "facebook"},
                                                                 {"Username", "ada@example.org"},
                                                                 {"Otp", service.Code()},
                                                                 {"Name", "Ada"}})
                                  .json;
    other.Call("/AccountAPI/link", {{"Credential", {{"Provider", "facebook"}, {"Token", login["Token"]}}}});
    other.Call("/LinkFriendsAPI/save", {{"FriendId", Id()}, {"UserDp", "3"}, {"IsReferral", true}});
    Friends().GetLinkFriendsNow();
    StepSeconds(1);
    EXPECT_TRUE(Friends().CanRewardGift(other.userId));
    Facebook().Logout();
    StepSeconds(1);
    SignIn();
    Friends().GetLinkFriendsNow(); // the service sends a gift only once
    StepSeconds(1);
    EXPECT_TRUE(Friends().CanRewardGift(other.userId)) << "it waits until it is collected";

    GoToMap(12);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("\"Ada has come to play with you. Here is your gift!\""); }, 15));
    const int before = ItemManager::Gems();
    Tap("\"Collect\"");
    EXPECT_TRUE(WaitFor([&] { return ItemManager::Gems() == before + 10; }));
    ZibEventManager::Instance()->NowEvent(ZibasLinkFriendsManager::EVENT_FETCH_FRIENDS);
    Friends().GetLinkFriendsNow();
    RestartGame();
    EXPECT_FALSE(Friends().CanRewardGift(other.userId));
    EXPECT_EQ(ItemManager::Gems(), before + 10);
}

TEST_F(FriendsTest, AreMadeByInvitationsAmongOldPlayersToo) {
    Reach(30);
    CopyInvitation();
    EXPECT_TRUE(Friends().GetLocalLinkFriends().empty()) << "nobody knows yet who the player is";
    SignIn();
    EXPECT_TRUE(WaitFor([&] { return IsSeen("\"You and Ada L. are friends now!\""); }, 5));
    ASSERT_EQ(LinksOfOther().size(), 1u);
    EXPECT_EQ(LinksOfOther()[0]["IsReferral"], false);
    CopyInvitation();
    EXPECT_EQ(Friends().GetLocalLinkFriends().size(), 1u);
}

TEST_F(FriendsTest, AreAskedForAgainWhenTheReplyWasNone) {
    const auto isDue = [] {
        return ZibEventManager::Instance()->IsReady(ZibasLinkFriendsManager::EVENT_FETCH_FRIENDS, true);
    };
    ZibEventManager::Instance()->NowEvent(ZibasLinkFriendsManager::EVENT_FETCH_FRIENDS);
    for (const char* trouble : {"broken", "deep", "empty", "drop"}) {
        service.Ask({{"Path", "/LinkFriendsAPI/get"}, {"Kind", trouble}});
        Friends().GetLinkFriendsNow();
        StepSeconds(1);
        EXPECT_TRUE(isDue()) << trouble;
    }
    Friends().GetLinkFriendsNow();
    StepSeconds(1);
    EXPECT_FALSE(isDue());
}

TEST_F(FriendsTest, ReadInvitationsWithCare) {
    for (const char* text :
         {"", "orbrush.example/play", "orbrush.example/play?friend=&name=Kim",
          "orbrush.example/play?friend=a'b&name=Kim",
          "orbrush.example/play?friend=abc&name=", "other.example/play?friend=abc&name=Kim"})
        EXPECT_FALSE(Invitation::Find(text)) << text;
}

TEST_F(FriendsTest, AreKnownByTheirSocialIds) {
    Component& owner = OpenScene().Add("Owner").Add<ZibasSocialMapManager>();
    auto& known = static_cast<ZibasSocialMapManager&>(owner);
    known.Initialize();
    known.SocialMapsLoaded(
        {{"Google.1", "ada"}, {"Facebook.2", "ada"}, {"Google.3", "bob"}, {"Native.4", "bob"}});
    EXPECT_EQ(known.UserIdMap.at("ada").SocialId, "Facebook.2");
    EXPECT_EQ(known.UserIdMap.at("bob").SocialId, "Google.3");
    EXPECT_EQ(known.FriendIds.size(), 2u);
    known.ReadLocal();
    EXPECT_EQ(known.GetUserId("Google.3"), "bob");
    SignIn();
    EXPECT_TRUE(WaitFor([&] { return known.GetUserId("Facebook." + Facebook().UserId()) == Id(); }));
    EXPECT_TRUE(known.GetSocialMapsToUpload(false).empty());
    known.DeleteLocal();
    EXPECT_TRUE(known.FriendIds.empty());
}

} // namespace
} // namespace orbrush
