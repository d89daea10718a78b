#include "game/social/friends/fb_app_request_manager.h"

#include "game/core/extensions.h"
#include "game/core/store/preferences.h"
#include "game/core/time/mended_dates.h"
#include "game/economy/app_config.h"
#include "game/economy/unlock_manager.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "game/text/row_ids.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

void FbAppRequestManager::Init() {
    FacebookManager::LoginSettled.Add(this, &FbAppRequestManager::BeginAnew);
}

bool FbAppRequestManager::LastInvitedHoursGap(double hours) const {
    const DateTime last = ZibObscuredPrefs::GetDate(FbLastInvitedKey);
    return IsLongAgo(last, App().DeviceTime().ToLocal(), TimeSpan::FromHours(hours));
}

std::vector<std::string> FbAppRequestManager::ToFbArray(bool includeFriends) {
    if (!AppConfig::TEST() && UnlockManager::MaxLevelUnlocked() < FIRST_LEVEL)
        return {};
    const SPFacebook& network = *SPFacebook::Instance();
    std::vector<std::string> to = includeFriends ? network.friendsIds() : std::vector<std::string>(),
                             others = network.InvitableFriendsIds();
    if (!std::exchange(initialInvite, false))
        ZibExtensions::Shuffle(others);
    to.insert(to.end(), others.begin(), others.end());
    to.resize(std::min(to.size(), MAX_FRIENDS));
    return to;
}

void FbAppRequestManager::InviteAll(Done invitedCb) {
    const std::vector<std::string> to = ToFbArray(false);
    const SocialNetwork::Invitation invitation{.title = TextStrings::Get(rowIds::ID_FB_INVITE_DIALOG),
                                               .message = TextStrings::Get(rowIds::ID_FB_INVITE_DIALOG_DESC),
                                               .to = to};
    App().Service<SocialNetwork>().Invite(invitation, [=](const SocialResult& result) {
        const bool isSuccess =
            result.Succeeded() && !result.reply.empty() && !to.empty() && result.chosen.size() == to.size();
        if (isSuccess)
            ZibObscuredPrefs::SetDate(FbLastInvitedKey, App().DeviceTime().ToLocal());
        if (invitedCb)
            invitedCb(isSuccess);
    });
}

void FbAppRequestManager::ShareMe(Done callback) {
    const SocialNetwork::Post post{.address = Communicator::WEBSITE_URI(),
                                   .title = Communicator::GetSharingTextWithoutLink(),
                                   .description =
                                       TextStrings::GetFmt(rowIds::ID_LOVE_GAME, Communicator::GAME_NAME),
                                   .picture = Communicator::GetMyPromoPicPath()};
    App().Service<SocialNetwork>().Share(post, [=](const SocialResult& result) {
        if (callback)
            callback(result.Succeeded());
    });
}

} // namespace orbrush
