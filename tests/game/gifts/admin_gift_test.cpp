#include "game/gifts/admin_gift_checker.h"

#include "game/core/device/identifiers.h"
#include "game/core/store/json_convert.h"
#include "game/economy/item_manager.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/push/push_notification.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/dialog_button.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

class AdminGifts : public MapTest {
protected:
    static AdminGiftChecker& Checker() { return *AdminGiftChecker::Instance(); }
    /// As the makers' service has sent it with its configuration.
    static void Offer(const std::string& id, const std::string& expiry, const std::string& addressee) {
        ZibasAPIUserDeviceManager::Instance()->lastFetchConfig =
            ZibJsonConvert::Deserialize<ConfigDownloader::Config>(
                R"({"toAward":[{"Id":")" + id + R"(","Message":"Hi!","AdvertiserId":")" + addressee +
                R"(","ExpiryUtc":")" + expiry +
                R"(","AwardCoins":5,"AwardBombs":-3,"UnlockTillLevel":12}]})");
        Checker().Check();
    }
    static std::string Me() { return ZibIdentifiers::Instance()->ZibAdvertiserId(); }
    void Accept() {
        const Ref<ZibDialogUI> dialog = app->world.Find<ZibDialogUI>();
        ASSERT_TRUE(dialog);
        dialog->GetObject().GetBelow<ZibDialogButton>()->OnClick();
        StepSeconds(2);
    }
    void Decline() {
        const Ref<ZibDialogUI> dialog = app->world.Find<ZibDialogUI>();
        ASSERT_TRUE(dialog);
        dialog->ButtonClicked("");
        StepSeconds(2);
    }
    void StartAgain() {
        Restart();
        Prepare();
    }
};

TEST_F(AdminGifts, ComeOnceToWhomTheyAreMeant) {
    const char *LATER = "2026-06-01T00:00:00Z", *EARLIER = "2026-05-01T00:00:00Z";
    OpenScene();
    Checker();
    Offer("a", LATER, "somebody else");
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    Offer("a", EARLIER, Me());
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    ZibFirePushNotification::AdminGiftReceived(
        R"({"Id":"b","Message":"Hi!","ExpiryUtc":"2026-06-01T00:00:00Z","AwardCoins":500,"AdvertiserId":")" +
        Me() + "\"}");
    EXPECT_FALSE(Checker().AwardGiftIfAny()) << "anybody can send a message";
    Offer("a", LATER, Me());
    EXPECT_TRUE(Checker().AwardGiftIfAny());
    Decline();
    EXPECT_FALSE(Checker().AwardGiftIfAny()) << "the player doesn't want to be asked now";
    app->PassTime(TimeSpan::FromMinutes(61));
    EXPECT_TRUE(Checker().AwardGiftIfAny());
    const int before = ItemManager::Gems();
    Accept();
    EXPECT_EQ(ItemManager::Gems(), before + 5);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 12);

    Offer("a", LATER, Me());
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    StartAgain();
    OpenScene();
    Offer("a", LATER, Me());
    EXPECT_FALSE(Checker().AwardGiftIfAny());
}

} // namespace
} // namespace orbrush
