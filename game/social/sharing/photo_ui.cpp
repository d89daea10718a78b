#include "game/social/sharing/photo_ui.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "game/core/screenshot.h"
#include "game/social/sharing/share_utility.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/communicator.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<PhotoUI> PHOTO_UI("PhotoUI");
constexpr Vec2 MARGIN{36, 96}; // of the photo's paper, which is broader below
} // namespace

void PhotoUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("myImageToShow", &PhotoUI::myImageToShow).Required();
    m.Add("frame", &PhotoUI::frame).Required();
    m.Add("myTweener", &PhotoUI::myTweener).Required();
    m.Add("screenshotItems", &PhotoUI::screenshotItems).Required();
    m.Operation("Close", &PhotoUI::Close);
}

void PhotoUI::Init() {
    App().scenes.Loaded.Add(this, &PhotoUI::OnSceneLoaded);
}

void PhotoUI::Show(bool canSharePhoto) {
    if (isCapturing)
        return;
    if (!canSharePhoto)
        return ShareNow();
    isCapturing = true;
    screenshotItems->SetActive(true);
    ZibScreenshot::Instance()->ScreenCaptured.Add(this, &PhotoUI::HandleScreenCaptured);
    ZibScreenshot::Instance()->CaptureScreen(0);
}

void PhotoUI::HandleScreenCaptured(const Picture& picture) {
    ZibScreenshot::Instance()->ScreenCaptured.Remove(this, &PhotoUI::HandleScreenCaptured);
    screenshotItems->SetActive(false);
    isCapturing = false;
    if (!picture)
        return;
    prevTex = picture;
    Fit(picture);
    const Ref<BaseManager> sounds = BaseManager::Instance();
    sounds->PlayOneShot(sounds->sfxUI.camera, 1);
    frame->SetLocalScale(initialScale);
    Tween(frame).Scale(1, scaleTweenTime).SetEase(Ease::InCirc).SetRealTime().OnComplete([this] {
        Tween(frame).After(PAUSE, [this] { ShareNow(); }).SetRealTime();
    });
    myTweener->Show();
}

void PhotoUI::Fit(const Picture& picture) {
    const Vec2 room = frame->GetParent()->LocalRect().Size() - MARGIN, size = picture->Size();
    frame->SetSize(size * std::min(room.x / size.x, room.y / size.y) + MARGIN);
    myImageToShow->sprite = picture;
}

void PhotoUI::ShareNow() {
    ZibSocialShareUtility::ShareMedia(Communicator::GetSharingText(), prevTex);
}

void PhotoUI::Close() {
    App().tweens.Cancel(*frame);
    myTweener->Close([this] {
        myImageToShow->sprite = {};
        prevTex = {};
    });
}

void PhotoUI::OnSceneLoaded(Scene&, bool isAdded) {
    if (!isAdded && myTweener->GetObject().IsActive())
        Close();
}

} // namespace orbrush
