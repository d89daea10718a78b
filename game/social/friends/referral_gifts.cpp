#include "game/social/friends/referral_gifts.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/map/show_ad_popup.h"
#include "game/social/friends/link_friends_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

/// That it was paid, and the coins, reach the store in one step.
void Pay(const LinkFriend& link) {
    ZibasLinkFriendsManager& friends = *ZibasLinkFriendsManager::Instance();
    if (!friends.CanCollectReferalReward(link.UserId))
        return;
    App().obscuredStore->Together([&] {
        friends.AddToRewardedList(link.UserId);
        GiftManager::Instance()->GiveGift(
            GiftReward(GiftType::GEMS, link.FriendRewards->front().Coins, ReasonLabel::FriendReferal_Invite));
    });
}

ShowAdPopup::Wait Greet() {
    const ZibasLinkFriendsManager& friends = *ZibasLinkFriendsManager::Instance();
    const auto& links = friends.GetLocalLinkFriends();
    const auto due = std::ranges::find_if(links, [&](const LinkFriend& link) {
        return link.FriendId == Zibas::FireAuthId() && friends.CanRewardGift(link.UserId) &&
               friends.CanCollectReferalReward(link.UserId);
    });
    if (due == links.end())
        return ShowAdPopup::NOTHING;
    const Ref<ZibDialogUI> dialog = ZibDialog::Instance()->Show(
        {.text = TextStrings::GetFmt(rowIds::ID_FRIEND_HAS_COME, PlainName(due->UserName)),
         .title = TextStrings::Get(rowIds::ID_INVITE_FRIEND_GIFT_TITLE),
         .buttonsText = {{TextStrings::Get(rowIds::ID_COLLECT), [link = *due] { Pay(link); }}},
         .icon = SpriteLoader::Instance()->others.giftBox});
    return dialog ? ShowAdPopup::UntilClosed(&dialog->GetObject()) : ShowAdPopup::NOTHING;
}

} // namespace

void ReferralGifts::JoinMap() {
    ShowAdPopup::Ask(MapStep::FriendGift, Greet);
}

} // namespace orbrush
