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
    /// The sign before a number that the player can see now, for coins to fly to. None while a pop-up covers
    /// it.
    static Ref<Object> SignInSight(const Object& screen);

    bool isInHeader = false; // of the map or of a page, where coins can come to

    void OnCreated() override;
    void Refresh() override;
    static void Describe(Members& members);

private:
    int origValue = 0; // on display
    TweenHandle counting;
};

} // namespace orbrush
