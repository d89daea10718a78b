#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class Picture;

/// Takes what the player sees, once the frame is complete.
class ZibScreenshot : public ZibSingleton<ZibScreenshot> {
public:
    /// With so many empty pixels around it.
    void CaptureScreen(int border);
    /// A part of it, in pixels from the lower left.
    void CaptureScreenPixels(Rect screenRect, int border);
    Signal<const Picture&> ScreenCaptured;

private:
    Routine CaptureRoutine(Rect screenRect, int border);
};

} // namespace orbrush
