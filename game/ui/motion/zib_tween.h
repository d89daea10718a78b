#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

/// Short waits of the user interface. They end when their call has come, whatever happens to who asked: look
/// whether the thing still exists.
///
///     ZibTween::Instance()->DelayFrame([panel] { if (panel) panel->Close(); });
class ZibTween : public ZibSingleton<ZibTween> {
public:
    /// Calls in the next frame.
    void DelayFrame(std::function<void()> onComplete);
    /// Calls when this frame is complete.
    void DelayEndFrame(std::function<void()> onComplete);
};

} // namespace orbrush
