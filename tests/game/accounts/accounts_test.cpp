#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "game/accounts/leaderboard/score_manager.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/accounts/login/login_reporter.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/accounts/login/zibas_login.h"
#include "game/accounts/mail/mail_login_manager.h"
#include "game/accounts/mail/registration.h"
#include "game/backend/zibas.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/economy/item_manager.h"
#include "game/services/social/facebook_manager.h"
#include "game/ui/popup/toast.h"
#include "platform/notifications/notifications.h"
#include "platform/social_network/social_network.h"
#include "tests/support/service_flow_fixture.h"

namespace orbrush {
namespace {

using enum MyLoginProvider;

class AccountsTest : public ServiceFlowTest {
protected:
    AccountsTest() {
        EXPECT_TRUE(WaitFor([this] { return !Id().empty(); }, 20));
    }

    ZibFireAuthManager& Account() { return *ZibFireAuthManager::Instance(); }
    std::string Id() { return ZibFireAuthManager::HasInstance() ? Account().UserId() : ""; }
    int Coins() { return ItemManager::Gems(); }
    void Type(const std::string& text) {
        app->input.TypeText(text);
        Step(2);
    }
    /// On any sheet or pop-up that asks for an address and its code.
    void ProveAddress(const std::string& address, const std::string& next) {
        StepSeconds(1);
        Type(address);
        Tap(next);
        Tap("Letter");
        Tap(next);
    }
    void SignInByMail(const std::string& address) {
        Tap("AccountButton");
        Tap("FBConnectUI/Mail");
        ProveAddress(address, "MailConnect/Next");
        StepSeconds(1);
    }
    void SignInWith(const std::string& provider, const std::string& address) {
        Tap("AccountButton");
        Tap("FBConnectUI/" + provider);
        ProveAddress(address, "SignInSheet/Confirm");
        Tap("SignInSheet/Confirm");
        StepSeconds(1);
    }
    void SignOut() {
        Tap("AccountButton");
        for (const char* button : {"FBConnectUI/Mail", "FBConnectUI/Google", "FBConnectUI/Facebook"})
            if (IsSeen(button)) {
                Tap(button);
                break;
            }
        StepSeconds(2);
    }
    /// Somebody else, on another device.
    ServicePlayer Other(const std::string& address) {
        ServicePlayer other(service);
        const std::string secret = other.Prove(address);
        const auto linked = other.Call(
            "/AccountAPI/link",
            {{"Credential", {{"Provider", "password"}, {"Email", address}, {"Password", secret}}}});
        EXPECT_EQ(linked.Status(), 0) << linked.text;
        StepSeconds(35); // until the address gets another code
        return other;
    }
};

TEST_F(AccountsTest, BeginAnonymousAndKeepTheirId) {
    const std::string id = Id();
    EXPECT_FALSE(Account().IsAuthLoggedIn());
    EXPECT_TRUE(Zibas::IsInitialized());
    EXPECT_EQ(Account().LastSuccessLogin(), "ANONYMOUS");
    service.Ask({{"Path", "/AccountAPI/current"}, {"Kind", "status"}, {"Code", 500}});
    RestartGame();
    EXPECT_TRUE(WaitFor([&] { return Id() == id; }, 3)) << "whatever the service says";
    EXPECT_FALSE(log.Saw(id)) << "ids are nobody's business";

    std::filesystem::remove_all(service.Data() + "/service.db");
    service.Restart();
    RestartGame();
    EXPECT_TRUE(WaitFor([&] { return !Id().empty() && Id() != id; }, 20)) << "unknown there: a fresh one";
}

/// What the first call finds: nobody has an account yet.
class NewPlayersTest : public ServiceFlowTest {};

TEST_F(NewPlayersTest, GetOneAccountThoughTheReplyIsLost) {
    StepSeconds(0.1);
    service.Ask({{"Path", "/AccountAPI/anonymous"}, {"Kind", "drop"}, {"After", true}});
    std::vector<std::string> ids;
    app->Service<Accounts>().StateChanged.Add(
        [&] { ids.push_back(app->Service<Accounts>().CurrentUser()->UserId); });
    ASSERT_TRUE(WaitFor([&] { return !ids.empty(); }, 30));
    StepSeconds(15);
    EXPECT_EQ(ids.size(), 1u);
    const std::string calls = ReadFile(service.Data() + "/service.log").value_or("");
    EXPECT_NE(calls.find("/AccountAPI/anonymous"), std::string::npos);
}

TEST_F(AccountsTest, SignInByACodeThatComesByMail) {
    const std::string id = Id();
    const int coins = Coins();
    Tap("AccountButton");
    Tap("FBConnectUI/Mail");
    StepSeconds(1);
    Type("kim@example");
    Tap("MailConnect/Next");
    EXPECT_TRUE(IsSeen("\"Invalid input\""));
    Type(".org"); // at once
    Tap("MailConnect/Next");
    ASSERT_TRUE(IsSeen("MailConnect/Letter"));
    EXPECT_EQ(app->Service<Notifications>().All().back().text, "Your code: " + service.Code());
    Type(service.Code() == "111111" ? "222222" : "111111");
    Tap("MailConnect/Next");
    EXPECT_FALSE(Account().IsEmailLoggedIn()) << "a wrong code";
    EXPECT_FALSE(MailLoginManager::Instance()->Pending()) << "which is no better at the next start";
    Tap("Letter");
    Tap("MailConnect/Next");
    StepSeconds(1);

    EXPECT_TRUE(Account().IsEmailLoggedIn());
    EXPECT_TRUE(Zibas::IsAuthConnected());
    EXPECT_EQ(Id(), id) << "the account stays";
    EXPECT_EQ(Coins(), coins + 25);
    EXPECT_FALSE(MailLoginManager::Instance()->Pending());
    EXPECT_FALSE(IsSeen("FBConnectUI"));
    EXPECT_FALSE(log.Saw("kim@"));

    RestartGame();
    StepSeconds(3);
    EXPECT_TRUE(Account().IsEmailLoggedIn());
    SignOut();
    EXPECT_TRUE(WaitFor([&] { return !Id().empty() && Id() != id; }, 20));
    EXPECT_FALSE(Account().IsAuthLoggedIn());
    StepSeconds(35);
    SignInByMail("kim@example.org");
    Tap("\"Accept\""); // it belongs to another account now
    StepSeconds(1);
    EXPECT_EQ(Id(), id) << "found again";
    EXPECT_EQ(Coins(), coins + 25) << "thanked once";
}

TEST_F(AccountsTest, AreThankedAtTheNextStartWhenAKillCameBefore) {
    SignInByMail("kim@example.org");
    const int coins = Coins();
    app->obscuredStore->DeleteKey(ZibLoginReporter::REWARD_KEY); // as if it had come after the report
    RestartGame();
    EXPECT_TRUE(WaitFor([&] { return Coins() == coins + ZibLoginReporter::REWARD; }, 10));
}

TEST_F(AccountsTest, AskBeforeTheyBecomeTheOneOfAnAddress) {
    const std::string id = Id();
    const ServicePlayer other = Other("ada@example.org");
    SignInByMail("ada@example.org");
    Tap("\"Decline\"");
    EXPECT_EQ(Id(), id);
    EXPECT_FALSE(MailLoginManager::Instance()->Pending());
    Tap("FBConnectUI/CloseButton");
    StepSeconds(35);
    SignInByMail("ada@example.org");
    Tap("\"Accept\"");
    StepSeconds(1);
    EXPECT_EQ(Id(), other.userId);
}

TEST_F(AccountsTest, AreAskedNothingInTheMiddleOfALevel) {
    const ServicePlayer other = Other("ada@example.org");
    const ServiceLine::Caller& caller = app->Service<ServiceLine>().caller;
    ServicePlayer me(service, caller.session);
    me.userId = caller.userId;
    service.time = "2026-05-04T10:01:00"; // when the address gets another code
    const std::string secret = me.Prove("ada@example.org");
    ASSERT_NE(secret, "");
    ZibLoading::GoTo(Constants::Levels::GAME);
    ASSERT_TRUE(Arrives(Constants::Levels::GAME));
    Account().SignInWithEmail("ada@example.org", secret);
    StepSeconds(5);
    EXPECT_FALSE(IsSeen("\"Accept\""));
    ZibLoading::GoTo(Constants::Levels::MAP);
    EXPECT_TRUE(WaitFor([this] { return IsSeen("\"Accept\""); }, 10));
}

TEST_F(AccountsTest, GoOnWithALoginThatWasInterrupted) {
    Tap("AccountButton");
    Tap("FBConnectUI/Mail");
    service.Ask({{"Path", "/AccountAPI/link"}, {"Kind", "status"}, {"Code", 500}});
    ProveAddress("kim@example.org", "MailConnect/Next");
    StepSeconds(1);
    EXPECT_FALSE(Account().IsEmailLoggedIn());
    RestartGame();
    EXPECT_TRUE(WaitFor([&] { return ZibFireAuthManager::HasInstance() && Account().IsEmailLoggedIn(); }));
    StepSeconds(1);
    EXPECT_FALSE(MailLoginManager::Instance()->Pending());
}

TEST_F(AccountsTest, HaveTheirLoginThoughNobodyHasHeardOfIt) {
    const struct {
        const char *email, *button, *next, *signOut;
    } WAYS[] = {{"kim@example.org", "FBConnectUI/Mail", "MailConnect/Next", "Sign out from Email"},
                {"ada@example.org", "FBConnectUI/Google", "SignInSheet/Confirm", "Sign out from Google"}};
    int coins = Coins() + 25;
    for (const auto& way : WAYS) {
        SCOPED_TRACE(way.button);
        Tap("AccountButton");
        Tap(way.button);
        service.Ask({{"Path", "/AccountAPI/link"}, {"Kind", "drop"}, {"After", true}});
        ProveAddress(way.email, way.next);
        if (IsSeen("SignInSheet/Player"))
            Tap("SignInSheet/Confirm");
        StepSeconds(1);
        EXPECT_FALSE(Account().IsAuthLoggedIn()) << "the reply is lost";
        RestartGame();
        ASSERT_TRUE(
            WaitFor([&] { return ZibFireAuthManager::HasInstance() && Account().IsAuthLoggedIn(); }, 10));
        StepSeconds(2);
        EXPECT_EQ(Coins(), coins);
        Tap("AccountButton");
        Tap("\"" + std::string(way.signOut) + "\"");
        EXPECT_TRUE(WaitFor([&] { return !Id().empty() && !Account().IsAuthLoggedIn(); }, 20));
        StepSeconds(2);
    }
}

TEST_F(AccountsTest, ReachTheAccountOfTheirLoginThoughTheGameWasLeftOnTheWay) {
    SignInWith("Facebook", "kim@example.org");
    const std::string id = Id();
    ASSERT_TRUE(Account().IsAuthLoggedIn());
    SignOut();
    ASSERT_TRUE(WaitFor([&] { return !Id().empty() && Id() != id; }, 20));
    app->Service<SocialNetwork>().LogIn({}, [](const SocialResult&) {});
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_FALSE(Account().IsAuthLoggedIn());
    RestartGame();
    EXPECT_TRUE(WaitFor([&] { return Id() == id; }, 10));

    StepSeconds(3);
    SignOut();
    ASSERT_TRUE(WaitFor([&] { return !Id().empty() && Id() != id; }, 20));
    app->Service<SignInDesk>().SignIn(SignInDesk::GOOGLE, {}, [](const SignInDesk::Result&) {});
    ProveAddress("ada@example.org", "SignInSheet/Confirm");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_FALSE(Account().IsAuthLoggedIn());
    RestartGame();
    EXPECT_TRUE(WaitFor([&] { return ZibFireAuthManager::HasInstance() && Account().IsLinked(GOOGLE); }, 10));
}

TEST_F(AccountsTest, StayWhenFacebookIsDisconnected) {
    SignInWith("Facebook", "kim@example.org");
    const std::string id = Id();
    ASSERT_TRUE(Account().IsLinked(FACEBOOK));
    Tap("SettingsButton");
    Tap("FriendsButton");
    Tap("\"Yes\"");
    EXPECT_FALSE(FacebookManager::Instance()->IsLoggedIn());
    for (const bool isRestarted : {false, true}) {
        if (isRestarted)
            RestartGame();
        StepSeconds(3);
        EXPECT_EQ(Id(), id);
        EXPECT_TRUE(Account().IsAuthLoggedIn());
    }
}

/// A network that swallows everything.
class Silence final : public HttpTransport {
    void Start(int, const HttpRequest&) override {}
    void Cancel(int) override {}
    std::vector<std::pair<int, HttpReply>> Collect() override { return {}; }
};

TEST_F(AccountsTest, AreNotLeftWaitingByAServiceThatHangs) {
    const struct {
        std::string button, popUp, next;
    } WAYS[] = {{"FBConnectUI/Mail", "MailConnect", "MailConnect/Next"},
                {"FBConnectUI/Google", "SignInSheet", "SignInSheet/Confirm"}};
    Tap("AccountButton");
    for (const auto& [button, popUp, next] : WAYS) {
        SCOPED_TRACE(popUp);
        Tap(button);
        StepSeconds(1);
        Type("kim@example.org");
        HttpClient network = std::exchange(*app->http, HttpClient(std::make_unique<Silence>()));
        Tap(next);
        StepSeconds(MailLoginManager::PATIENCE + 0.5);
        EXPECT_TRUE(IsSeen("\"Please try again after some time\""));
        *app->http = std::move(network);
        Tap(next);
        EXPECT_TRUE(IsSeen(popUp + "/Letter"));
        Tap(popUp + "/CloseButton");
        StepSeconds(35);
    }
}

TEST_F(AccountsTest, ForgetALoginThatNeverComesToAnEnd) {
    ZibJsonConvert::SerializeObscuredPrefs(
        MailLoginManager::mailLoginPPKey,
        MailLogin{.loginAttempt = 4, .email = "a@b.c", .authToken = "secret"});
    RestartGame();
    StepSeconds(3);
    EXPECT_FALSE(MailLoginManager::Instance()->Pending());
}

TEST_F(AccountsTest, TakeLoginsFromElsewhere) {
    const std::string id = Id();
    Tap("AccountButton");
    Tap("FBConnectUI/Google");
    Tap("SignInSheet/Confirm"); // without an address
    const ZibToast& toast = *ZibToast::Instance();
    EXPECT_EQ(toast.canvasGroup->GetObject().GetParent(), toast.placeOverSheet.Get())
        << "else nobody sees it";
    Tap("SignInSheet/CloseButton");
    EXPECT_TRUE(IsSeen("FBConnectUI")) << "cancelled";
    Tap("FBConnectUI/Google");
    ProveAddress("kim@example.org", "SignInSheet/Confirm");
    Tap("SignInSheet/Fails");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_FALSE(Account().IsAuthLoggedIn());

    service.Ask({{"Path", "/AccountAPI/link"}, {"Kind", "drop"}});
    Tap("FBConnectUI/Google"); // knows the player by now
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_EQ(Id(), id) << "a network that fails moves nobody";
    EXPECT_FALSE(SocialLoginManager::Instance()->IsGoogleLoggedIn()) << "and the button can be pressed again";

    Tap("FBConnectUI/Google");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_TRUE(Account().IsLinked(GOOGLE));
    EXPECT_TRUE(Account().IsEmailLoggedIn()) << "its address is linked, too";
    EXPECT_EQ(Id(), id);

    SignOut();
    ASSERT_TRUE(WaitFor([&] { return !Id().empty() && Id() != id; }, 20));
    Tap("AccountButton");
    Tap("FBConnectUI/Google");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_EQ(Id(), id) << "the login leads to its account";
}

TEST_F(AccountsTest, TellByWhichLoginsAnAccountIsReached) {
    const std::string id = Id();
    const ServicePlayer other = Other("ada@example.org");
    SignInWith("Google", "ada@example.org");
    EXPECT_EQ(Id(), id);
    ASSERT_TRUE(IsSeen("LoginIssue/Mail"));
    EXPECT_FALSE(IsSeen("LoginIssue/Google"));
    EXPECT_FALSE(IsSeen("FBConnectUI"));
    Tap("LoginIssue/CloseButton");
    RestartGame();
    StepSeconds(5);
    EXPECT_FALSE(IsSeen("LoginIssue")) << "who has closed it isn't asked again";

    Tap("AccountButton");
    Tap("FBConnectUI/Google");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    Tap("LoginIssue/Mail");
    StepSeconds(35);
    Tap("MailConnect/Next"); // the address stands there already
    Tap("Letter");
    Tap("MailConnect/Next");
    StepSeconds(1);
    Tap("\"Accept\"");
    StepSeconds(1);
    EXPECT_EQ(Id(), other.userId);
}

TEST_F(AccountsTest, HaveALeaderboardOfTheHighestLevels) {
    ScoreManager::Instance()->SubmitScore(40);
    EXPECT_EQ(ScoreManager::Instance()->HighScore(), 40);
    ScoreManager::Instance()->SubmitScore(12);
    EXPECT_EQ(ScoreManager::Instance()->HighScore(), 40);
    SocialLoginManager::Instance()->SignInToPlayGames();
    ProveAddress("kim@example.org", "SignInSheet/Confirm");
    Tap("SignInSheet/Confirm");
    StepSeconds(2);
    SocialLoginManager::Instance()->ShowLeaderBoardsUI();
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"40\""));
    EXPECT_TRUE(IsSeen("\"Mira Lindqvist\""));
    EXPECT_TRUE(IsSeen("\"You\""));
    EXPECT_NE(ZibasLogin::Instance()->CognitoId(), "");

