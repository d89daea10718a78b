#include "game/level/boosters/vertical_boost_button.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/core/string_lib.h"
#include "game/economy/boost_manager.h"
#include "game/level/boosters/boost_button.h"
#include "game/level/gameplay_controller.h"
#include "game/ui/popup/tween_size.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<VerticalBoostButton> VERTICAL_BOOST_BUTTON("VerticalBoostButton");

void VerticalBoostButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, VerticalBoostButton, myTweener, closeButton, icon);
    ORBRUSH_MEMBERS(m, VerticalBoostButton, open, close, canvas, count, endless);
    m.Operation("Fold", &VerticalBoostButton::Fold);
}

// --- The panel

bool VerticalBoostButton::IsVisible() const {
    return myTweener && myTweener->GetObject().IsActive();
}

void VerticalBoostButton::LetShoot(bool canShoot) {
    if (!GameplayController::HasInstance())
        return;
    GameplayController& level = *GameplayController::Instance();
    canShoot ? level.UnlockTouch(TouchLock::BoosterPanel) : level.LockTouch(TouchLock::BoosterPanel);
}

void VerticalBoostButton::Check() {
    const bool isOpen = IsVisible();
    LetShoot(!isOpen);
    closeButton->SetActive(isOpen);
    icon->sprite = isOpen ? close : open;
    if (canvas)
        canvas->overrideSorting = isOpen;
}

void VerticalBoostButton::OnClick() {
    ZibButtonInteractable::OnClick();
    IsVisible() && !isFolding ? Fold() : Unfold();
}

void VerticalBoostButton::Unfold() {
    if (IsVisible() && !std::exchange(isFolding, false))
        return;
    myTweener->GetObject().SetActive(true);
    myTweener->ShowAnimated();
    Check();
}

void VerticalBoostButton::Fold() {
    if (!IsVisible() || std::exchange(isFolding, true))
        return;
    icon->sprite = open;
    myTweener->Hide(true, [self = Ref<VerticalBoostButton>(this)] {
        if (!self)
            return;
        self->isFolding = false;
        self->myTweener->GetObject().SetActive(false);
        self->Check();
    });
}

// --- What is in it

void VerticalBoostButton::OnStarted() {
    boosters = myTweener->GetObject().GetAllBelow<BoostButton>(true);
    for (const Ref<BoostButton>& booster : boosters)
        booster->AddOnClick([this, booster] {
            if (booster->IsUnlocked())
                Fold();
        });
    BoostManager::BoostChanged.Add(this, &VerticalBoostButton::ShowWhatIsInIt);
    ShowWhatIsInIt({});
}

void VerticalBoostButton::ShowWhatIsInIt(BoostType) {
    int owned = 0;
    bool hasAny = false, hasEndless = false;
    for (const Ref<BoostButton>& booster : boosters) {
        if (!booster->IsUnlocked())
            continue;
        hasAny = true;
        hasEndless |= booster->IsEndless();
        owned += BoostManager::Instance()->GetBoostCount(booster->myBoost);
    }
    if (count) {
        count->Set(ZibStringLib::getNumberString(owned, true));
        count->GetObject().GetParent()->SetActive(owned > 0 && !hasEndless);
    }
    if (endless)
        endless->SetActive(hasEndless);
    GetObject().SetActive(hasAny);
}

void VerticalBoostButton::OnCreated() {
    ZibButtonInteractable::OnCreated();
    myTweener->GetObject().SetActive(false);
}

void VerticalBoostButton::OnStep() {
    if (GameplayController::HasInstance() && GameplayController::Instance()->HasPlay())
        button->SetInteractable(IsVisible() || GameplayController::Instance()->Play().ShotsLeft() > 0);
}

void VerticalBoostButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    Check();
}

/// A level goes on without it, and it comes back shut.
void VerticalBoostButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    isFolding = false;
    if (myTweener)
        myTweener->GetObject().SetActive(false);
    LetShoot(true);
}

} // namespace orbrush
