#include "game/social/friends/add_fb_friend_button.h"

#include "game/economy/buy_dialog.h"
#include "game/map/room/map_room.h"
#include "game/services/reports/analytics.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "game/social/friends/invitation.h"
#include "game/social/sharing/share_utility.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "platform/accounts/accounts.h"

namespace orbrush {
namespace {
const ComponentName<AddFbFriendButton> ADD_FRIEND_BUTTON("AddFbFriendButton");
} // namespace

void AddFbFriendButton::JoinMap() {
    MapRoom::Join({.button = TEMPLATE, .group = MapGroup::Last});
}

/// An account without a login ends when the player signs in elsewhere: who was invited by it would have
/// nobody to become a friend of.
bool AddFbFriendButton::NeedButton() {
    const auto& account = App().Service<Accounts>().CurrentUser();
    return FacebookManager::Instance()->IsLoggedIn() && account && account->HasLogin();
}

void AddFbFriendButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    FacebookManager::OnLogin.Add(this, &AddFbFriendButton::Check);
    SPFacebook::OnLogOut.Add(this, &AddFbFriendButton::Check);
    App().Service<Accounts>().StateChanged.Add(this, &AddFbFriendButton::Check);
    Check();
}

void AddFbFriendButton::Check() {
    GetObject().SetActive(NeedButton());
}

void AddFbFriendButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("AddFriend", "MapButton");
    if (BuyDialog::Instance()->ShowEnableInternet())
        return;
    ZibSocialShareUtility::ShareMedia(Communicator::GetSharingTextWithoutLink() + " " + Invitation::Link());
    ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_INVITE_FRIEND_REFERAL_INFO));
}

} // namespace orbrush
