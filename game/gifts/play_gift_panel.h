#pragma once

#include "game/core/updater.h"

namespace orbrush {

class PlaneTweener;
class Text;

/// Counts down to the gift for playing on, and goes when that is ready.
class ZibDialoguePopupNew : public ZibUpdater {
public:
    Ref<Text> timerText;
    bool showTimer = false;

    void OnCloseButtonClick();

    void OnCreated() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    Ref<PlaneTweener> tweener;
};

} // namespace orbrush
