#include "game/economy/item_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/store/setting.h"
#include "game/core/string_lib.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"
#include "game/reminders/local_notifications.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <limits>

namespace orbrush {
namespace {

constexpr float TOAST_DELAY = 1.5f, ADDED_TOAST_TIME = 2.5f, LOW_TOAST_TIME = 4; // seconds

int Limited(int64_t count) {
    return int(std::clamp<int64_t>(count, 0, std::numeric_limits<int>::max()));
}

/// The reasons before it are no merit of the player's.
bool IsEarnedByPlaying(ReasonLabel reason) {
    return reason > ReasonLabel::Purchased;
}

void PlayRewardSound(BaseManager::Clip BaseManager::SFXReward::*clip) {
    if (BaseManager::HasInstance())
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxReward.*clip);
}

constexpr int LEAST_WAIT = 60; // seconds that are worth a reminder

int SecondsToFreeSpin() {
    return int(ZibEventManager::Instance()->GetTimeRemaining("SpinWheelEvent").TotalSeconds());
}

} // namespace

void ItemManager::Init() {
    const PreferenceStore& store = *App().obscuredStore;
    if (!store.HasKey(PP_KEY_GEMS))
        SetGems(FIRST_GEMS);
    if (!store.HasKey(PP_KEY_SPINS))
        SetSpins(0);
    spinReminder.KeepFor(*this);
}

int ItemManager::Gems() {
    return App().obscuredStore->GetInt(PP_KEY_GEMS, FIRST_GEMS);
}

int ItemManager::Spins() {
    return App().obscuredStore->GetInt(PP_KEY_SPINS);
}

void ItemManager::SetGems(int64_t gems) {
    App().obscuredStore->SetInt(PP_KEY_GEMS, Limited(gems));
    GemsChanged();
}

/// In one step with what others make of it.
void ItemManager::Spend(int count) {
    App().obscuredStore->Together([&] {
        SetGems(int64_t(Gems()) - count);
        GemsSpend(count);
    });
}

void ItemManager::SetSpins(int64_t spins) {
    App().obscuredStore->SetInt(PP_KEY_SPINS, Limited(spins));
    SpinsChanged();
}

void ItemManager::AddGems(int count, ReasonLabel reasonLabel) {
    const std::string reason = NameOf(reasonLabel);
    if (count == 0)
        return ZibLog::Warn("Adding 0 gems for : " + reason);
    ZibLog::Warn("Adding Gems: " + std::to_string(count) + " Reason: " + reason);
    App().obscuredStore->Together([&] {
        if (IsEarnedByPlaying(reasonLabel))
            SetEarningByLevel(count);
        SetGems(int64_t(Gems()) + count);
    });
    if (reasonLabel != ReasonLabel::Testing)
        ZibFirebaseAnalytics::SendCurrencyAddedHit(count, reason);
    PlayRewardSound(&BaseManager::SFXReward::coinAdded);
    TellOfGems(count);
}

bool ItemManager::AddPiggyGems(int count, ReasonLabel reasonLabel) {
    const std::string reason = NameOf(reasonLabel);
    if (count == 0) {
        ZibLog::Warn("Adding 0 piggygems for : " + reason);
        return true;
    }
    ZibLog::Warn("Adding piggygems: " + std::to_string(count) + " Reason: " + reason);
    if (!PiggyBank().addCoins(count))
        return false;
    PlayRewardSound(&BaseManager::SFXReward::coinAdded);
    if (ZibToast::HasInstance()) // at once, and by the bank's name: the purse stays as it is
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_PIGGY_BANK) + " +" +
                                       ZibStringLib::getNumberString(count),
                                   ADDED_TOAST_TIME);
    return true;
}

void ItemManager::GemsAreComing() {
    TakeBackLastToast();
    telling.Cancel();
}

void ItemManager::TellOfGems(int count) {
    GemsAreComing();
    untoldGems += count;
    telling = Tween(this)
                  .After(TOAST_DELAY,
                         [this] {
                             const int64_t told = std::exchange(untoldGems, 0);
                             if (!ZibToast::HasInstance() || (offerOfGems && offerOfGems->IsActiveInTree()))
                                 return;
                             toldLast = told == 1 ? TextStrings::Get(rowIds::ID_ADDED_ONE_GOLD)
                                                  : TextStrings::GetFmt(rowIds::ID_ADDED_GOLD,
                                                                        ZibStringLib::getNumberString(told));
                             ZibToast::Instance()->Show(toldLast, ADDED_TOAST_TIME);
                         })
                  .SetRealTime();
}

