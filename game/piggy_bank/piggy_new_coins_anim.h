#pragma once

#include "game/core/updater.h"

namespace orbrush {

class ZibText;

/// Tells for a moment which part of the coins that were spent has come into the piggy bank of the event.
class PiggyNewCoinsAnim final : public ZibUpdater {
public:
    Ref<ZibText> newCoins, timeLeftText, finalCoinsText;
    Ref<Object> timerBg;

    void Show();
    void Close();
    bool IsInProgress() const { return animInProgress; }

    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void OpenTowardsTheMiddle();

    bool animInProgress = false;
};

} // namespace orbrush
