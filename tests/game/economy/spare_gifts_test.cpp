/*
 * Covers four separate helpers of the economy: the gifts of a week, events that return after a
 * wait, a purchase with coins, and coins that fly to their counter. What they share is that the
 * stored state decides, whatever the screen shows or however often a button is pressed.
 */
#include "engine/draw/camera.h"
#include "game/spare/economy/buy_dialog_using_gems.h"
#include "game/spare/economy/coin_manager.h"
#include "game/spare/economy/daily_login_gifts.h"
#include "game/spare/economy/flying_coins.h"
#include "game/spare/economy/timely_events_manager.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/economy/economy_fixture.h"

namespace orbrush {
namespace {

using SpareGifts = EconomyTest;

TEST_F(SpareGifts, OfAWeekHaveNothingThatThePlayerCannotUse) {
    // Writes each gift as the first letter of its type and its quantity, so a whole set fits in
    // one string: 10 gems become G10.
    const auto told = [](int set) {
        std::string all;
        for (const DailyLoginGifts& day : DailyLoginGifts::GetDailyLoginGifts(set))
            for (const GiftReward& gift : day.Gifts)
                all += NameOf(gift.type).substr(0, 1) + std::to_string(gift.quantity) + " ";
        return all;
    };
    Reach(5);
    EXPECT_EQ(told(0), "G10 C3 C2 C1 C3 C2 B5 G80 ");
    Reach(200);
    EXPECT_EQ(told(5), "G10 C3 T1 C1 B3 F3 B5 G80 ");
    EXPECT_EQ(told(2), "G10 B3 T1 C1 B3 F2 B4 G80 ");
}

TEST_F(SpareGifts, ThatComeAgainWaitAlsoOverTheEndOfTheGame) {
    using Events = TimelyEventsManager;
    EXPECT_TRUE(Events::CheckVisibility(Events::Life));
    Events::ResetTime(Events::Life);
    EXPECT_FALSE(Events::CheckVisibility(Events::Life));
    EXPECT_TRUE(Events::CheckVisibility(Events::None));
    Restart();
    // The wait goes on across the restart. 990 seconds are not enough, 20 more are, so the limit
    // lies between 990 and 1010.
    app->PassTime(TimeSpan::FromSeconds(990));
    EXPECT_FALSE(Events::CheckVisibility(Events::Life));
    app->PassTime(TimeSpan::FromSeconds(20));
    EXPECT_TRUE(Events::CheckVisibility(Events::Life));
}

TEST_F(SpareGifts, WhatIsBoughtWithCoinsIsPaidOnceOrNotAtAll) {
    TextStrings::Instance();
    app->templates.Make("start/PopupCanvas");
    int shopOpened = 0;
    PopupCanvas::Instance()->storePage = {[&](const std::string&) { ++shopOpened; }, [] {}};
    const int coins = Wallet().Gems();
    BuyDialogUsingGems& dialog = *app->templates.Make("shop/BuyWithGems")->Get<BuyDialogUsingGems>();
    std::string answers;
    dialog.Result = [&](bool isPaid) { answers += isPaid ? 'y' : 'n'; };

    // One coin more than the player has: no answer is given and the shop opens once. The next
    // price is a quarter, so 100 coins become 75; the second press must not pay again, and closing
    // after the payment must not add a no.
    dialog.Show(coins + 1);
    dialog.Purchased();
    EXPECT_EQ(answers + std::to_string(shopOpened), "1") << "the shop comes, and the question stays open";
    dialog.Show(coins / 4);
    dialog.Purchased();
    dialog.Purchased();
    EXPECT_EQ(answers, "y");
    EXPECT_EQ(Wallet().Gems(), coins - coins / 4);
    dialog.Closed();
    EXPECT_EQ(answers, "y");
}

TEST_F(SpareGifts, CoinsAreThePlayersBeforeTheyArriveAtTheirCounter) {
    Scene& scene = OpenScene();
    scene.Add("Camera").Add<Camera>();
    app->world.SetActiveScene(scene);
    const Ref<Object> page = app->templates.Make("gallery/Gifts");
    const Ref<UpdateCoinsUI> counter = page->GetBelow<UpdateCoinsUI>(true);
    const auto shown = [&] { return counter->uiText->Get(); };
    StepSeconds(1.1);
    EXPECT_EQ(shown(), "10");

    // The balance is right at once: 10 + 250 + 50 = 310. The counter follows the flights and shows
    // 10, then 260, then 310.
    GlobalCoinsUI::Instance()->AddCoinsDefault(250, 50);
    EXPECT_EQ(CoinManager::Instance()->GetCoins(), 310);
    StepSeconds(1.5);
    EXPECT_EQ(shown(), "10");
    StepSeconds(1.7);
    EXPECT_EQ(shown(), "260") << "what the sale adds is still on its way";
    StepSeconds(1.3);
    EXPECT_EQ(shown(), "310");
    EXPECT_FALSE(page->FindBelow("CoinAmount")) << "no label stays";

    GlobalCoinsUI::Instance()->AddCoinsDefault(100, 0);
    // Kills the game with 100 coins still in the air. They were booked at the launch, so 410
    // remain; taking 411 is refused and changes nothing, taking 410 leaves 0.
    Kill();
    EXPECT_EQ(CoinManager::Instance()->GetCoins(), 410);
    EXPECT_FALSE(CoinManager::Instance()->Subtract(411));
    EXPECT_TRUE(CoinManager::Instance()->Subtract(410));
    EXPECT_EQ(CoinManager::Instance()->GetCoins(), 0);
}

} // namespace
} // namespace orbrush
