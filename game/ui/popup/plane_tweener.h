#pragma once

#include "game/ui/popup/tween_me.h"

namespace orbrush {

class Image;

/// A pop-up's panel: comes and goes like any TweenMe, puts the frosted backdrop below itself, and switches
/// its object off when it has gone.
///
///     <PlaneTweener showEffect="Scale0to1" enableTweenType="out-back" reportToFrostOverlay="true"/>
class PlaneTweener : public TweenMe {
public:
    Ref<Image> themeBg;    // a backdrop of its own; unseen while the frosted one does its work
    Ref<Image> rotatingBg; // one more, that only decorates
    bool reportToFrostOverlay = false;

    void Init() override;
    void Show(Action onComplete = nullptr) override;
    void Close(Action onClose = nullptr) override;
    void CloseDisable() override { Close(); }
    void CloseDestroy();
    /// The panel stays switched on.
    void CloseWithoutDisable(Action onClose);
    /// Nor does the frosted backdrop hear of it.
    void CloseWithoutDisable();

    void ForcedInitialize() { TweenMe::Init(); }
    void SearchForRootCanvas();
    void ToggleBg(bool on);

    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void ReportClosed();
};

} // namespace orbrush
