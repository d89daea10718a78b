/*
 * Samples the screen while the game plays and lays the samples out as one picture. Step cuts out a
 * part of the screen, shrinks it and appends it to moments; End arranges what has gathered there
 * and writes it as a PNG, so it belongs after the steps.
 */
#include "tools/driver/film.h"

#include "engine/app/application.h"
#include "engine/draw/image_file.h"
#include "engine/draw/resample.h"
#include "engine/draw/screen.h"

#include <algorithm>

namespace orbrush {

void Film::Step() {
    if (steps++ % every || moments.size() >= MOST_MOMENTS)
        return;
    const Pixels& screen = App().options.isInWindow ? App().screen->Shown() : App().screen->Draw();
    // part measures from the bottom but rows count from the top: y 0.25 and height 0.5 on 800 rows
    // start at row 200.
    const int left = int(part.x * float(screen.width)),
              top = std::max(0, int((1 - part.y - part.height) * float(screen.height)));
    const int width = std::clamp(int(part.width * float(screen.width)), 1, screen.width - left);
    const int height = std::clamp(int(part.height * float(screen.height)), 1, screen.height - top);
    // Resampling looks at one more pixel on each side.
    Pixels cut(width + 2, height + 2);
    for (int y = 0; y < height; ++y)
        std::copy_n(screen.Row(top + y) + left, width, cut.Row(y + 1) + 1);
    // Capped at 1, so small parts keep their size, while 800 by 600 becomes 400 by 300.
    const float scale = std::min(1.0f, float(LONGEST_SIDE) / float(std::max(width, height)));
    Pixels& moment = moments.emplace_back(int(float(width) * scale), int(float(height) * scale));
    Resample({cut.Row(1) + 1, cut.width, width, height}, moment, {0, 0, moment.width, moment.height});
}

bool Film::End() const {
    if (moments.empty())
        return false;
    const int width = moments[0].width + 4, height = moments[0].height + 4;
    // A moment 400 wide takes 404 with its gap, so 5 fit into 2400, and 12 moments need 3 rows.
    const int columns = std::clamp(WIDTH / width, 1, int(moments.size()));
    Pixels sheet(columns * width, (int(moments.size()) + columns - 1) / columns * height);
    for (size_t i = 0; i < moments.size(); ++i)
        for (int y = 0; y < moments[i].height; ++y)
            std::copy_n(moments[i].Row(y), moments[i].width,
                        sheet.Row(int(i) / columns * height + y) + int(i) % columns * width);
    return WritePng(file, sheet);
}

} // namespace orbrush
