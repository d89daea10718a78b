/*
 * Keeps map buttons on a paper card behind a single "+n" button. Hold takes the present set, lays
 * it out in a grid and makes a click on one of them fold the card. Open fades the card in or out
 * and swaps it with the fold button, whose mark OnStep keeps up to date.
 */
#include "game/map/room/fold_card.h"

#include "engine/app/application.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"
#include "engine/ui/button.h"
#include "game/map/map_ui.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<FoldCard> FOLD_CARD("FoldCard");

constexpr Vec2 BORDER{16, 28}; // of the paper around the cells
constexpr float HIGHEST = 216; // below the screen's upper edge: the slot stays in sight
constexpr float OPEN_TIME = 0.25f, CLOSE_TIME = 0.15f, SMALLEST = 0.6f;

} // namespace

void FoldCard::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, FoldCard, foldButton, paper, cells, group, back);
    members.Operation("Unfold", &FoldCard::Unfold);
    members.Operation("Fold", &FoldCard::Fold);
}

void FoldCard::OnStarted() {
    MapUI::OnScreenChange.Add(this, &FoldCard::OnScreenChange);
}

void FoldCard::Hold(const std::vector<Ref<Object>>& newButtons, Vec2 place, bool slide) {
    // A button that leaves the card must no longer fold it when tapped.
    for (const Ref<Object>& left : buttons)
        if (left && std::find(newButtons.begin(), newButtons.end(), left) == newButtons.end())
            if (const Ref<Button> button = left->Get<Button>())
                button->click.Remove(this, &FoldCard::Fold);
    buttons = newButtons;
    // Read before SetActive below: a fold button that only now appears is put in place without
    // sliding from an old one.
    const bool wasHidden = !foldButton->IsActive();
    foldButton->SetActive(!buttons.empty() && !isOpen);
    // Returning here also keeps zero rows from reaching the division below.
    if (buttons.empty())
        return Fold();
    MoveSeat(*foldButton, *foldButton->GetParent()->GetParent(), place, place, slide && !wasHidden);

    // As even rows as possible, the last one in the middle.
    const size_t rows = (buttons.size() + COLUMNS - 1) / COLUMNS;
    // Rounded up as well: if COLUMNS were 4, five buttons would give two rows and three columns,
    // filled with three and two.
    const size_t columns = (buttons.size() + rows - 1) / rows;
    paper->SetSize(CELL * Vec2{float(columns), float(rows)} + BORDER * 2);
    for (size_t i = 0; i < buttons.size(); ++i) {
        const size_t row = i / columns, inRow = std::min(columns, buttons.size() - row * columns);
        // Counted from the middle, with y upwards: in that example the first row has x -1, 0, 1
        // and y 0.5, the second x -0.5, 0.5 and y -0.5.
        const Vec2 cell{float(i % columns) - float(inRow - 1) / 2, float(rows - 1) / 2 - float(row)};
        MoveSeat(*buttons[i], *cells, CELL * cell, CELL * cell, slide && isOpen);
        if (const Ref<Button> button = buttons[i]->Get<Button>())
            button->click.Add(this, &FoldCard::Fold);
    }
    ShowCount();
}

void FoldCard::ShowCount() {
    const Ref<MapButtonState> own = foldButton->Get<MapButtonState>();
    own->ShowLabel("+" + std::to_string(buttons.size()));
    const Object& pictures = own->picture->GetObject();
    for (size_t i = 0; i < pictures.ChildCount(); ++i) {
        const Ref<MapButtonState> state = i < buttons.size() ? buttons[i]->Get<MapButtonState>() : nullptr;
        // With more children than buttons, or a button without a picture, the child is emptied and
        // hidden.
        pictures.Child(i).Get<Image>()->sprite = state && state->picture ? state->picture->sprite : Picture();
        pictures.Child(i).SetActive(state && state->picture);
    }
}

bool FoldCard::HasSomethingToTake() const {
    return std::any_of(buttons.begin(), buttons.end(), [](const Ref<Object>& button) {
        const Ref<MapButtonState> state = button ? button->Get<MapButtonState>() : nullptr;
        return state && button->IsActive() && state->HasSomethingToTake();
    });
}

void FoldCard::OnStep() {
    if (foldButton->IsActive())
        foldButton->Get<MapButtonState>()->mark->SetActive(HasSomethingToTake());
}

/// Beside "+n", as far as there is room.
void FoldCard::PlacePaper() {
    const Vec2 place = GetObject().ToLocal(foldButton->GetParent()->Position().XY());
    const Rect screen = GetObject().LocalRect();
    // The paper's middle may be no higher than this: with the upper edge at 640 and a paper 300
    // high, 640 - 216 - 150 = 274.
    const float highest = screen.y + screen.height - HIGHEST - paper->LocalRect().height / 2;
    paper->SetAnchoredPosition({paper->AnchoredPosition().x, std::min(place.y, highest)});
    back->SetAnchoredPosition(place);
}

void FoldCard::Open(bool on) {
    if (isOpen == on)
        return;
    isOpen = on;
    if (on)
        PlacePaper();
    foldButton->SetActive(!on && !buttons.empty());
    back->SetActive(on);
    // Set at once and not after the fade, so a closing card takes no more taps.
    group->interactable = group->blocksTouches = on;
    fading.Cancel();
    // Starts from the present alpha, so turning round halfway doesn't make the card jump; the
    // scale follows it, 0.8 at alpha 0.5.
    fading = Tween(this)
                 .Value(group->alpha, on ? 1 : 0, on ? OPEN_TIME : CLOSE_TIME,
                        [this](float share) {
                            group->alpha = share;
                            paper->SetLocalScale(Lerp(SMALLEST, 1, share));
                        })
                 .SetEase(on ? Ease::OutCubic : Ease::Linear)
                 .SetRealTime();
}

} // namespace orbrush
