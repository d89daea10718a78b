/*
 * Drives the small parts of a friend's row: a frame whose picture can be changed, a star that
 * shows either a number or a picture, and a button that starts a login. The star remembers its
 * first picture on start, so Reset relies on OnStarted having run.
 */
#include "game/spare/social/friend_rows.h"

#include "engine/draw/image.h"
#include "game/services/social/facebook_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<FriendFrame> FRIEND_FRAME("FriendFrame");
const ComponentName<LBStar> STAR("LBStar");
const ComponentName<FbFriend> FRIEND("FbFriend");
const ComponentName<FbLoginButton> LOGIN_BUTTON("FbLoginButton");
} // namespace

void FriendFrame::Describe(Members& m) {
    Component::Describe(m);
    m.Add("img", &FriendFrame::img);
}

void FriendFrame::SetImageSprite(const Picture& sprite) {
    // Looked up once, on first use, and kept.
    if (!img)
        img = GetObject().Get<Image>();
    img->sprite = sprite;
}

void LBStar::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LBStar, img, messageImg, myLevelText);
}

void LBStar::OnStarted() {
    defaultSprite = img->sprite;
}

void LBStar::Reset() {
    img->sprite = defaultSprite;
    myLevelText->Set("");
}

void LBStar::Set(const Picture& sprite, const std::string& value, bool setChildImage) {
    // An empty picture leaves the present one in place.
    if (sprite)
        (setChildImage ? messageImg : img)->sprite = sprite;
    myLevelText->Set(value);
    // The text and the picture exclude each other: "12" shows the text and hides messageImg, ""
    // does the reverse.
    myLevelText->GetObject().SetActive(!value.empty());
    messageImg->GetObject().SetActive(value.empty());
}

void FbLoginButton::OnClick() {
    ZibButtonInteractable::OnClick();
    FacebookManager::Instance()->LoginWithFriendsPermission();
}

} // namespace orbrush
