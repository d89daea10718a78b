#pragma once

#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// Takes what the player sees, once the frame is complete, to a PNG file among the saves. See ZibScreenshot,
/// too.
class ScreenshotFile : public ZibSingleton<ScreenshotFile> {
public:
    void Capture(const std::string& fileName);
    Signal<const std::string&> ScreenshotCompleted; // its full path

private:
    Routine FileRoutine(std::string path);
};

} // namespace orbrush
