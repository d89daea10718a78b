#include "game/spare/core/screenshot_file.h"

#include "engine/draw/screen.h"
#include "game/core/log.h"

namespace orbrush {

void ScreenshotFile::Capture(const std::string& fileName) {
    StartRoutine(FileRoutine(App().options.saves + "/" + fileName));
}

Routine ScreenshotFile::FileRoutine(std::string path) {
    co_await EndOfFrame();
    if (App().screen->SavePng(path))
        ScreenshotCompleted(path);
    else
        ZibLog::Error("The screenshot " + path + " can't be written");
}

} // namespace orbrush
