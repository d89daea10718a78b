#pragma once

#include "engine/object/notice.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

/// The coins in the piggy bank of the event, which roll to their new number.
class PiggyCoinCounter final : public ZibText {
public:
    static constexpr Notice<> OnCounterAnimFinish;
    /// Seconds for which it rolls.
    static float GetTime(int oldValue, int newValue);

    /// Tells by OnCounterAnimFinish when it is done.
    void PiggyCoinChanged();
    void ShowNow();

    void OnStarted() override { ShowNow(); }

private:
    int origValue = 0;
};

} // namespace orbrush
