#pragma once

#include "engine/motion/tween.h"
#include "game/ui/input/escape.h"

namespace orbrush {

/// Keeps the back key from everything below, from a moment after it was enabled.
class DisableZibEscapeDelayed : public Component, public IEscape {
public:
    void Escaped() override {}
    void OnEnabled() override;
    void OnDisabled() override;

private:
    TweenHandle blocking;
};

} // namespace orbrush
