#include "game/piggy_bank/gold_piggy_bank_manager.h"

#include "engine/store/obscured_store.h"
#include "game/board/level_play.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/map/when_map_opens.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/progress/global_data.h"
#include "game/reminders/local_notifications.h"
#include "game/services/constants.h"

#include <algorithm>
#include <array>
#include <utility>

namespace orbrush {
namespace {

constexpr std::array COINS_FOR_STARS = {2, 3, 6};
constexpr int MISSING_IN_FREE_BANK = 2; // which one star brings
constexpr int SHORTEST_REMINDER = 360;  // seconds

} // namespace

// --- The record

void GoldPiggyBankModel::Describe(Members& m) {
    m.Add("Coins", &GoldPiggyBankModel::Coins);
    m.Add("MaxCoin", &GoldPiggyBankModel::MaxCoin);
    m.Add("IsExpiredShown", &GoldPiggyBankModel::IsExpiredShown);
    m.Add("IsFree", &GoldPiggyBankModel::IsFree);
    m.Add("IsHighlightedForFull", &GoldPiggyBankModel::IsHighlightedForFull);
    m.Add("IsCoinCollected", &GoldPiggyBankModel::IsCoinCollected);
    m.Add("AvailableDuration", &GoldPiggyBankModel::AvailableDuration);
}

void GoldPiggyBankModel::AddCoins(int coins) {
    Coins = int(std::clamp<int64_t>(int64_t(Coins) + coins, 0, MaxCoin));
}

void GoldPiggyBankModel::SetAvailability(double durationInSecond) {
    AvailableDuration = ZibUnbiasedTime::UtcNow() + TimeSpan::FromSeconds(durationInSecond);
}

bool GoldPiggyBankModel::IsExpired() const {
    return AvailableDuration < ZibUnbiasedTime::UtcNow();
}

// --- What there is

bool GoldPiggyBankManager::IsBankOpen() {
    return ZibEventManager::Instance()->IsReady(PIGGY_READY_KEY, true) &&
           !PiggyBankManager::Instance()->IsPiggyLive();
}

bool GoldPiggyBankManager::IsUnlocked() {
    constexpr int FIRST_LEVEL = PiggyBankManager::PIGGY_BANK_BUTTON_LEVEL; // in which coins are won
    return IsBankOpen() && (Constants::Levels::IsGame() ? GlobalData::Level() >= FIRST_LEVEL
                                                        : UnlockManager::MaxLevelUnlocked() > FIRST_LEVEL);
}

ItemManager::PiggyState GoldPiggyBankManager::State() const {
    using enum ItemManager::PiggyState;
    return !IsUnlocked() ? Locked : IsPiggyBankFull() ? Full : IsFreePiggyBank() ? Present : Open;
}

int GoldPiggyBankManager::BankNumber() {
    return App().obscuredStore->GetInt(BANK_NUMBER_KEY);
}

bool GoldPiggyBankManager::CanBreakPiggy() const {
    return IsBankOpen() && model && (!model->IsFree || model->IsFull()) && model->Coins * 2 >= model->MaxCoin;
}

/// A full one makes its last offer on the next visit, and who declines that closes it.
bool GoldPiggyBankManager::WillBeClosed(DateTime then) const {
    const TimeSpan wait = then - ZibUnbiasedTime::UtcNow();
    return (IsClosingTimerStart() && !IsFinalOfferSaw()) ||
           ZibEventManager::Instance()->GetTimeRemaining(PIGGY_READY_KEY) > wait ||
           PiggyBankManager::Instance()->GetTimeRemaining() > wait;
}

TimeSpan GoldPiggyBankManager::GetRemainingAvailability() const {
    return IsClosingTimerStart() ? model->AvailableDuration - ZibUnbiasedTime::UtcNow() : TimeSpan();
}

// --- From bank to bank

void GoldPiggyBankManager::Init() {
    WhenMapOpens(this, [this] { MapOpened(); });
    LevelNews::Kept.Add(this, &GoldPiggyBankManager::OnLevelKept);
    LevelNews::Won(WinStep::Newest).Add(this, &GoldPiggyBankManager::OnNewestWon);
    reminder.KeepFor(*this);
    PiggyBankManager::OnPiggyEventStart.Add(this, [] { ItemManager::PiggyBankChanged(); });
    ItemManager::PiggyBank() = {.state = [this] { return State(); },
                                .willBeClosed = [this](DateTime then) { return WillBeClosed(then); },
                                .addCoins = [this](int coins) { return AddCoins(coins); }};
    TesterCommands::Add(
        {.group = "Gifts",
         .name = "+1 piggy coin",
         .run = [this] { AddCoins(1); },
         .page = TesterPage::Player,
         .hold = {.toast = [](int times) { return "+" + std::to_string(times) + " Piggy Coins"; }}});
    isOpen = IsBankOpen();
    Check();
}

/// It may open again while the player looks at the map.
void GoldPiggyBankManager::OnStep() {
    constexpr double PAUSE = 1; // seconds
    if (App().clock.realTime < lookAgainAt)
        return;
    lookAgainAt = App().clock.realTime + PAUSE;
    const bool wasOpen = std::exchange(isOpen, IsBankOpen());
    if (wasOpen || !isOpen)
        return;
    Check();
    OnNewPiggyBankInitialized();
    ItemManager::PiggyBankChanged();
}

void GoldPiggyBankManager::Check() {
    if (!model) // also while the bank rests: what is in it is sold with that of the event
        model =
            ZibJsonConvert::DeserializeObscuredPrefs<std::optional<GoldPiggyBankModel>>(PIGGY_BANK_MODEL_KEY);
    if (!IsBankOpen())
        return ZibLog::Dbg(
            "Bank is not open remaining Time : " +
            ZibExtensions::ToZibString(ZibEventManager::Instance()->GetTimeRemaining(PIGGY_READY_KEY)));
    if (App().obscuredStore->GetText(PIGGY_BANK_MODEL_KEY).empty()) {
        const int size = AppConfig::GoldPiggyBankTutorial;
        model.emplace(size - MISSING_IN_FREE_BANK, size, true);
        return SaveData();
    }
    if (!model || model->IsCoinCollected || (model->IsExpired() && model->IsExpiredShown))
        return CreateNextBank();
    if (MendWait(model->AvailableDuration, TimeSpan::FromHours(EXPIRE_DURATION_HOUR)))
        SaveData();
    if (!model->HasWindow()) {
        BeginWindowWhenFull();
        SaveData();
    }
}

void GoldPiggyBankManager::CreateNextBank() {
    CreateNewPiggyBank(0, AppConfig::GoldPiggyBankMaxCoins, false);
}

void GoldPiggyBankManager::CreateNewPiggyBank(int startCoin, int maxCoin, bool free) {
    model.emplace(startCoin, maxCoin, free);
    reminder.Schedule();
    App().obscuredStore->Together([&] {
        App().obscuredStore->SetInt(BANK_NUMBER_KEY, BankNumber() + 1);
        SaveData();
    });
    ItemManager::PiggyBankChanged();
}

/// From now on it can be bought for an hour.
void GoldPiggyBankManager::BeginWindowWhenFull() {
    if (!IsPiggyBankFull() || model->IsFree || model->HasWindow())
        return;
    model->SetAvailability(EXPIRE_DURATION_HOUR * 3600);
    ZibLog::Dbg("The piggy bank is full, until " + ZibExtensions::ToZibString(model->AvailableDuration));
    reminder.Schedule();
    ItemManager::PiggyBankChanged();
}

void GoldPiggyBankManager::MapOpened() {
    Check();
    coinAdded = 0;
    if (!model || !model->IsFull() || model->IsExpired())
        reminder.Cancel();
}

void GoldPiggyBankManager::CloseBank() {
    App().obscuredStore->Together([&] {
        ZibEventManager::Instance()->ResetRegisterEventHours(PIGGY_READY_KEY, BANK_CLOSE_DURATION_HOUR);
        model->IsExpiredShown = true;
        SaveData();
    });
    onCloseBank();
    ItemManager::PiggyBankChanged();
}

void GoldPiggyBankManager::SetFullHighlight(bool show) {
    model->IsHighlightedForFull = show;
    SaveData();
}

// --- Coins come in

/// Kept with the level itself, so that they come with it, also after a kill.
void GoldPiggyBankManager::OnLevelKept(const LevelPlay&, WonLevel& won) {
    if (!won.isNewest || !IsUnlocked())
        return;
    SetCoinsToBeAdded(won.stars);
    won.brought[COINS] = coinAdded;
}

void GoldPiggyBankManager::OnNewestWon(const WonLevel& won) {
    if (won.Brought(COINS) < 1)
        return;
    coinAdded = won.Brought(COINS);
    AddCoinsBaseOnStar(won.stars);
}

int GoldPiggyBankManager::CoinsFor(int stars) {
    return COINS_FOR_STARS[size_t(std::clamp(stars - 1, 0, int(COINS_FOR_STARS.size()) - 1))];
}

void GoldPiggyBankManager::SetCoinsToBeAdded(int stars) {
    coinAdded = CoinsFor(stars);
}

void GoldPiggyBankManager::AddCoinsBaseOnStar(int) {
    previousCount = CollectedCoin();
    AddCoins(coinAdded);
}

bool GoldPiggyBankManager::AddCoins(int coins) {
    if (!model)
        return false;
    if (IsPiggyBankFull())
        return true;
    model->AddCoins(coins);
    BeginWindowWhenFull();
    SaveData();
    OnNewPiggyBankInitialized(); // the map may be there, with its number
    return true;
}

// --- And out

std::vector<GiftReward> GoldPiggyBankManager::BreakFreeBank() {
    std::vector<GiftReward> coins;
    if (!IsFreePiggyBank() || !CanBreakPiggy())
        return coins;
    coins.emplace_back(GiftType::GEMS, AppConfig::GoldPiggyBankTutorial, ReasonLabel::GoldPiggyBankTutorial);
    App().obscuredStore->Together([&] {
        PendingGifts::Keep(coins);
        SetFullHighlight(true);
        CreateNextBank();
    });
    OnPiggyBankPurchased();
    OnNewPiggyBankInitialized();
    return coins;
}

void GoldPiggyBankManager::OnPiggyPurchaseSuccess(int rewardedCoins) {
    lastRewardedCoins = rewardedCoins;
    CreateNextBank();
    OnPiggyBankPurchased();
    OnNewPiggyBankInitialized();
}

// --- The reminder, when the hour of a full bank is over

int GoldPiggyBankManager::ScheduleNotification() {
    const int seconds = int(GetRemainingAvailability().TotalSeconds());
    return IsOnlyPiggyFull() && seconds >= SHORTEST_REMINDER
               ? LocalNotifications::Instance()->SchedulePiggyBank(seconds)
               : LocalNotifications::NONE;
}

void GoldPiggyBankManager::SaveData() const {
    if (model)
        ZibJsonConvert::SerializeObscuredPrefs(PIGGY_BANK_MODEL_KEY, *model);
}

} // namespace orbrush
