#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/push/push_notification.h"
#include "game/spare/services/dynamic_links.h"
#include "platform/attribution/attribution.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class PushTest : public GameTest {
protected:
    using Push = ZibFirePushNotification;
    static PushMessages& Service() { return App().Service<PushMessages>(); }
    void StartClock() {
        ZibUnbiasedTime::Instance();
        for (int second = 0; second < 30 && !ZibUnbiasedTime::IsNetworkTimeUpdated(); ++second)
            StepSeconds(1);
    }
};

TEST_F(PushTest, TellsTheTokenThatTheServiceGives) {
    Push::Instance();
    EXPECT_TRUE(log.Saw("Skipping GetTokenAsync"));
    StartClock();
    Service().service.problem = "no such device";
    Push::Instance()->Init();
    StepSeconds(1);
    EXPECT_TRUE(log.Saw("No push token: no such device"));
    EXPECT_EQ(Push::Instance()->PushToken, "");
    Service().service.problem = "";
    Push::Instance()->Init();
    StepSeconds(1);
    const std::string token = Push::Instance()->PushToken;
    EXPECT_FALSE(token.empty());

    Restart();
    std::string told;
    Push::PushTokenLoaded.Add([&](const std::string& loaded) { told = loaded; });
    Push::Instance();
    EXPECT_EQ(told, token);
    EXPECT_EQ(App().Service<Attribution>().deviceToken, token);
    Service().TokenReceived("another");
    EXPECT_EQ(App().obscuredStore->GetText(Push::PUSH_TOKEN), "another");

    const auto isTold = [&](double hours) {
        told.clear();
        app->PassTime(TimeSpan::FromHours(hours));
        Push::Instance()->RefreshPause();
        return !told.empty();
    };
    EXPECT_FALSE(isTold(11));
    EXPECT_TRUE(isTold(1.1));
}

TEST_F(PushTest, TellsOfGiftsWhenItsOwnWorkIsDone) {
    Push::Instance();
    std::vector<std::string> gifts;
    Push::AdminGiftReceived.Add([&](const std::string& gift) { gifts.push_back(gift); });
    Service().MessageReceived({{{"Other", "1"}, {"admingift", "{\"Id\":\"a\"}"}, {"AdminGift", "b"}}});
    EXPECT_TRUE(gifts.empty());
    StepSeconds(1);
    EXPECT_EQ(gifts, (std::vector<std::string>{"{\"Id\":\"a\"}", "b"}));
}

TEST_F(PushTest, KnowsAStoredLink) {
    EXPECT_EQ(ZibFireDynamicLinks::Instance()->GetDynamicLink(), "");
    App().obscuredStore->SetText(ZibFireDynamicLinks::PP_DYNAMICLINK_KEY, "https://a.example/1");
    EXPECT_EQ(ZibFireDynamicLinks::Instance()->GetDynamicLink(), "https://a.example/1");
    ZibFireDynamicLinks::Instance()->CanGenerateDynamicLinks = false;
    EXPECT_EQ(ZibFireDynamicLinks::Instance()->GetDynamicLink(), "");
}

} // namespace
} // namespace orbrush
