#pragma once

#include "game/ui/popup/tween_me.h"

namespace orbrush {

class Image;

/// What every pop-up comes and goes by: it slides, grows or fades like any TweenMe, puts the frosted backdrop
/// below itself, and switches its object off when it has gone. In templates <popup> brings one, with the
/// usual settings.
///
///     GetObject().Get<PlaneTweener>()->Show();
class PlaneTweener : public TweenMe {
public:
    Ref<Image> themeBg;    // a backdrop of its own; unseen while the frosted one does its work
    Ref<Image> rotatingBg; // a picture behind the panel that only decorates
    bool reportToFrostOverlay = false;

    void Init() override;
    void Show(Action onComplete = nullptr) override;
    void Close(Action onClose = nullptr) override;
    void CloseDisable() override { Close(); }
    void CloseDestroy();
    bool IsLeavingForGood() const { return state == State::LeavingForGood; }
    /// From the moment on in which it begins to come, until it begins to go.
    bool IsOpen() const { return state == State::Open && GetObject().IsActiveInTree(); }
    /// Not any more on a window that is closing: what goes with it would be thought open for good.
    static bool CanOpenOn(const Object& place);
    /// Closes the panel, but leaves its object switched on.
    void CloseWithoutDisable(Action onClose);

    void SearchForRootCanvas();
    void ToggleBg(bool on);

    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void ReportClosed();

    enum class State { Closed, Open, LeavingForGood };
    State state = State::Closed;
};

} // namespace orbrush
