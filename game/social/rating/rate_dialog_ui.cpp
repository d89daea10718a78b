#include "game/social/rating/rate_dialog_ui.h"

#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/social/rating/rate_dialog.h"
#include "game/social/social_reports.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "platform/rating/app_rating.h"

namespace orbrush {
namespace {

const ComponentName<RateDialogUI> RATE_DIALOG_UI("RateDialogUI");

constexpr double LONGEST_WAY_OUT = 7; // seconds from the button until the page covers the game
constexpr float TOAST_TIME = 8;

} // namespace

EnumNames NamesOf(RateDialogUI::Type) {
    return {{"Default", 0},
            {"StarsWithHands", 1},
            {"StarWithHandsAndBalls", 2},
            {"ThumbsUpAvatar", 3},
            {"StarWithBalls", 4}};
}

void RateDialogUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("PopupType", &RateDialogUI::PopupType);
    ORBRUSH_REQUIRED(m, RateDialogUI, tweenObj, descriptionTxt, rewardedCoinsText);
    m.Operation("RateNow", &RateDialogUI::RateNow);
    m.Operation("LaterClicked", &RateDialogUI::LaterClicked);
    m.Operation("Hide", &RateDialogUI::Hide);
}

void RateDialogUI::Show() {
    message = Communicator::RateMeDialog();
    descriptionTxt->Set(message);
    offeredCoins = ZibRandom::pickRandom(AppConfig::GoldGiftRate.Get());
    rewardedCoinsText->Set("+" + std::to_string(offeredCoins));
    ItemManager::Instance()->KeepQuietBeside(GetObject());
    SetRateUIViewHit(NameOf(PopupType));
}

void RateDialogUI::RateNow() {
    SetRateUIClickHit(NameOf(PopupType), "Win");
    AppRating& rating = App().Service<AppRating>();
    if (!rating.OpenRatingPage(Communicator::STORE_PAGE()))
        return Communicator::PlayStore_Browser_NotAvailable();
    exitTime = App().DeviceTime();
    // Who never comes back to this dialog has had no coins, and is asked again.
    rating.SetRated(false);
    rating.RemindLater();
}

void RateDialogUI::LaterClicked() {
    SetRateUIClickHit(NameOf(PopupType), "Lose");
    App().Service<AppRating>().RemindLater();
    Hide();
}

void RateDialogUI::Hide() {
    tweenObj->CloseDestroy();
}

void RateDialogUI::OnPause(bool paused) {
    if (offeredCoins == 0)
        return;
    const double sinceExit = (App().DeviceTime() - exitTime).TotalSeconds();
    if (paused) {
        addCoinsOnAppResume = sinceExit < LONGEST_WAY_OUT;
        if (addCoinsOnAppResume)
            ZibLog::Dbg("game is paused by rate click button");
    } else if (std::exchange(addCoinsOnAppResume, false)) {
        ComeBack(sinceExit);
    }
}

void RateDialogUI::ComeBack(double secondsAway) {
    ZibLog::Dbg("game resume time  = " + std::to_string(secondsAway));
    const bool hasRated = secondsAway > RATE_ME_DELAY;
    if (hasRated) {
        AwardCoins();
        Hide();
    } else {
        ZibLog::Warn("Faking for coins");
        ZibToast::Instance()->ShowZib(TextStrings::Get(rowIds::ID_FAKE_REVIEW_TEXT), TOAST_TIME);
        App().Service<AppRating>().SetRated(false);
    }
}

/// They are the player's before the thanks are read, and once only.
void RateDialogUI::AwardCoins() {
    ZibLog::Info("Awarding: " + std::to_string(offeredCoins));
    std::vector gifts{GiftReward(GiftType::GEMS, std::exchange(offeredCoins, 0), ReasonLabel::RateGift)};
    App().Service<AppRating>().SetRated(true);
    PendingGifts::Keep(gifts);
    ZibDialog::Instance()->Show({.text = TextStrings::GetFmt(rowIds::ID_ADDED_GOLD, gifts[0].quantity),
                                 .title = TextStrings::Get(rowIds::ID_THANK_YOU),
                                 .buttonsText = {TextStrings::Get(rowIds::ID_OK)},
                                 .showClose = true,
                                 .icon = SpriteLoader::Instance()->others.giftBox});
    RateDialog::Instance()->StartRoutine(RateDialog::Instance()->GiveLater(gifts[0]));
}

} // namespace orbrush
