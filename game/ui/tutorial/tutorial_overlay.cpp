/*
 * Shows the player which control to press, with a panel over it, a copy of its button, a hand and
 * a text. Show() sets up the small or the large panel and remembers the panel, the copy and the
 * distance from the real button; OnStep() uses these to follow the button, and Hide() closes the
 * panel shown last. The overlay that started last is the one Instance() gives, and it is kept when
 * scenes change.
 */
#include "game/ui/tutorial/tutorial_overlay.h"

#include "engine/app/application.h"
#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "game/services/constants.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<TutorialOverlay> OVERLAY("TutorialOverlay");

struct Current {
    Ref<TutorialOverlay> overlay;
};

/// From the right below, or from the left where the picture would cut the hand off.
void PlaceHand(const Object& overlay, const Object& panel, const DuplicateButton& copy) {
    constexpr float BESIDE = 26, WIDTH = 100;
    const Ref<Object> hand = copy.GetObject().Find("Hand");
    // With the panel at x 300 and the overlay's right edge at 400, 300 + 26 + 100 is past the
    // edge, so the hand goes to x -26 and its scale of -1 mirrors it.
    const bool isCut = panel.LocalPosition().x + BESIDE + WIDTH > overlay.LocalRect().Max().x;
    const float side = isCut ? -1.0f : 1.0f;
    hand->SetAnchoredPosition({side * BESIDE, hand->AnchoredPosition().y});
    hand->SetLocalScale({side, 1, 1});
}

} // namespace

void TutorialOverlay::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, TutorialOverlay, duplicateBtn, duplicateBtnLarge, tutorialPanel,
                     tutorialPanelLarge, fullscreenBtn, fullscreenBtnLarge, plate, words);
    members.Operation("Hide", &TutorialOverlay::Hide);
    members.Operation("AdjustTutorialScreen", &TutorialOverlay::AdjustTutorialScreen);
}

Ref<TutorialOverlay> TutorialOverlay::Instance() {
    return App().Service<Current>().overlay;
}

void TutorialOverlay::OnStarted() {
    App().Service<Current>().overlay = this;
    GetObject().KeepAcrossScenes();
    App().scenes.Loaded.Add(this, &TutorialOverlay::OnSceneLoaded);
}

void TutorialOverlay::OnSceneLoaded(Scene&, bool) {
    // Loading another scene leaves the scale of the panels as it was.
    if (Constants::Levels::IsMap())
        AdjustTutorialScreen(true);
}

void TutorialOverlay::Show(const Highlight& highlight) {
    autoClick.Cancel(); // it was meant for what is shown no longer
    duplicateBtn->dupButton = nullptr;
    duplicateBtnLarge->dupButton = nullptr;
    // The panel stays in use for later large highlights that bring none of their own.
    if (highlight.large && highlight.tutorialLargeOverLay)
        tutorialPanelLarge = highlight.tutorialLargeOverLay;

    const Ref<Object> panel = highlight.large ? tutorialPanelLarge : tutorialPanel;
    lastActiveOverlay = panel;
    if (const Ref<Canvas> canvas = GetObject().Get<Canvas>())
        canvas->Fit(); // the camera may have jumped since the last picture
    panel->SetPosition(highlight.position);
    panel->SetActive(true);
    Tell(highlight.text);

    const Ref<DuplicateButton> copy = highlight.large ? duplicateBtnLarge : duplicateBtn;
    // Only after the panel has been placed, because its position decides the hand's side.
    PlaceHand(GetObject(), *panel, *copy);
    copy->dupButton = highlight.button;
    lastCopy = copy;
    // For a highlight at (210, 100) and a button at (200, 100) this keeps (10, 0). Without a
    // button the old distance stays, but OnStep() then returns before it is used.
    if (highlight.button)
        besideButton = highlight.position - highlight.button->GetObject().Position();
    // A reference, so that the new action is remembered for the next call, separately for each
    // size. The old one is removed first, or each Show() would leave one more action on the copy.
    int& action = highlight.large ? hideActionLarge : hideAction;
    copy->RemoveOnClick(action);
    // The panel is captured by value: the click closes the one shown here, even if the members
    // point to another by then.
    action = copy->AddOnClick([this, panel] { HidePanel(panel); });
    (highlight.large ? fullscreenBtnLarge : fullscreenBtn)->SetActive(highlight.fullScreenButton);
    // If the panel is closed before the time is up, HidePanel() cancels this click.
    if (highlight.autoFire)
        autoClick = Tween(this).After(AUTO_CLICK_FIRE_DURATION, [copy] { copy->FireClick(); });
}

/// The control moves when the window gets another shape.
void TutorialOverlay::OnStep() {
    // Show() sets lastCopy together with lastActiveOverlay, so the test of the panel covers both.
    if (!lastActiveOverlay || !lastActiveOverlay->IsActive() || !lastCopy->dupButton)
        return;
    lastActiveOverlay->SetPosition(lastCopy->dupButton->GetObject().Position() + besideButton);
    PlaceHand(GetObject(), *lastActiveOverlay, *lastCopy);
}

/// Wherever the control is, its text stands in the middle of the screen's width.
void TutorialOverlay::Tell(const std::string& text) {
    plate->SetActive(!text.empty());
    words->Set(text);
    // Only x follows the overlay; the height stays as it was and z becomes 0.
    plate->SetPosition({GetObject().Position().x, plate->Position().y, 0});
}

void TutorialOverlay::HidePanel(const Ref<Object>& panel) {
    autoClick.Cancel();
    // Null when Hide() is called before anything was shown.
    if (panel)
        panel->SetActive(false);
}

void TutorialOverlay::Hide() {
    HidePanel(lastActiveOverlay);
}

void TutorialOverlay::AdjustTutorialScreen(bool isRequired) {
    // Works by scale and leaves the active state to Show() and HidePanel(). At scale 0 a panel can
    // thus be active and still not be seen.
    tutorialPanel->SetLocalScale(isRequired ? 1 : 0);
    tutorialPanelLarge->SetLocalScale(isRequired ? 1 : 0);
}

} // namespace orbrush
