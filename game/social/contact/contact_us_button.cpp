#include "game/social/contact/contact_us_button.h"

#include "game/core/crypter.h"
#include "game/core/device/identifiers.h"
#include "game/core/net/addresses.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/reports/google_analytics.h"
#include "game/services/config/config_downloader.h"
#include "game/social/contact/my_device_data.h"
#include "game/social/sharing/share_utility.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"
#include "platform/device/language.h"

namespace orbrush {
namespace {

const ComponentName<ContactUsButton> CONTACT_US("ContactUsButton");

constexpr const char *FEEDBACK = "Orbrush Feedback ", *DELETION = "Orbrush Account Deletion ";
constexpr int LINES_FOR_THE_PLAYER = 25, HALF_A_LINE = 42;

} // namespace

void ContactUsButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("IsContactUs", &ContactUsButton::IsContactUs);
}

void ContactUsButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (IsContactUs)
        return SendMail(FEEDBACK);
    ZibDialog::Instance()->Show(
        {.text = TextStrings::Get(rowIds::ID_DELETE_DATA_SURE) + "\n" +
                 TextStrings::Get(rowIds::ID_DELETE_DATA_MAIL),
         .title = TextStrings::Get(rowIds::ID_DELETE_DATA),
         .buttonsText = {{TextStrings::Get(rowIds::ID_YES), [] { SendMail(DELETION); }},
                         TextStrings::Get(rowIds::ID_NO)},
         .isFirstRisky = true,
         .showClose = true});
}

/// Much of what players write about is mended in the makers' settings: these are fetched anew by the way.
void ContactUsButton::SendMail(const std::string& subject) {
    const Ref<ZibEventManager> timers = ZibEventManager::Instance();
    if (timers->IsReady(CONTACT_US_CLEAR_CACHE_EVENT, true)) {
        timers->ResetRegisterEvent(CONTACT_US_CLEAR_CACHE_EVENT, CONTACT_US_CLEAR_CACHE_TIME);
        ZibGoogleAnalytics::DeleteCache(true);
    }
    ZibSocialShareUtility::SendMail(subject, GetBodyNew(false), Addresses::Get().support);
}

void ContactUsButton::SendMailForTester() {
    ZibSocialShareUtility::SendMail(FEEDBACK, GetBodyNew(true), Addresses::Get().support);
}

std::string ContactUsButton::GetBodyNew(bool isTesterMail) {
    const std::string record = ZibJsonConvert::SerializeObjectIgnoreNull(MyDeviceData::Collect(), true);
    const std::string half(HALF_A_LINE, '-'), line = half + half;
    return std::string(LINES_FOR_THE_PLAYER, '\n') + line + half + GetHeader() + half + "\n" +
           (isTesterMail ? record : ZibCrypter::Encrypt(record)) + "\n" + line + "\n\n";
}

/// "[:Tester5] Linux : English"
std::string ContactUsButton::GetHeader() {
    const int64_t spent = LocalAnalytics::GetDollarsInAppPurchase();
    return "[" + std::string(ConfigDownloader::IsTester() ? ":Tester" : "") +
           (spent > 0 ? std::to_string(spent) : "") + "] " + ZibIdentifiers::Instance()->Platform() + " : " +
           DeviceLanguage();
}

} // namespace orbrush
