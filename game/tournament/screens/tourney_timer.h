#pragma once

#include "game/core/updater.h"

namespace orbrush {

class ZibText;

/// How long the tournament takes.
class TourneyTimer final : public ZibUpdater {
public:
    Ref<ZibText> NormalTimerTimerText;

    void ZibUpdate() override;
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