    // Another device, on which the player is a beginner.
    app->obscuredStore->DeleteKey(ScoreManager::HIGH_SCORE);
    ZibEventManager::Instance()->DeRegisterEvent("EventFetchScore");
    RestartGame();
    EXPECT_TRUE(WaitFor([] { return ScoreManager::Instance()->HighScore() == 40; }, 5));
    RestartGame();
    EXPECT_EQ(app->obscuredStore->GetInt("MaxUnlockedLevel"), 40);
}

TEST_F(AccountsTest, AskAgainForTheOldIdAfterARefusal) {
    service.Ask(
        {{"Path", "/AccountAPI/identity"}, {"Kind", "refuse"}, {"Code", 5}, {"Text", "Busy"}, {"Times", 2}});
    SocialLoginManager::Instance()->SignInToPlayGames();
    ProveAddress("kim@example.org", "SignInSheet/Confirm");
    Tap("SignInSheet/Confirm");
    StepSeconds(1);
    EXPECT_FALSE(ZibasLogin::Instance()->HasAuth(MyLoginProvider::PLAYGAMES));
    EXPECT_EQ(ZibasLogin::Instance()->CognitoId(), "");
    StepSeconds(2); // refused again
    EXPECT_TRUE(WaitFor([] { return ZibasLogin::Instance()->IsAuthLoggedIn(); }, 6));
    EXPECT_TRUE(ZibasLogin::Instance()->HasAuth(MyLoginProvider::GOOGLE));

    ZibasLogin::Instance()->LogoutProvider(MyLoginProvider::GOOGLE);
    EXPECT_FALSE(ZibasLogin::Instance()->IsAuthLoggedIn());
    EXPECT_NE(ZibasLogin::Instance()->CognitoId(), "") << "what is kept under it can still be fetched";
}

TEST(EmailAddresses, AreToldFromOtherTexts) {
    for (const char* good : {"a.b+c_d-e@mail.example.org", "1@2.3"})
        EXPECT_TRUE(RegistrationHandler::IsValidEmail(good)) << good;
    for (const char* bad : {"", "kim", "kim@example", "a@b@c.d", "a b@c.d", "@c.d", "a@.d"})
        EXPECT_FALSE(RegistrationHandler::IsValidEmail(bad)) << bad;
}

} // namespace
} // namespace orbrush
