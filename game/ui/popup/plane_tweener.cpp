#include "game/ui/popup/plane_tweener.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/core/crashlytics.h"
#include "game/ui/popup/frost_overlay.h"

namespace orbrush {

static const ComponentName<PlaneTweener> PLANE_TWEENER("PlaneTweener");

void PlaneTweener::Describe(Members& members) {
    TweenMe::Describe(members);
    members.Add("themeBg", &PlaneTweener::themeBg);
    members.Add("rotatingBg", &PlaneTweener::rotatingBg);
    members.Add("reportToFrostOverlay", &PlaneTweener::reportToFrostOverlay);
    members.Operation("CloseDestroy", &PlaneTweener::CloseDestroy);
}

void PlaneTweener::Init() {
    if (reportToFrostOverlay)
        SearchForRootCanvas();
    TweenMe::Init();
}

/// All windows come this way, whoever opens them and whatever they are made of: crash reports name the last
/// one.
void PlaneTweener::Show(Action onComplete) {
    ZibFirebaseCrashlytics::LastWindow(GetObject().Path());
    state = State::Open;
    ToggleBg(true);
    if (reportToFrostOverlay)
        FrostOverlay::Instance()->ReportOpen(GetObject());
    TweenMe::Show([self = Ref<PlaneTweener>(this), onComplete = std::move(onComplete)] {
        if (self && onComplete)
            onComplete();
    });
}

void PlaneTweener::Close(Action onClose) {
    if (state == State::Open)
        state = State::Closed;
    ReportClosed();
    TweenMe::Close([self = Ref<PlaneTweener>(this), onClose = std::move(onClose)] {
        if (self) {
            self->ToggleBg(false);
            self->GetObject().SetActive(false);
        }
        if (onClose)
            onClose();
    });
}

void PlaneTweener::CloseDestroy() {
    state = State::LeavingForGood;
    Close([panel = Ref<Object>(&GetObject())] {
        if (panel)
            panel->Destroy();
    });
}

bool PlaneTweener::CanOpenOn(const Object& place) {
    const Ref<PlaneTweener> window = place.GetAbove<PlaneTweener>();
    return !window || window->IsOpen();
}

void PlaneTweener::CloseWithoutDisable(Action onClose) {
    state = State::Closed;
    ToggleBg(false);
    ReportClosed();
    TweenMe::Close(std::move(onClose));
}

void PlaneTweener::ReportClosed() {
    if (reportToFrostOverlay && FrostOverlay::HasInstance())
        FrostOverlay::Instance()->ReportClose(GetObject());
}

/// A panel that is destroyed while it is open must not leave the screen dimmed for good.
void PlaneTweener::OnDestroyed() {
    ReportClosed();
}

void PlaneTweener::SearchForRootCanvas() {
    if (themeBg)
        themeBg->color.a = 0;
}

void PlaneTweener::ToggleBg(bool on) {
    for (Ref<Image>& background : {std::ref(rotatingBg), std::ref(themeBg)})
        if (background)
            background->GetObject().SetActive(on);
}

} // namespace orbrush
