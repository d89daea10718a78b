#include "game/events/coin_bonanza/coin_bonanza_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/random.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/coin_bonanza/coin_bonanza_ui.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/top_map_events.h"
#include "game/map/when_map_opens.h"
#include "game/reminders/local_notifications.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"

#include <algorithm>

namespace orbrush {
namespace {

using namespace MapEvents;

constexpr const char* NAME = "CoinBonanza"; // in reports
constexpr const char* PP_UNPAID_COINS = "CoinBonanzaManager.UnpaidCoins";
constexpr const char* POPUP_NAME = "CoinBonanzaPopup[OFF]";
constexpr int COIN_BONANZA_UNLOCK_LEVEL = 70;
constexpr double TEST_MINUTES = 5;

bool IsCoinBonanzaUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= COIN_BONANZA_UNLOCK_LEVEL;
}

double Minutes() {
    const bool isTest = ZibTesterTool::isTester() && EnhancedDebugTool::TestMapCentreEvent();
    return isTest ? TEST_MINUTES : CoinBonanzaManager::EVENT_TIME_IN_HOURS * 60;
}

/// Half as much again for a VIP.
int WithBonus(int coins) {
    return SubscriptionManager::IsGoldenSubscriptionActive() ? coins + coins / 2 : coins;
}

} // namespace

void CoinBonanzaManager::Init() {
    eventData.KeepFor(*this);
    ReportFacts::All().liveEvents.push_back([this] { return IsEventLive() ? "+CoinBonanza" : ""; });
    WhenMapOpens(this, [this] { MapOpened(); });
    reminder.KeepFor(*this);
    TopMapEvents::OnEventRunning.Add(this, [this](eventType) { reminder.Schedule(); });
    JoinLevels();
    JoinMap();
    const auto coins = std::make_shared<int>(0);
    TesterCommands::Add({.group = "Map slot",
                         .name = "+ bonanza coins",
                         .run = [this, coins] { *coins = AddCoinsForTesting(); },
                         .label = [coins] { return "+" + std::to_string(*coins) + " Bonanza Coins"; },
                         .isShown = [this] { return IsEventLive(); }});
}

void CoinBonanzaManager::JoinMap() {
    TopMapEvents::Join({.type = eventType::COINBONAZA,
                        .isLive = [this] { return IsEventLive() || (isAwardingGift && eventData); },
                        .finish = [this] { FinishEvent(); },
                        .isUnlocked = IsCoinBonanzaUnlocked,
                        .levelStarted = [this] { return LevelStarted(); },
                        .panel = "coin_bonanza/SlotPanel"});
    ShowAdPopup::Ask(MapStep::CoinBonanza, [this] { return OnNewLevelComplete(); });
    ShowAdPopup::Ask(MapStep::CoinBonanzaStart, [this] {
        return IsAvailable() ? ShowAdPopup::UntilClosed(ShowEventStartPopUp()) : ShowAdPopup::NOTHING;
    });
}

// --- How far it is

bool CoinBonanzaManager::IsEventLive() const {
    return eventData.IsLive() && TotalCoinsCollected() < TargetCoins;
}

TimeSpan CoinBonanzaManager::GetTimeRemaining() const {
    return IsEventLive() ? eventData.TimeLeft() : TimeSpan();
}

int CoinBonanzaManager::TotalCoinsCollected() const {
    return eventData ? std::min(eventData->TotalCollectedCoins(), TargetCoins) : 0;
}

// --- From start to end

bool CoinBonanzaManager::IsAvailable() const {
    return TopMapEvents::HasInstance() && TopMapEvents::Instance()->IsCoinBonanzaReady() && !IsEventLive();
}

Ref<Object> CoinBonanzaManager::ShowEventStartPopUp() {
    StartEvent(Minutes(), false);
    ZibFirebaseAnalytics::SendEventStartHit(NAME);
    return ShowEventInfoPopUp();
}

void CoinBonanzaManager::StartSuperCoinBonanzaEvent() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    StartEvent((now.Date() + TimeSpan::FromDays(1) - now).TotalMinutes(), true);
}

