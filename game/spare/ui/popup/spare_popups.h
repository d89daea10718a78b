#pragma once

#include "engine/draw/picture.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {

class LanguagePopup;
class PlaneTweener;
class SubscriptionStore;
class TopBar;
class TweenSize;
class ZibDialogButton;

/// More of the pop-ups and of what they are made of.
struct SparePopups {
    /// Gives a dialog's button another face; an empty picture changes nothing.
    static void SetBg(ZibDialogButton& button, const Picture& background);
    static bool IsVisible(const TweenSize& side);
    /// Closes the panel, leaves its object switched on, and tells the frosted backdrop nothing.
    static void CloseWithoutDisable(PlaneTweener& panel);
    static void ForcedInitialize(PlaneTweener& panel);
    static void Close(const LanguagePopup& popUp);
    static void Hide(TopBar& bar);
    /// As a pop-up, where it is one.
    static void Show(SubscriptionStore& store);

    /// Of those that every scene shares.
    static void HideAll();
    /// Tells that the e-mail address belongs to another account.
    static void ShowConfirmation();
    /// Shows a highlight on the large panel, which lies over pop-ups.
    static void ShowInPopupLayer(TutorialOverlay::Highlight highlight);
};

} // namespace orbrush
