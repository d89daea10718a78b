#include "game/events/wager/wager_event_popup.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/item_manager.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>
#include <numbers>

namespace orbrush {
namespace {

const ComponentName<WagerScale> SCALE("WagerScale");
const ComponentName<WagerRow> ROW("WagerRow");
const ComponentName<WagerEventPopup> POP_UP("WagerEventPopup");
const ComponentName<WagerInfoPopup> INFO("WagerInfoPopup");
const ComponentName<WagerEventBtn> BUTTON("WagerEventBtn");

WagerEventManager& Wager() {
    return *WagerEventManager::Instance();
}

} // namespace

// --- The scales

void WagerScale::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WagerScale, beam, leftBowl, rightBowl, weights);
}

void WagerScale::Show(int won, int of) {
    constexpr float MOST = 9; // degrees, to each side
    for (size_t i = 0; i < weights.size(); ++i)
        weights[i]->SetActive(int(i) < won);
    const float target = -MOST + 2 * MOST * float(won) / float(std::max(of, 1));
    Tween(this)
        .Value(angle, target, 1.2f, [this](float now) { Tilt(now); })
        .SetEase(Ease::OutBack)
        .SetDelay(0.4f)
        .SetRealTime();
}

/// The bowls hang straight down, wherever the beam is.
void WagerScale::Tilt(float degrees) {
    constexpr float ARM = 212;
    angle = degrees;
    beam->SetAngle(degrees);
    const float radians = degrees * std::numbers::pi_v<float> / 180;
    const Vec2 end{ARM * std::cos(radians), ARM * std::sin(radians)};
    const Vec2 middle = beam->AnchoredPosition();
    leftBowl->SetAnchoredPosition(middle - end);
    rightBowl->SetAnchoredPosition(middle + end);
}

// --- The row

void WagerRow::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WagerRow, steps, chest);
}

void WagerRow::Show() {
    const WagerEventData* event = Wager().Event();
    if (!event)
        return;
    const char* look = event->IsRowWon() ? "open"
                       : event->IsLost() ? "lost"
                       : event->Entered  ? "humming"
                                         : "shut";
    chest->sprite = App().pictures->Find(std::string("events/wager/chest_") + look);
    for (size_t i = 0; i < steps.size(); ++i) {
        const int level = int(i) + 1;
        steps[i]->SetActive(level <= event->MaxLevel);
        steps[i]->Find("Done")->SetActive(level < event->CurrentLevel);
        steps[i]->Find("Next")->SetActive(level == event->CurrentLevel);
    }
}

// --- The window

void WagerEventPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WagerEventPopup, tweener, scale, row, description, timer, attempts, eventCost,
                     rewardMultiplier, bonusCoins, coolDownTimer, payButton, playButton, m_ClaimButton,
                     okButton, adButton, waitClock, infoButton, slip);
    m.Operation("PayForEvent", &WagerEventPopup::PayForEvent);
    m.Operation("Play", &WagerEventPopup::Play);
    m.Operation("OnWatchAdButtonClick", &WagerEventPopup::OnWatchAdButtonClick);
    m.Operation("ShowInfo", &WagerEventPopup::ShowInfo);
    m.Operation("Close", &WagerEventPopup::Close);
}

ShowAdPopup::Wait WagerEventPopup::Open() {
    return ShowAdPopup::UntilClosed(
        MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp("WagerEventPopup")));
}

void WagerEventPopup::OnStarted() {
    WagerEventManager::Changed.Add(this, [this] {
        if (GetObject().IsActive() && !isClosing)
            Show();
    });
}

void WagerEventPopup::OnEnabled() {
    ZibUpdater::OnEnabled();
    isClosing = false;
    Show();
    Delay(0.5f, [this] { SendHalfStake(); });
}

void WagerEventPopup::Show() {
    const WagerEventData* event = Wager().Event();
    if (!event)
        return;
    row->Show();
    scale->Show(std::min(event->CurrentLevel - 1, event->MaxLevel), event->MaxLevel);
    for (const Ref<ZibText>& cost : eventCost)
        cost->Set(std::to_string(event->EntryCost));
    slip->SetActive(event->Entered || event->IsRowWon());
    rewardMultiplier->Set(event->IsRowWon() ? std::to_string(event->Prize())
                                            : "x" + std::to_string(event->Multiplier));
    bonusCoins->SetActive(!event->IntroShowed && !event->IsLost());
    attempts->Set(TextStrings::GetFmt(rowIds::ID_ATTEMPTS, std::to_string(event->Attempts) + "/" +
                                                               std::to_string(WagerEventData::MAXATTEMPTS)));
    description->Set(Description());
    ShowButtons();
    ZibUpdate();
}

std::string WagerEventPopup::Description() const {
    const WagerEventData& event = *Wager().Event();
    const auto text = [](rowIds row) { return TextStrings::Get(row); };
    if (event.IsRowWon())
        return text(rowIds::ID_WON_WAGES);
    if (event.IsLost())
        return text(rowIds::ID_EVENT_OVER) + "\n" +
               text(event.Attempts >= WagerEventData::MAXATTEMPTS ? rowIds::ID_ATTEMPTS_RANOUT
                                                                  : rowIds::ID_TIME_RANOUT);
    if (event.Entered)
        return text(rowIds::ID_WAGER_INTRO_DESC2);
    if (event.Attempts > 0)
        return text(rowIds::ID_LOST_ATTEMPT) + "\n" + text(rowIds::ID_WAGER_INFO_1);
    return text(event.IntroShowed ? rowIds::ID_WAGER_INFO_1 : rowIds::ID_WAGER_INTRO_DESC);
}

