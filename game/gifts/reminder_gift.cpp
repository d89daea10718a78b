#include "game/gifts/reminder_gift.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/local_notifications.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr int MINUTES = 60, COINS = 5; // for an hour

GiftReward ForHours(int hours) {
    constexpr ReasonLabel REASON = ReasonLabel::ImmediateNotificationGift;
    const bool hasLives = GiftKind::Find(GiftType::INFINITE_LIFE);
    return hasLives ? GiftReward(GiftType::INFINITE_LIFE, hours * MINUTES, REASON)
                    : GiftReward(GiftType::GEMS, hours * COINS, REASON);
}

/// It is the player's from the moment in which it is shown, whatever becomes of the dialog.
ShowAdPopup::Wait Give() {
    if (!LocalNotifications::ImmediateNotifOpen())
        return ShowAdPopup::NOTHING;
    const int hours = ZibRandom::pickRandom(2, 3, 4, 5);
    const GiftReward gift = ForHours(hours);
    const std::string text = gift.type == GiftType::GEMS
                                 ? TextStrings::GetFmt(rowIds::ID_ADDED_GOLD, gift.quantity)
                                 : TextStrings::GetFmt(rowIds::ID_INFINITE_LIFE_NOTIF_DESC, hours);
    const auto give = [gift] { GiftManager::Instance()->GivePending(gift); };
    const Ref<ZibDialogUI> dialog =
        ZibDialog::Instance()->Show({.text = text,
                                     .title = TextStrings::Get(rowIds::ID_FREE_GIFT),
                                     .buttonsText = {{TextStrings::Get(rowIds::ID_ACCEPT), give}},
                                     .icon = SpriteLoader::Instance()->others.giftBox});
    if (!dialog)
        return ShowAdPopup::NOTHING;
    App().obscuredStore->Together([&] {
        PendingGifts::Add({gift});
        LocalNotifications::SetImmediateNotificationRedeemed(true);
    });
    LocalNotifications::ImmediateNotifOpen() = false;
    return ShowAdPopup::UntilClosed(&dialog->GetObject());
}

} // namespace

void ReminderGift::JoinMap() {
    ShowAdPopup::Ask(MapStep::ReminderGift, Give);
}

} // namespace orbrush
