#include "game/core/time/event_manager.h"
#include "game/economy/item_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/social/friends/add_fb_friend_button.h"
#include "game/social/friends/fb_app_request_manager.h"
#include "game/social/rewards/social_rewarder.h"
#include "game/social/social_reports.h"
#include "tests/game/social/social_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

using enum RewardAction;

class SocialRewards : public SocialTest {
protected:
    ZibSocialRewarder& Rewards() { return *ZibSocialRewarder::Instance(); }
    void MakeReady(const char* timer) { ZibEventManager::Instance()->NowEvent(timer); }
    std::vector<std::string> Candidates() {
        std::vector<std::string> ids;
        for (const SocialUser& user : Network().OpenQuestion()->people)
            ids.push_back(user.Id);
        return ids;
    }
};

TEST_F(SocialRewards, AreForWhoHasComeFarAndSpentLittle) {
    SignIn();
    struct Row {
        int level, spent;
        bool isOffered;
    };
    for (const Row& row : {Row{49, 0, false}, {50, 0, true}, {50, 24, true}, {50, 25, false}}) {
        Reach(row.level);
        LocalAnalytics::Instance()->LocalData.TierValue = row.spent;
        EXPECT_EQ(Rewards().IsRewardsAvailable(), row.isOffered) << row.level << " " << row.spent;
    }
}

TEST_F(SocialRewards, InviteAllFriendsOrPayNothing) {
    Reach(22);
    SignIn();
    EXPECT_TRUE(FbAppRequestManager::Instance()->ToFbArray(false).empty()) << "too early";
    Reach(50);
    Rewards().Act(FB_INVITE, 3);
    std::vector<std::string> some = Candidates();
    some.pop_back();
    Network().Send(some);
    StepSeconds(1);
    EXPECT_FALSE(Rewards().IsRewardPending());
    EXPECT_TRUE(IsSeen("\"Please invite all selected friends\""));

    Rewards().Act(FB_INVITE, 3);
    Network().Send(Candidates());
    StepSeconds(1);
    EXPECT_EQ(Rewards().GetWaiting().coins, 3);
    EXPECT_FALSE(Rewards().IsAvailable(FB_INVITE));
    MakeReady(ZibSocialRewarder::FbInviteKey);
    EXPECT_FALSE(Rewards().IsAvailable(FB_INVITE)) << "not so soon after the last invitation";
    app->ShiftDeviceTime(TimeSpan::FromHours(48));
    EXPECT_TRUE(Rewards().IsAvailable(FB_INVITE));
    app->ShiftDeviceTime(TimeSpan::FromHours(-9000));
    EXPECT_TRUE(Rewards().IsAvailable(FB_INVITE)) << "the clock was wrong when it was sent";
}

TEST_F(SocialRewards, AddUpAndWaitUntilTheyAreCollected) {
    Reach(50);
    MakeReady(ZibSocialRewarder::FbLoginKey);
    Rewards().Act(FB_LOGIN, 25);
    Confirm();
    StepSeconds(2.5);
    EXPECT_EQ(Rewards().GetWaiting().coins, 25);
    Rewards().Act(FB_POST, 6);
    Network().Send();
    StepSeconds(1);
    EXPECT_EQ(Rewards().GetWaiting().coins, 31);

    RestartGame();
    EXPECT_EQ(Rewards().GetWaiting().coins, 31);
    const int before = ItemManager::Gems();
    Rewards().Collect();
    Rewards().Collect();
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), before + 31);
    EXPECT_FALSE(Rewards().IsAvailable(FB_LOGIN));
    EXPECT_FALSE(Rewards().IsAvailable(FB_POST));
}

TEST_F(SocialRewards, AreFoundOnTheMap) {
    SignIn();
    GoToMap(50);
    Tap("FoldButton");
    Tap("RewardsButton");
    Tap("SocialRewardsUI/Post/Do");
    Tap("PostSheet/Confirm");
    StepSeconds(1);
    const int before = ItemManager::Gems();
    Tap("SocialRewardsUI/Collect");
    ASSERT_TRUE(WaitFor([&] { return ItemManager::Gems() > before; }));
    EXPECT_FALSE(IsSeen("SocialRewardsUI/Collect"));
}

TEST_F(SocialRewards, AFriendButtonIsThereForWhoIsSignedIn) {
    GoToMap(20);
    EXPECT_FALSE(IsSeen("FriendButton"));
    SignIn();
    StepSeconds(1);
    if (!IsSeen("FriendButton"))
        Tap("FoldButton"); // a sale may have taken its place
    Tap("FriendButton");
    EXPECT_EQ(Shared().AllShared().size(), 1u);
}

TEST_F(SocialRewards, NobodyIsInvitedByAnAccountThatTheInviterWillLeave) {
    const ServicePlayer owner(service);
    const std::string address = "kim@example.org", secret = owner.Prove(address);
    owner.Call("/AccountAPI/link",
               {{"Credential", {{"Provider", "password"}, {"Email", address}, {"Password", secret}}}});
    StepSeconds(35); // until the address gets another code
    SignIn();
    Tap("LoginIssue/Card/CloseButton");
    ASSERT_TRUE(Facebook().IsLoggedIn());
    GoToMap(20);
    EXPECT_FALSE(AddFbFriendButton::NeedButton());
}

TEST_F(GameTest, TheMakersHearOfSharingAndRatingLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendShareHit("Win", "7"); }, R"(Share Name="7" Category="Win")"},
        {[] { SetRateUIViewHit("P"); }, R"(ABTest Category="RateUI" Name="P" Type="None" Result="Viewed")"},
        {[] { SetRateUIClickHit("P", "Lose"); },
         R"(ABTest Category="RateUI" Name="P" Type="None" Result="Lose")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