/// While the next stake has to wait, its place is a clock's.
void WagerEventPopup::ShowButtons() {
    const WagerEventData& event = *Wager().Event();
    const bool isOpen = !event.IsRowWon() && !event.IsLost(), canPay = isOpen && !event.Entered;
    const bool isWaiting = canPay && Wager().GetWonRemainingTime() > TimeSpan();
    payButton->SetActive(canPay && !isWaiting);
    waitClock->SetActive(isWaiting);
    adButton->SetActive(isWaiting);
    if (isWaiting)
        AdvManager::HasRewardedVideo(); // has one loaded until it is wanted
    playButton->SetActive(isOpen && event.Entered);
    m_ClaimButton->SetActive(event.IsRowWon());
    okButton->SetActive(event.IsLost());
    infoButton->SetActive(isOpen);
}

void WagerEventPopup::ZibUpdate() {
    if (!Wager().Event())
        return;
    if (infoButton->IsActive() && Wager().Event()->IsLost() && !isClosing)
        return Show();             // its time ran out while the player looked on
    if (Wager().Event()->IsLive()) // also while the prize is paid
        ShowTimeLeft(timer, Wager().GetRemainingTime());
    else
        timer->Set(TextStrings::Get(rowIds::ID_FINISHED));
    if (waitClock->IsActive() && !ShowTimeLeft(coolDownTimer, Wager().GetWonRemainingTime()))
        ShowButtons();
}

/// What the piggy bank can't take stays lost.
void WagerEventPopup::SendHalfStake() {
    if (const std::optional<GiftReward> half = Wager().TakeHalfStake())
        GiftManager::Instance()->GivePending(*half, row->chest->GetObject().Position());
}

// --- What the player presses

void WagerEventPopup::PayForEvent() {
    const int cost = Wager().Event()->EntryCost;
    if (ItemManager::Gems() < cost) {
        PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "Wager");
        return Close();
    }
    const auto pay = [] {
        if (Wager().Pay())
            ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_WAGER_PLACED), 3);
    };
    ZibDialog::Instance()->Show({.text = TextStrings::GetFmt(rowIds::ID_WAGER_CONFIRMATION, cost),
                                 .title = TextStrings::Get(rowIds::ID_WAGER),
                                 .buttonsText = {{TextStrings::Get(rowIds::ID_CONTINUE), pay}},
                                 .showClose = true,
                                 .icon = App().pictures->Find("icons/coin_large")});
}

void WagerEventPopup::Play() {
    if (std::exchange(isClosing, true))
        return; // a second touch would give up the level that the first one has opened
    isClosing = Wager().Play();
    if (!isClosing)
        Show();
}

void WagerEventPopup::OnWatchAdButtonClick() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    AdvManager::ShowRewardedVideo(
        {"WagerGiftRewardVideo"}, [] {}, nullptr, [] { Wager().SkipWait(); });
}

void WagerEventPopup::ShowInfo() {
    WagerInfoPopup::Open();
}

void WagerEventPopup::Close() {
    if (std::exchange(isClosing, true))
        return;
    Wager().IntroSeen();
    const std::optional<GiftReward> prize = Wager().Settle();
    if (!prize)
        return tweener->Close();
    GiftManager::Instance()->GivePending(*prize, row->chest->GetObject().Position(),
                                         [me = Ref<WagerEventPopup>(this)] {
                                             if (me)
                                                 me->tweener->Close();
                                         });
}

// --- Beside it

void WagerInfoPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WagerInfoPopup, tweener, coinsNametext, prizeNametext, piggybankNametext);
}

void WagerInfoPopup::Open() {
    MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp("WagerInfoPopup"));
}

void WagerInfoPopup::OnEnabled() {
    const auto write = [](const Ref<ZibText>& text, rowIds sentence, rowIds golden) {
        text->Set(TextStrings::GetFmt(sentence, "<color=#F1CD35>" + TextStrings::Get(golden) + "</color>"));
    };
    write(coinsNametext, rowIds::ID_WAGER_INFO_1_NEW, rowIds::ID_GOLD);
    write(prizeNametext, rowIds::ID_WAGER_INTRO_DESC2_NEW, rowIds::ID_WAGER_PRIZE);
    write(piggybankNametext, rowIds::ID_WAGER_INFO_2_NEW, rowIds::ID_PIGGY_BANK);
}

void WagerEventBtn::OnStarted() {
    MapEventButton::OnStarted();
    WagerEventManager::Changed.Add(this, &WagerEventBtn::ZibUpdate);
    ZibUpdate();
}

void WagerEventBtn::ZibUpdate() {
    if (ShowWhile(Wager().IsEventLive()))
        state->ShowLabel(ZibExtensions::ToZibString(Wager().GetRemainingTime()));
}

void WagerEventBtn::OnClick() {
    MapEventButton::OnClick();
    WagerEventPopup::Open();
    ZibFirebaseAnalytics::SendButtonHit("Wager", "MapButton", "");
}

} // namespace orbrush
