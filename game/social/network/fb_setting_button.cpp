#include "game/social/network/fb_setting_button.h"

#include "game/economy/buy_dialog.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<FbSettingButton> SETTING_BUTTON("FbSettingButton");
} // namespace

void FbSettingButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, FbSettingButton, connectText, frame);
}

void FbSettingButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    FacebookManager::OnLogin.Add(this, &FbSettingButton::Check);
    SPFacebook::OnLogOut.Add(this, &FbSettingButton::Check);
    TextStrings::LanguageChanged.Add(this, &FbSettingButton::Check);
    Check();
}

void FbSettingButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    FacebookManager::OnLogin.Remove(this, &FbSettingButton::Check);
    SPFacebook::OnLogOut.Remove(this, &FbSettingButton::Check);
    TextStrings::LanguageChanged.Remove(this, &FbSettingButton::Check);
}

void FbSettingButton::Check() {
    const bool isLoggedIn = FacebookManager::Instance()->IsLoggedIn();
    frame->SetActive(isLoggedIn);
    connectText->Set(TextStrings::Get(isLoggedIn ? rowIds::ID_DISCONNECT : rowIds::ID_CONNECT));
}

void FbSettingButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (FacebookManager::Instance()->IsLoggedIn())
        ShowDisconnectDialog();
    else if (!BuyDialog::Instance()->ShowEnableInternet())
        FacebookManager::Instance()->Login();
}

/// The player's account has other logins, and stays.
void FbSettingButton::ShowDisconnectDialog() {
    const auto leave = [] { SPFacebook::Instance()->Logout(); };
    ZibDialog::Instance()->Show(
        {.text = TextStrings::Get(rowIds::ID_FB_LOGOUT_WARNING),
         .title = TextStrings::Get(rowIds::ID_LOGOUT),
         .buttonsText = {{TextStrings::Get(rowIds::ID_YES), leave}, TextStrings::Get(rowIds::ID_NO)},
         .showClose = true});
}

} // namespace orbrush