void ItemManager::KeepQuietBeside(Object& offer) {
    offerOfGems = &offer;
    TakeBackLastToast();
}

void ItemManager::TakeBackLastToast() const {
    if (ZibToast::HasInstance())
        ZibToast::Instance()->TakeBack(toldLast);
}

void ItemManager::TellOfLowGems() {
    if (ZibToast::HasInstance())
        ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_LOW_COINS), LOW_TOAST_TIME);
}

bool ItemManager::Buy(int price, ReasonLabel reasonLabel, bool showToast, const std::function<void()>& give) {
    return Buy(price, NameOf(reasonLabel), showToast, give);
}

bool ItemManager::Buy(int price, const std::string& reasonLabel, bool showToast,
                      const std::function<void()>& give) {
    bool isPaid = false;
    App().obscuredStore->TogetherOrNotAtAll([&] {
        isPaid = TrySpendGems(price, reasonLabel, showToast);
        if (isPaid)
            give();
    });
    return isPaid;
}

bool ItemManager::TrySpendGems(int count, ReasonLabel reasonLabel, bool showToast) {
    return TrySpendGems(count, NameOf(reasonLabel), showToast);
}

bool ItemManager::TrySpendGems(int count, const std::string& reasonLabel, bool showToast) {
    if (count == 0) {
        ZibLog::Warn("Spending 0 gems for : " + reasonLabel);
        return true;
    }
    if (count < 0) {
        ZibLog::Error("Nobody can spend " + std::to_string(count) + " gems for : " + reasonLabel);
        return false;
    }
    if (Gems() < count) {
        if (showToast)
            TellOfLowGems();
        return false;
    }
    Spend(count);
    ZibFirebaseAnalytics::SendCurrencySpendHit(count, reasonLabel);
    return true;
}

bool ItemManager::HaveEnoughGems(int count, ReasonLabel, bool showToast) const {
    const bool enough = Gems() >= count;
    if (!enough && showToast)
        TellOfLowGems();
    return enough;
}

void ItemManager::AddSpin(int count, bool resetNotification) {
    ZibLog::Warn("Adding Spin: " + std::to_string(count));
    if (Spins() >= 1)
        return ZibLog::Warn(" Rejecting spin: I already have spin and you are adding again");
    SetSpins(int64_t(Spins()) + count);
    PlayRewardSound(&BaseManager::SFXReward::fullLife);
    if (resetNotification)
        ScheduleSpinWheelNotification();
}

void ItemManager::SpendSpin(int count) {
    if (count < 0 || Spins() < count)
        return ZibLog::Error("Cannot spend spins. Spending " + std::to_string(count) + " spins out of " +
                             std::to_string(Spins()));
    SetSpins(int64_t(Spins()) - count);
}

void ItemManager::ScheduleSpinWheelNotification() {
    if (SecondsToFreeSpin() >= LEAST_WAIT)
        spinReminder.Schedule();
}

int ItemManager::RemindOfSpin() {
    const int seconds = SecondsToFreeSpin();
    return seconds >= LEAST_WAIT && ZibSetting::Instance()->userSetting.spinNotificationOn
               ? LocalNotifications::Instance()->ScheduleSpinWheel(seconds)
               : LocalNotifications::NONE;
}

void ItemManager::SetEarningByLevel(int value) {
    const int level = Constants::Levels::IsGame() ? GlobalData::Level() : UnlockManager::MaxLevelUnlocked();
    App().obscuredStore->SetInt(PP_KEY_EARNING_BY_LEVEL + std::to_string(level),
                                Limited(int64_t(GetEarningByLevel(level)) + value));
}

int ItemManager::GetEarningByLevel(int level) {
    return App().obscuredStore->GetInt(PP_KEY_EARNING_BY_LEVEL + std::to_string(level));
}

bool ItemManager::IsUnbiasedTimeReady() {
    return ZibUnbiasedTime::IsNetworkTimeUpdated();
}

} // namespace orbrush
