#include "game/gifts/login_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/preferences.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/gifts/admin_gift_checker.h"
#include "game/gifts/dead_user_constants.h"
#include "game/gifts/dead_user_report.h"
#include "game/map/show_ad_popup.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {
constexpr double DAYS_AWAY = 5;
constexpr int AFTER_LEVEL = 10;
} // namespace

void LoginManager::Init() {
    if (GameInstallTime() == DateTime())
        ZibPlayerPrefs::SetDate(PP_KEY_GAME_INSTALL, App().DeviceTime());
    ShowAdPopup::Ask(MapStep::LapsedPlayerGift, [] {
        const Ref<LoginManager> visits = Instance();
        const Ref<Object> dialog = visits->IsWelcomeDue() ? visits->ShowDeadUserGiftPopup() : nullptr;
        return dialog ? ShowAdPopup::UntilClosed(dialog) : ShowAdPopup::NOTHING;
    });
}

/// Much else may greet first who comes back after days. Until he was welcomed he counts as away, also when he
/// looks at another window or plays no more than a level.
void LoginManager::Save() {
    if (!IsWelcomeDue())
        SetLastPlayerActivityTime(App().DeviceTime());
}

// --- The dates

DateTime LoginManager::LastPlayerActivityTime() {
    return ZibPlayerPrefs::GetDate(PP_KEY_LAST_LOGIN);
}

void LoginManager::SetLastPlayerActivityTime(DateTime time) {
    ZibPlayerPrefs::SetDate(PP_KEY_LAST_LOGIN, time);
}

DateTime LoginManager::GameInstallTime() {
    return ZibPlayerPrefs::GetDate(PP_KEY_GAME_INSTALL);
}

int LoginManager::NumberOfDeadUserGiftsGiven() {
    return App().obscuredStore->GetInt(PP_KEY_DEAD_USER_GIFTS);
}

bool LoginManager::IsDeadUser() {
    if (LastPlayerActivityTime() == DateTime()) {
        if (ServerLastActivityTime == DateTime() || ServerLastActivityTime >= GameInstallTime())
            return false;
        SetLastPlayerActivityTime(std::exchange(ServerLastActivityTime, App().DeviceTime()));
    }
    const DateTime last = LastPlayerActivityTime();
    return (App().DeviceTime() - last).TotalDays() > DAYS_AWAY &&
           ZibObscuredPrefs::GetDate(PP_KEY_WELCOMED) != last;
}

bool LoginManager::IsWelcomeDue() {
    return IsDeadUser() && UnlockManager::MaxLevelUnlocked() > AFTER_LEVEL &&
           NumberOfDeadUserGiftsGiven() < DeadUserConstants::MAX_DEAD_USER_GIFTS;
}

int LoginManager::GetInactiveDays() const {
    const bool isTrusted = force && ZibUnbiasedTime::IsNetworkTimeUpdated();
    const DateTime now = isTrusted ? ZibUnbiasedTime::UtcNow() : App().DeviceTime();
    return int((now - LastPlayerActivityTime()).TotalDays());
}

// --- The welcome

/// How long the player was away is settled now: should he leave the window for a moment before he collects,
/// that changes nothing.
Ref<Object> LoginManager::ShowDeadUserGiftPopup() {
    const auto collect = [days = GetInactiveDays()] { GiveDeadUserGifts(days); };
    const Ref<ZibDialogUI> dialog =
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_CHURN_GIFT_MESSAGE),
                                     .title = TextStrings::Get(rowIds::ID_CHURN_GIFT_TITLE),
                                     .buttonsText = {{TextStrings::Get(rowIds::ID_COLLECT), collect}},
                                     .icon = SpriteLoader::Instance()->others.adminGift});
    if (!dialog)
        return nullptr;
    App().obscuredStore->SetInt(PP_KEY_DEAD_USER_GIFTS, NumberOfDeadUserGiftsGiven() + 1);
    AdminGiftChecker::Instance()->ResetChurnGiftEvent();
    return &dialog->GetObject();
}

void LoginManager::GiveDeadUserGifts(int inactiveDays) {
    const std::vector<GiftReward> gifts = DeadUserConstants::GetDeadUserGifts(inactiveDays);
    App().obscuredStore->Together([&] {
        ZibObscuredPrefs::SetDate(PP_KEY_WELCOMED, LastPlayerActivityTime());
        GiftManager::Instance()->GiveGifts(gifts);
    });
    SetLastPlayerActivityTime(App().DeviceTime());
    std::string reward;
    for (const GiftReward& gift : gifts)
        reward += (reward.empty() ? "gift type:" : "; gift type:") + NameOf(gift.type) +
                  ",quantity:" + std::to_string(gift.quantity);
    SendDeadUserGiftHit(inactiveDays, reward);
}

} // namespace orbrush
