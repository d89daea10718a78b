#pragma once

#include "engine/motion/tween.h"
#include "engine/object/component.h"

namespace orbrush {

/// The sounds of a pop-up that comes and goes. One that is seen for no more than a blink makes none.
class PlayPlaneSound : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void PlayPlaneOpen();
    bool canPlayOpen = false, canPlayClose = false;
    TweenHandle opening;
};

} // namespace orbrush
