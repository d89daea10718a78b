#include "game/tools/displays.h"

#include "engine/app/application.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"

#include <cstdio>
#include <malloc.h>

namespace orbrush {
namespace {

const ComponentName<FPSDisplay> FPS_DISPLAY("FPSDisplay");
const ComponentName<RamDisplay> RAM_DISPLAY("RamDisplay");
const ComponentName<ResolutionDisplay> RESOLUTION_DISPLAY("ResolutionDisplay");

void Write(const Component& display, const std::string& text) {
    display.GetObject().Get<Text>()->SetText(text);
}

} // namespace

Color FPSDisplay::ColourOf(float rate) {
    return rate < 10   ? Color{1, 0, 0, 1}
           : rate < 30 ? Color{1, 0.92156863f, 0.015686275f, 1}
                       : Color{0, 1, 0, 1};
}

void FPSDisplay::OnStep() {
    const auto now = std::chrono::steady_clock::now();
    const double passed = std::chrono::duration<double>(now - begin).count();
    if (passed < updateInterval)
        return;
    const float rate = float(frames / passed);
    char text[32];
    std::snprintf(text, sizeof text, "%.2f FPS", double(rate));
    Write(*this, text);
    GetObject().Get<Text>()->color = ColourOf(rate);
    begin = now;
    frames = 0;
}

void RamDisplay::OnStep() {
    if (App().clock.realTime < nextUpdate)
        return;
    nextUpdate = App().clock.realTime + FPSDisplay::updateInterval;
    const struct mallinfo2 memory = mallinfo2();
    const auto megabytes = [](size_t bytes) { return std::to_string(int64_t(bytes) / BYTES_MB); };
    Write(*this,
          megabytes(memory.uordblks + memory.hblkhd) + "/" + megabytes(memory.arena + memory.hblkhd) + " mb");
}

void ResolutionDisplay::OnStep() {
    const Vec2 size = App().ScreenSize();
    Write(*this, std::to_string(int(size.x)) + "x" + std::to_string(int(size.y)));
}

} // namespace orbrush
