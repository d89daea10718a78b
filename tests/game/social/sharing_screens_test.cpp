#include "engine/base/text.h"
#include "engine/json/json.h"
#include "game/core/crypter.h"
#include "game/core/time/event_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/social/contact/contact_us_button.h"
#include "game/social/sharing/photo_ui.h"
#include "game/spare/reminders/spare_reminders.h"
#include "game/spare/ui/text/spare_notices.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "platform/browser/browser.h"
#include "tests/game/social/social_fixture.h"

#include <algorithm>
#include <filesystem>

namespace orbrush {
namespace {

using SharingScreens = SocialTest;

TEST_F(SharingScreens, ShareOnePhotoForTwoPresses) {
    PhotoUI& photos = *PhotoUI::Instance();
    photos.Show(true);
    photos.Show(true);
    StepSeconds(2);
    EXPECT_TRUE(IsSeen("Photo/Picture"));
    ASSERT_EQ(Shared().AllShared().size(), 1u);
    EXPECT_TRUE(std::filesystem::exists(Shared().AllShared()[0].picture));
    EXPECT_TRUE(Shared().AllShared()[0].text.ends_with(Communicator::GAME_LINK()));

    photos.Show(false);
    ASSERT_EQ(Shared().AllShared().size(), 2u) << "words alone go at once";

    photos.Show(true);
    StepSeconds(0.5);
    ZibLoading::GoTo(Constants::Levels::MAP);
    ASSERT_TRUE(Arrives(Constants::Levels::MAP));
    EXPECT_FALSE(IsSeen("Photo/Picture")) << "it doesn't follow the player";
    EXPECT_EQ(Shared().AllShared().size(), 2u);
}

TEST_F(SharingScreens, SpeakThePlayersLanguage) {
    TextStrings::Instance()->Initialize("JA");
    const std::string text = Communicator::GetSharingTextWithoutLink();
    EXPECT_TRUE(std::ranges::any_of(text, [](unsigned char letter) { return letter > 127; })) << text;
    EXPECT_EQ(Communicator::GetMissYouNotificationText().size(), 10u);
    EXPECT_EQ(SpareReminders::GetMissYouNotificationSmallText().size(), 3u);
}

TEST_F(SharingScreens, NameTheBossWhoWaits) {
    EXPECT_EQ(SpareNotices::GetBossNotificationTitle("MINI_BOSS"), "A strong opponent is here");
    EXPECT_EQ(SpareNotices::GetBossNotificationMsg("BIG_BOSS"),
              "Yeti, the big boss is waiting for you at Level");
    EXPECT_EQ(SpareNotices::GetBossNotificationTitle("GIANT") + SpareNotices::GetBossNotificationMsg(""), "");
}

TEST_F(SharingScreens, WriteToTheMakersWithARecordThatOnlyTheyCanRead) {
    saves.Write("mail_key.json", R"({"key": "MDEyMzQ1Njc4OTAxMjM0NTY3ODkwMTIzNDU2Nzg5MDE=",)"
                                 R"( "vector": "MDEyMzQ1Njc4OTAxMjM0NQ=="})");
    Tap("SettingsButton");
    Tap("ContactButton");
    StepSeconds(0.5);
    Tap("ContactButton");
    ASSERT_EQ(Shared().Written().size(), 2u);
    const Sharing::Mail& mail = Shared().Written()[0];
    EXPECT_EQ(mail.recipient, "support@orbrush.example");
    EXPECT_EQ(mail.subject, "Orbrush Feedback ");
    const auto lines = Split(mail.body, '\n');
    EXPECT_EQ(lines[24], "") << "room for the player's words";
    EXPECT_EQ(lines[25], std::string(126, '-') + ContactUsButton::GetHeader() + std::string(42, '-'));
    EXPECT_EQ(mail.body.find("buildVersion"), std::string::npos);

    const Json record = Json::Parse(ZibCrypter::Decrypt(std::string(lines[26])));
    EXPECT_EQ(record["buildVersion"].text, "4.8-240");
    EXPECT_TRUE(record.Find("device") && record.Find("gameStore") && record.Find("data"));
    EXPECT_FALSE(record.Find("liveEvent"));

    Tap("MoreButton");
    Tap("DeletionButton");
    EXPECT_EQ(Shared().Written().size(), 2u) << "asks first";
    Tap("\"Yes\"");
    EXPECT_EQ(Shared().Written()[2].subject, "Orbrush Account Deletion ");
    ContactUsButton::SendMailForTester();
    EXPECT_NE(Shared().Written()[3].body.find("\"buildVersion\""), std::string::npos);

    LocalAnalytics::Instance()->LocalData.TierValue = 7;
    EXPECT_TRUE(ContactUsButton::GetHeader().starts_with("[7] Linux : "));
}

TEST_F(SharingScreens, LeadToWhereTheGameIsRated) {
    Tap("SettingsButton");
    Tap("MoreButton");
    Tap("RateButton");
    EXPECT_EQ(app->Service<Browser>().Opened(), std::vector{Communicator::STORE_PAGE()});
}

} // namespace
} // namespace orbrush
