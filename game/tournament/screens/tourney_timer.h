#pragma once

#include "game/core/updater.h"

namespace orbrush {

class ZibText;

/// How long the tournament takes. When it ends before the player's eyes, the page goes on to the prizes or
/// the next one.
class TourneyTimer final : public ZibUpdater {
public:
    Ref<ZibText> NormalTimerTimerText;

    void ZibUpdate() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void AskWhatFollows();

    double lastAsked = 0; // real time
};

} // namespace orbrush
