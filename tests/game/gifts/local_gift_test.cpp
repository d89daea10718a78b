#include "game/gifts/local_gift_ui.h"

#include "game/economy/boost_manager.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/economy/item_manager.h"
#include "game/gifts/free_gift_ui.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/local_analytics.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

class LocalGifts : public MapTest {
protected:
    static constexpr int LEVEL = 12;

    LocalGifts() { Begin(); }
    void Begin() {
        Prepare();
        LocalAnalytics::Instance();
        Timer();
        LocalGiftUI::JoinMap();
    }
    static PlayGiftManager& Timer() { return *PlayGiftManager::Instance(); }
    Ref<LocalGiftUI> Widget() { return app->world.Find<LocalGiftUI>(); }
    bool IsReady() { return Widget() && Widget()->state->HasSomethingToTake(); }

    /// How many of the kinds of rewards there are more now than a new player has.
    int Won() {
        int won = ItemManager::Gems() > 100 ? 1 : 0;
        for (BoostType boost :
             {BoostType::Bomb, BoostType::ThunderBubble, BoostType::Magic, BoostType::Fireball})
            won += BoostManager::Instance()->GetBoostCount(boost);
        return won;
    }
    void Choose(int box) {
        Widget()->ButtonClicked();
        StepSeconds(2);
        Open(box);
    }
    void Open(int box) { app->world.Find<FreeGiftUI>()->OnCollectReward(box); }
};

TEST_F(LocalGifts, TheFirstIsReadyAtOnceButNotBeforeItsLevel) {
    Reach(8);
    OpenMap();
    EXPECT_FALSE(IsReady());
    Reach(9);
    OpenMap(2);
    EXPECT_TRUE(IsReady());
}

/// The moments, after a box was tapped: at once, when it is open, while its reward flies, and afterwards.
TEST_F(LocalGifts, PayOnceWheneverTheGameIsKilled) {
    for (const double moment : {0.0, 0.6, 1.5, 6.0}) {
        app->obscuredStore->DeleteAll();
        app->plainStore->DeleteAll();
        Restart();
        Begin();
        Reach(LEVEL);
        OpenMap(2);
        const int before = Won();
        Choose(1);
        Open(2); // one is enough
        StepSeconds(moment);
        Kill();
        Begin();
        OpenMap(6);
        EXPECT_EQ(Won(), before + 1) << moment;
        EXPECT_FALSE(IsReady()) << moment;
        EXPECT_GT(Timer().GetRemainingSeconds(), 200) << moment;
    }
}

TEST_F(LocalGifts, StayReadyOverAKillAlsoWhenAVideoHasEarnedThem) {
    Reach(LEVEL);
    OpenMap(2);
    Kill();
    Begin();
    OpenMap(2);
    EXPECT_TRUE(IsReady());
    Choose(0);
    StepSeconds(6);

    app->obscuredStore->SetBool(LocalGiftUI::PP_LOCAL_GIFT_AD_WATCHED, true);
    app->obscuredStore->SetBool(LocalGiftUI::PP_READY_BY_VIDEO, true);
    Kill();
    Begin();
    OpenMap(2);
    ASSERT_TRUE(IsReady());
    Choose(0);
    StepSeconds(1);
    EXPECT_FALSE(IsReady());
    EXPECT_TRUE(app->obscuredStore->GetBool(LocalGiftUI::PP_LOCAL_GIFT_AD_WATCHED))
        << "one video in each wait";
    Timer().MarkReady();
    StepSeconds(1);
    EXPECT_TRUE(IsReady());
    EXPECT_FALSE(app->obscuredStore->GetBool(LocalGiftUI::PP_LOCAL_GIFT_AD_WATCHED));
}

TEST_F(LocalGifts, PromiseNoVideoWhereThereIsNone) {
    Reach(LEVEL);
    app->obscuredStore->SetBool(LocalGiftUI::PP_LOCAL_GIFT_AD_WATCHED, false);
    OpenMap(2);
    Widget()->ButtonClicked();
    StepSeconds(1);
    const Ref<Object> wait = FindObject("TimerPopup");
    EXPECT_TRUE(wait && wait->IsActiveInTree());
}

TEST_F(LocalGifts, DifferAsFarAsThereAreEnough) {
    Reach(60);
    OpenMap(2);
    int alike = 0;
    for (int i = 0; i < 50; ++i) {
        const std::vector<GiftReward> gifts = Widget()->GetLocalGifts(3);
        ASSERT_EQ(gifts.size(), 3u);
        alike += gifts[0].IsSameValue(gifts[1]) || gifts[1].IsSameValue(gifts[2]) ||
                 gifts[0].IsSameValue(gifts[2]);
        for (const GiftReward& gift : gifts)
            EXPECT_TRUE(gift.type == GiftType::GEMS ? gift.quantity == 10 || gift.quantity == 15
                                                    : gift.quantity == 1);
    }
    EXPECT_LE(alike, 2);
}

} // namespace
} // namespace orbrush
