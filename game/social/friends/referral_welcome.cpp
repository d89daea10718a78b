#include "game/social/friends/referral_welcome.h"

#include "game/backend/zibas.h"
#include "game/core/log.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/services/social/facebook_manager.h"
#include "game/social/friends/invitation.h"
#include "game/social/friends/link_friends_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ReferralWelcome> REFERRAL_WELCOME("ReferralWelcome");

ZibasLinkFriendsManager& Friends() {
    return *ZibasLinkFriendsManager::Instance();
}

bool IsNewPlayer() {
    return UnlockManager::MaxLevelUnlocked() <= 1;
}

bool IsFriend(const std::string& id) {
    return std::ranges::any_of(Friends().GetLocalLinkFriends(), [&](const LinkFriend& link) {
        return link.FriendId == id || link.UserId == id;
    });
}

} // namespace

void ReferralWelcome::Describe(Members& m) {
    Component::Describe(m);
    m.Add("gift", &ReferralWelcome::gift).Required();
    m.Operation("Connect", &ReferralWelcome::Connect);
}

/// The start of the game hides the home screen once more, which ends routines.
void ReferralWelcome::OnEnabled() {
    FacebookManager::OnLogin.Add(this, &ReferralWelcome::Check);
    FacebookManager::LoginSettled.Add(this, &ReferralWelcome::Look); // friends know each other by name
    Check();
    Look();
}

/// The player may have gone to copy it.
void ReferralWelcome::OnPause(bool paused) {
    if (!paused)
        Look();
}

void ReferralWelcome::Check() {
    gift->SetActive(IsNewPlayer() && Friends().IsAlreadyReferred() &&
                    !FacebookManager::Instance()->IsLoggedIn());
}

void ReferralWelcome::Look() {
    if (GetObject().IsActiveInTree())
        StartRoutine(LookSoon());
}

Routine ReferralWelcome::LookSoon() {
    constexpr double OPENING = 1.5; // seconds, until the home screen stands
    co_await RealSeconds(OPENING);
    co_await Until(Zibas::IsInitialized); // who invites himself isn't known before
    Accept();
    CheckReferalFriendUpdated();
}

void ReferralWelcome::Accept() {
    const auto invitation = Invitation::Find(App().input.Clipboard());
    if (!invitation || invitation->friendId == Zibas::FireAuthId() || IsFriend(invitation->friendId))
        return;
    if (IsNewPlayer()) {
        if (!Friends().GetReferalFriend() && Friends().IsValidReferralRequest(invitation->friendId))
            Friends().SaveReferalFriendWithId(invitation->friendId, invitation->name, invitation->face);
    } else if (!FacebookManager::Instance()->GetMyName().empty()) {
        Friends().CreateLinkFriend(invitation->friendId, invitation->name, invitation->face);
        ZibToast::Instance()->ShowAtOnce(TextStrings::GetFmt(rowIds::ID_FRIENDS_NOW, invitation->name));
    }
}

void ReferralWelcome::CheckReferalFriendUpdated() {
    const auto& from = Friends().GetReferalFriend();
    if (!from || !IsNewPlayer() || FacebookManager::Instance()->IsLoggedIn() || Friends().IsAlreadyReferred())
        return;
    Friends().SetReferralStatus(true);
    const Ref<ReferralWelcome> self = this;
    const auto check = [self] {
        if (self)
            self->Check();
    };
    const auto connect = [self, check] {
        check();
        if (self)
            self->Connect(); // which is when the gift comes
    };
    ZibDialog::Instance()->Show(
        {.text = TextStrings::GetFmt(rowIds::ID_INVITE_FRIEND_NEW_USER_INFO, from->FriendName),
         .title = TextStrings::Get(rowIds::ID_INVITE_FRIEND_GIFT_TITLE),
         .buttonsText = {{TextStrings::Get(rowIds::ID_CONNECT), connect}},
         .showClose = true,
         .icon = SpriteLoader::Instance()->others.giftBox,
         .otherwise = check});
    ZibLog::Dbg("referal popup shown");
}

void ReferralWelcome::Connect() {
    if (!BuyDialog::Instance()->ShowEnableInternet())
        FacebookManager::Instance()->LoginWithFriendsPermission();
}

} // namespace orbrush
