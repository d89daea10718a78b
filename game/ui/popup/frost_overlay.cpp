#include "game/ui/popup/frost_overlay.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/ui/layout/offsets.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/motion/zib_tween.h"

namespace orbrush {

bool FrostOverlay::HasPopUp() {
    return HasInstance() && !Instance()->popUps.empty();
}

bool FrostOverlay::IsNewest(const Ref<Object>& popUp) {
    return popUp && HasPopUp() && Instance()->popUps.back() == popUp;
}

void FrostOverlay::OnCreated() {
    Validate();
    ZibSingleton<FrostOverlay>::OnCreated();
}

void FrostOverlay::Validate() {
    Object& self = GetObject();
    Stretch(self);
    self.GetOrAdd<Image>().color = overlayColor;
    canvasGroup = &self.GetOrAdd<CanvasGroup>();
    if (frostPanel)
        return;
    Object& frost = self.AddChild("frost");
    frostPanel = &frost;
    frost.SetActive(false);
    Stretch(frost);
    frost.SetLocalScale(maxFrostScale);
    Image& image = frost.Add<Image>();
    image.sprite = App().pictures->Find("ui/Frost_Overlay_v2");
    image.color = {0, 0, 0, 1};
}

void FrostOverlay::OnEnabled() {
    if (showOnEnable)
        Show();
}

/// The screen that it lies on may go while it fades out. It must not come back with that.
void FrostOverlay::OnDisabled() {
    CancelTween();
    if (isActive && popUps.empty() && ZibTween::HasInstance())
        ZibTween::Instance()->DelayFrame([self = Ref<FrostOverlay>(this)] {
            if (self && self->popUps.empty())
                self->ResetFrostOverlay();
        });
}

void FrostOverlay::ReportOpen(Object& popup) {
    std::erase(popUps, nullptr); // gone without a word
    if (std::find(popUps.begin(), popUps.end(), &popup) != popUps.end())
        return;
    popUps.push_back(&popup);
    UpdateSiblingIndex(&popup);
    if (popUps.size() == 1)
        Show();
}

void FrostOverlay::ReportClose(Object& popup) {
    if (popUps.empty())
        return;
    std::erase_if(popUps, [&](const Ref<Object>& known) { return !known || known == &popup; });
    if (popUps.empty())
        Close();
    else
        UpdateSiblingIndex(popUps.back().Get());
}

void FrostOverlay::UpdateSiblingIndex(Object* popup) {
    if (!popup)
        return ResetFrostOverlay();
    Object& self = GetObject();
    if (self.GetParent() != popup->GetParent())
        self.SetParent(popup->GetParent());
    self.ResetPlacement();
    OnScreenResized();
    self.SetSiblingIndex(popup->SiblingIndex());
    if (popup->SiblingIndex() < self.SiblingIndex()) // it came from below, and the pop-up has moved down
        self.SetSiblingIndex(popup->SiblingIndex());
}

/// Also over the margins of the screen, which pop-ups keep off.
void FrostOverlay::OnScreenResized() {
    Stretch(GetObject(), -ZibUILib::MinUIOffset(), -ZibUILib::MaxUIOffset());
}

void FrostOverlay::Show() {
    isActive = true;
    GetObject().SetActive(true);
    canvasGroup->alpha = 0;
    frostPanel->SetLocalScale(maxFrostScale);
    Animate(maxBGAlpha, 1, showTime);
}

/// From where it has got to: a pop-up that is closed while it opens must not darken the screen once more.
void FrostOverlay::Close() {
    Animate(0, maxFrostScale, closeTime);
    tweenScale.OnComplete([this] { ResetFrostOverlay(); });
}

void FrostOverlay::Animate(float toAlpha, float toScale, float seconds) {
    CancelTween();
    tweenAlpha =
        Tween(this)
            .Value(canvasGroup->alpha, toAlpha, seconds, [this](float alpha) { canvasGroup->alpha = alpha; })
            .SetRealTime(isTimeIndependent);
    tweenScale = Tween(frostPanel).Scale(toScale, seconds).SetRealTime(isTimeIndependent);
}

void FrostOverlay::CancelTween() {
    tweenAlpha.Cancel();
    tweenScale.Cancel();
}

void FrostOverlay::ResetFrostOverlay() {
    if (!isActive)
        return;
    isActive = false;
    popUps.clear();
    isTimeIndependent = true;
    Object& self = GetObject();
    self.SetActive(false);
    self.SetParent(nullptr);
    self.KeepAcrossScenes();
}

} // namespace orbrush
