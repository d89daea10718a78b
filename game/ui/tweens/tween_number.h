#pragma once

#include "game/ui/text/zib_text.h"

namespace orbrush {

/// Counts audibly up to the number that it shows whenever it comes on screen. Switched off, the number stands
/// at once.
class TweenNumber final : public ZibText {
public:
    /// How many seconds it counts: longer for larger numbers, between 2 and 4.
    static float GetTweenTime(float value);

    void OnEnabled() override;

private:
    void Tick(float part, int count) const;
};

} // namespace orbrush
