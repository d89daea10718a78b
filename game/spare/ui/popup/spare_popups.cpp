/*
 * Small helpers that open, close and alter pop-ups from outside, each a single call without state
 * of its own. Several look for a part on or below the object and choose by whether it is there.
 */
#include "game/spare/ui/popup/spare_popups.h"

#include "engine/draw/image.h"
#include "game/screens/language_screen.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/confirmation_popup.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/tween_size.h"
#include "game/ui/widgets/top_bar.h"
#include "game/vip/subscription_store.h"

namespace orbrush {

void SparePopups::SetBg(ZibDialogButton& button, const Picture& background) {
    if (background)
        button.GetObject().GetBelow<Image>(true)->overrideSprite = background;
}

// Compares the size along the tweened side with its starting value: with a start of 0, a width of
// 120 counts as visible, and so does one still closing.
bool SparePopups::IsVisible(const TweenSize& side) {
    const Vec2 size = side.GetObject().LocalRect().Size();
    return (side.toTween == TweenSize::Width ? size.x : size.y) != float(side.start);
}

// The qualified call runs TweenMe's version even if PlaneTweener overrides it, so whatever an
// override adds is left out.
void SparePopups::CloseWithoutDisable(PlaneTweener& panel) {
    panel.ToggleBg(false);
    panel.TweenMe::Close();
}

void SparePopups::ForcedInitialize(PlaneTweener& panel) {
    panel.TweenMe::Init();
}

void SparePopups::Close(const LanguagePopup& popUp) {
    if (const Ref<LanguageUIContent> content = popUp.GetObject().GetBelow<LanguageUIContent>())
        content->Close();
}

void SparePopups::Hide(TopBar& bar) {
    bar.GetObject().SetActive(false);
}

void SparePopups::Show(SubscriptionStore& store) {
    if (const Ref<PlaneTweener> tweener = store.GetObject().Get<PlaneTweener>())
        tweener->Show();
    else
        store.GetObject().SetActive(true);
}

// Closes the shared settings, if there are any at the time.
void SparePopups::HideAll() {
    if (const Ref<SharedPopup>& settings = PopupCanvas::Instance()->settingUI)
        settings->Close();
}

void SparePopups::ShowConfirmation() {
    ConfirmationPopup::Instance()->Init(rowIds::ID_INFO, rowIds::ID_EMAIL_LINK_INFO);
    ConfirmationPopup::Instance()->Show();
}

// The highlight is a copy, so the caller's own keeps its values for the two fields that are
// overwritten here.
void SparePopups::ShowInPopupLayer(TutorialOverlay::Highlight highlight) {
    highlight.large = true;
    highlight.fullScreenButton = false;
    TutorialOverlay::Instance()->Show(highlight);
}

} // namespace orbrush
