#pragma once

#include "engine/motion/tween.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

/// Shows the player's gems, and counts when they change.
class GemCounter : public ZibText {
public:
    /// Seconds.
    static float GetTime(int oldVal, int newVal);
    void RefreshCounter();

    void OnCreated() override;

private:
    int origValue = 0; // on display
    TweenHandle counting;
};

} // namespace orbrush
