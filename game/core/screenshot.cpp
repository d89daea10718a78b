/*
 * Draws the screen at the end of a frame, copies the wanted part into a bordered picture and hands
 * that to the listeners of ScreenCaptured.
 */
#include "game/core/screenshot.h"

#include "engine/draw/picture.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"

namespace orbrush {

void ZibScreenshot::CaptureScreen(int border) {
    CaptureScreenPixels({0, 0, App().ScreenSize().x, App().ScreenSize().y}, border);
}

void ZibScreenshot::CaptureScreenPixels(Rect screenRect, int border) {
    StartRoutine(CaptureRoutine(screenRect, border));
}

// The rectangle is taken by value because the routine goes on after its caller has returned.
Routine ZibScreenshot::CaptureRoutine(Rect screenRect, int border) {
    co_await EndOfFrame();
    const Pixels& screen = App().screen->Draw();
    const int width = int(screenRect.width), height = int(screenRect.height);
    // Rows count from the top, the rectangle from the bottom: at a screen height of 1000, y 100
    // and height 200 give top 700.
    const int left = int(screenRect.x), top = screen.height - int(screenRect.y) - height;
    Pixels picture(width + 2 * border, height + 2 * border);
    // Keeps the copy inside the screen; what lies beyond it stays empty in the picture.
    const PixelArea seen =
        PixelArea{left, top, left + width, top + height}.Within({0, 0, screen.width, screen.height});
    for (int y = seen.top; y < seen.bottom; ++y)
        std::copy(screen.Row(y) + seen.left, screen.Row(y) + seen.right,
                  picture.Row(y - top + border) + seen.left - left + border);
    ScreenCaptured(MakePicture(picture, App().pictures->Scale(), "screen"));
}

} // namespace orbrush
