#include "game/gifts/admin_gift_checker.h"

#include "game/core/device/identifiers.h"
#include "game/core/store/in_memory_map.h"
#include "game/economy/item_manager.h"
#include "game/economy/pending_gifts.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/push/push_notification.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

class AdminGifts : public MapTest {
protected:
    static AdminGiftChecker& Checker() { return *AdminGiftChecker::Instance(); }
    static void Push(const std::string& id, const std::string& expiry, const std::string& device) {
        ZibFirePushNotification::AdminGiftReceived()(
            R"({"Id":")" + id + R"(","Message":"Hi!","DeviceId":")" + device + R"(","ExpiryUtc":")" + expiry +
            R"(","AwardCoins":5,"AwardBombs":-3,"UnlockTillLevel":12})");
    }
    static std::string Me() { return ZibIdentifiers::Instance()->DeviceId(); }
    void Answer(const std::string& label) {
        const Ref<ZibDialogUI> dialog = app->world.Find<ZibDialogUI>();
        ASSERT_TRUE(dialog);
        dialog->ButtonClicked(label);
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
    Push("a", LATER, "somebody else");
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    Push("a", EARLIER, Me());
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    ZibFirePushNotification::AdminGiftReceived()("{\"Id\":");
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    Push("a", LATER, Me());
    StartAgain();
    OpenScene();

    EXPECT_TRUE(Checker().AwardGiftIfAny()) << "it has waited over the end of the game";
    Answer("");
    EXPECT_FALSE(Checker().AwardGiftIfAny()) << "the player doesn't want to be asked now";
    app->PassTime(TimeSpan::FromMinutes(61));
    EXPECT_TRUE(Checker().AwardGiftIfAny());
    const int before = ItemManager::Gems();
    Answer(TextStrings::Get(rowIds::ID_OK));
    EXPECT_EQ(ItemManager::Gems(), before + 5);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 12);

    Push("a", LATER, Me());
    EXPECT_FALSE(Checker().AwardGiftIfAny());
    StartAgain();
    OpenScene();
    EXPECT_FALSE(Checker().AwardGiftIfAny());
}

} // namespace
} // namespace orbrush
