#pragma once

#include "engine/motion/tween.h"
#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

class CanvasGroup;

/// The one dark backdrop. It lies just below the newest open pop-up, over everything else, and keeps touches
/// from what it covers. Pop-ups report to it by themselves: see PlaneTweener.
class FrostOverlay : public ZibSingleton<FrostOverlay> {
public:
    float maxBGAlpha = 1;
    float maxFrostScale = 1.5f;
    Ref<Object> frostPanel;
    Color overlayColor{0, 0, 0, 210.0f / 255};
    float showTime = 0.4f, closeTime = 0.2f;
    bool showOnEnable = true;
    bool isTimeIndependent = true;

    /// Whether a pop-up is open over the screen.
    static bool HasPopUp();
    /// Whether that pop-up is open, and none above it.
    static bool IsNewest(const Ref<Object>& popUp);

    void ReportOpen(Object& popup);
    void ReportClose(Object& popup);
    void Show();
    void Close();
    /// Hides it and forgets all pop-ups: before a scene goes, and what is in it.
    void ResetFrostOverlay();
    /// Puts the backdrop right below a pop-up, wherever that is.
    void UpdateSiblingIndex(Object* popup);
    void CancelTween();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnScreenResized() override;

private:
    void Validate();
    void Animate(float toAlpha, float toScale, float seconds);

    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<Object>> popUps; // that are open, the oldest first
    TweenHandle tweenAlpha, tweenScale;
    bool isActive = false; // shown, or fading out
};

} // namespace orbrush