void CoinBonanzaManager::StartEvent(double minutes, bool isFestive) {
    App().obscuredStore->Together([&] {
        eventData = CoinBonanzaEventData::Begin(minutes, isFestive);
        TopMapEvents::Instance()->onEventStart(eventType::COINBONAZA, int(minutes));
        eventData.Save();
    });
}

Ref<Object> CoinBonanzaManager::ShowEventInfoPopUp() const {
    return MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp(POPUP_NAME));
}

void CoinBonanzaManager::MapOpened() {
    isAwardingGift = false; // whatever was cut off
    if (eventData && !IsEventLive())
        FinishEvent();
    if (!reminder.IsPending())
        Delay(1, [this] { reminder.Schedule(); }); // when it is known whose turn is next
}

void CoinBonanzaManager::FinishEvent() {
    if (!eventData)
        return;
    const int coins = TotalCoinsCollected();
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = NAME,
         .eventType = "Passive",
         .playTime = eventData->TimeSpentInSec,
         .levelsPlayed = UnlockManager::MaxLevelUnlocked() - eventData->StartLevel,
         .taskDone = coins,
         .totalTask = TargetCoins,
         .completionRate = double(coins) / TargetCoins});
    ZibFirebaseAnalytics::SendEventFinishHit(NAME, coins, TargetCoins, coins >= TargetCoins ? "Win" : "Lost");
    eventData.reset();
    eventData.Save();
}

// --- What it pays

int CoinBonanzaManager::UnpaidCoins() {
    return App().obscuredStore->GetInt(PP_UNPAID_COINS);
}

void CoinBonanzaManager::SetUnpaidCoins(int coins) {
    App().obscuredStore->SetInt(PP_UNPAID_COINS, coins);
}

/// Those of a level during which the event ran out are paid as they are.
ShowAdPopup::Wait CoinBonanzaManager::OnNewLevelComplete() {
    const int coins = UnpaidCoins();
    if (coins <= 0)
        return ShowAdPopup::NOTHING;
    return Pay(IsEventLive() ? WithBonus(coins) : coins);
}

ShowAdPopup::Wait CoinBonanzaManager::Pay(int coins) {
    const GiftReward gift(GiftType::GEMS, coins, ReasonLabel::CoinBonanza);
    App().obscuredStore->Together([&] {
        SetUnpaidCoins(0);
        PendingGifts::Add({gift});
        if (IsEventLive())
            CountForLevel(coins);
    });
    isAwardingGift = true;
    GiftManager::Instance()->GivePending(gift, CoinBonanzaEventOverlay::CoinPlace(), [this] {
        isAwardingGift = false;
        if (TotalCoinsCollected() >= TargetCoins)
            FinishEvent();
    });
    return [this] { return !isAwardingGift; };
}

void CoinBonanzaManager::CountForLevel(int coins) {
    eventData->LevelCoinsMap[UnlockManager::MaxLevelUnlocked()] += coins;
    eventData.Save();
    CoinsChanged();
}

int CoinBonanzaManager::AddCoinsForTesting() {
    if (!Constants::Levels::IsMap() || !IsEventLive())
        return 0;
    const int coins = ZibRandom::pickRandom(20, 30, 40, 50);
    Pay(coins);
    return coins;
}

// --- Its reminder: when it may begin, a day after the event before it. Who comes then finds coins.

int CoinBonanzaManager::ScheduleNotification() const {
    constexpr TimeSpan LEAST = TimeSpan::FromMinutes(30);
    if (!TopMapEvents::HasInstance() || !TopMapEvents::Instance()->CanScheduleCBEventNotification())
        return LocalNotifications::NONE;
    const TimeSpan left =
        TopMapEvents::Instance()->mapEventsData.nextEventStartTime - ZibUnbiasedTime::UtcNow();
    return left > LEAST ? LocalNotifications::Instance()->ScheduleCoinBonanza(int(left.TotalSeconds()))
                        : LocalNotifications::NONE;
}

} // namespace orbrush
