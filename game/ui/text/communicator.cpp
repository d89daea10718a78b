#include "game/ui/text/communicator.h"

#include "game/core/extensions.h"
#include "game/core/library_setting.h"
#include "game/core/net/addresses.h"
#include "game/core/random.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <span>

namespace orbrush {
namespace {

using enum rowIds;

constexpr rowIds COME_BACK[] = {ID_NOTI_MSG_1, ID_NOTI_MSG_2, ID_NOTI_MSG_3, ID_NOTI_MSG_4, ID_NOTI_MSG_5,
                                ID_NOTI_MSG_6, ID_NOTI_MSG_7, ID_NOTI_MSG_8, ID_NOTI_MSG_9, ID_NOTI_MSG_10};
constexpr rowIds SHARE[] = {ID_SHARE_TEXT_1,  ID_SHARE_TEXT_2,  ID_SHARE_TEXT_3,  ID_SHARE_TEXT_4,
                            ID_SHARE_TEXT_5,  ID_SHARE_TEXT_6,  ID_SHARE_TEXT_7,  ID_SHARE_TEXT_8,
                            ID_SHARE_TEXT_9,  ID_SHARE_TEXT_10, ID_SHARE_TEXT_11, ID_SHARE_TEXT_12,
                            ID_SHARE_TEXT_13, ID_SHARE_TEXT_14, ID_SHARE_TEXT_15};
constexpr rowIds RATE[] = {ID_RATE_TEXT_3, ID_RATE_TEXT_6};
constexpr rowIds INVITE[] = {ID_INVITE_FRIENDS_TEXT_1, ID_INVITE_FRIENDS_TEXT_2, ID_INVITE_FRIENDS_TEXT_3,
                             ID_INVITE_FRIENDS_TEXT_4, ID_INVITE_FRIENDS_TEXT_5, ID_INVITE_FRIENDS_TEXT_6,
                             ID_INVITE_FRIENDS_TEXT_7, ID_PLAY_FRIENDS};

constexpr int SHARE_PICTURES = 7;
constexpr float TOAST_TIME = 3; // seconds

std::string TextOf(rowIds row) {
    return TextStrings::GetFmt(row, Communicator::GAME_NAME);
}

std::vector<std::string> TextsOf(std::span<const rowIds> rows) {
    std::vector<std::string> texts;
    for (const rowIds row : rows)
        texts.push_back(TextOf(row));
    return texts;
}

} // namespace

// --- Addresses

std::string Communicator::STORE_PAGE() {
    const Addresses& addresses = Addresses::Get();
    return ZibLibSetting::IsAmazon() ? addresses.storePageAmazon : addresses.storePage;
}

std::string Communicator::GAME_LINK() {
    return Addresses::Get().gameLink;
}

std::string Communicator::WEBSITE_URI() {
    return Addresses::Get().website;
}

std::string Communicator::GetMyPromoPicPath() {
    const std::string& server = Addresses::Get().dataServer;
    const int number = App().random.Range(0, SHARE_PICTURES) + 1;
    return server.empty() ? "" : server + "/orbrush/crosspromo/landscape/" + std::to_string(number) + ".png";
}

// --- Texts

std::string Communicator::GetSharingText() {
    return GetSharingTextWithoutLink() + " " + GAME_LINK();
}

std::string Communicator::GetSharingTextWithoutLink() {
    return TextOf(ZibRandom::pickRandom(SHARE));
}

std::string Communicator::RateMeDialog() {
    return TextOf(ZibRandom::pickRandom(RATE));
}

std::string Communicator::FbInviteDialog() {
    return TextOf(ZibRandom::pickRandom(INVITE));
}

std::vector<std::string> Communicator::GetMissYouNotificationText() {
    std::vector<std::string> texts = TextsOf(COME_BACK);
    ZibExtensions::Shuffle(texts);
    return texts;
}

void Communicator::EmailClient_Browser_NotAvailable() {
    ZibToast::Instance()->ShowZib(TextStrings::Get(ID_EMAIL_BROWSER_NOT_FOUND), TOAST_TIME);
}

void Communicator::PlayStore_Browser_NotAvailable() {
    ZibToast::Instance()->ShowZib(TextStrings::Get(ID_STORE_BROWSER_NOT_FOUND), TOAST_TIME);
}

} // namespace orbrush
