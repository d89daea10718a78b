#include "game/social/network/my_photo_button.h"

#include "game/backend/zibas.h"
#include "game/core/string_lib.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/unlock_manager.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<MyPhotoButton> MY_PHOTO_BUTTON("MyPhotoButton");
} // namespace

void MyPhotoButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, MyPhotoButton, maxLevelText, invitation);
}

void MyPhotoButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    FacebookManager::OnLogin.Add(this, &MyPhotoButton::Check);
    SPFacebook::OnLogOut.Add(this, &MyPhotoButton::Check);
    Zibas::OnDataLoaded.Add(this, &MyPhotoButton::Check); // with levels of another device
    Check();
}

void MyPhotoButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    FacebookManager::OnLogin.Remove(this, &MyPhotoButton::Check);
    SPFacebook::OnLogOut.Remove(this, &MyPhotoButton::Check);
    Zibas::OnDataLoaded.Remove(this, &MyPhotoButton::Check);
}

void MyPhotoButton::Check() {
    maxLevelText->Set(ZibStringLib::getNumberString(UnlockManager::MaxLevelUnlocked(), true));
    const bool isDone = FacebookManager::Instance()->HasGrantedFriendsPermissions();
    invitation->SetActive(!isDone);
    button->SetEnabled(!isDone);
}

void MyPhotoButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (!BuyDialog::Instance()->ShowEnableInternet())
        FacebookManager::Instance()->LoginWithFriendsPermission();
}

} // namespace orbrush
