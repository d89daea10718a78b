#include "game/social/sharing/share_screenshot_button.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "game/core/random.h"
#include "game/core/screenshot.h"
#include "game/level/ending/level_victory.h"
#include "game/level/ending/win_menu.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/social/sharing/photo_ui.h"
#include "game/social/social_reports.h"

namespace orbrush {
namespace {
const ComponentName<ShareScreenshotButton> SHARE_BUTTON("ShareScreenshotButton");
const ComponentName<ScreenshotBanner> BANNER("ScreenshotBanner");
} // namespace

void ShareScreenshotButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("shareTextOnly", &ShareScreenshotButton::shareTextOnly);
}

void ShareScreenshotButton::JoinLevels() {
    LevelNews::WinShown.Add(&ShareScreenshotButton::OfferFor);
}

void ShareScreenshotButton::OfferFor(const WonLevel&) {
    const WinMenu& menu = *GameplayController::Instance()->victory->winMenu;
    const Ref<Object> button = App().templates.Make("social/ShareButton", menu.offerPlace->GetParent());
    button->Get<ShareScreenshotButton>()->notInPhoto = {button, menu.ContinueButton, menu.offerPlace,
                                                        menu.corners};
}

void ShareScreenshotButton::OnClick() {
    ZibButtonInteractable::OnClick();
    SendShareHit(App().world.ActiveScene().name, GetObject().name);
    if (!shareTextOnly) {
        ZibScreenshot::Instance()->ScreenCaptured.Add(this, &ShareScreenshotButton::ComeBack);
        ShowAround(false);
    }
    PhotoUI::Instance()->Show(!shareTextOnly);
}

void ShareScreenshotButton::ComeBack(const Picture&) {
    ZibScreenshot::Instance()->ScreenCaptured.Remove(this, &ShareScreenshotButton::ComeBack);
    ShowAround(true);
}

/// Switched off they would begin anew, with a closed offer among them.
void ShareScreenshotButton::ShowAround(bool on) {
    for (const Ref<Object>& each : notInPhoto)
        if (each)
            each->GetOrAdd<CanvasGroup>().alpha = on ? 1 : 0;
}

void ScreenshotBanner::Describe(Members& m) {
    Component::Describe(m);
    m.Add("badges", &ScreenshotBanner::badges);
}

void ScreenshotBanner::OnEnabled() {
    GetObject().Get<Image>()->sprite = ZibRandom::pickRandom(badges);
}

} // namespace orbrush
