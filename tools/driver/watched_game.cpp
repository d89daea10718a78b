#include "tools/driver/watched_game.h"

#include "engine/app/application.h"
#include "engine/draw/screen.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <thread>

namespace orbrush {
namespace {

using Milliseconds = std::chrono::duration<double, std::milli>;

/// What the processor has done for this thread; other programs don't count.
double WorkDone() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

} // namespace

WatchedGame::WatchedGame(PictureSize size) : window("Orbrush", size), due(std::chrono::steady_clock::now()) {}

void WatchedGame::Step(Application& application) {
    window.Poll([](const SDL_Event&) {});
    std::this_thread::sleep_until(due);
    const auto begin = std::chrono::steady_clock::now();
    const double workBefore = WorkDone();
    application.Step();
    window.Show(application.screen->DrawInTime(), application.screen->Painted());
    const auto end = std::chrono::steady_clock::now();
    pictures.push_back({Milliseconds(end - begin).count(), WorkDone() - workBefore});
    due = std::max(end, due + std::chrono::microseconds(int(Clock::STEP * 1e6)));
}

std::string WatchedGame::TakeTimes() {
    const std::vector<Times> all = std::exchange(pictures, {});
    if (all.empty())
        return "no pictures";
    const auto worst = std::max_element(all.begin(), all.end(), [](Times a, Times b) { return a.work < b.work; });
    const auto longest =
        std::max_element(all.begin(), all.end(), [](Times a, Times b) { return a.clock < b.clock; });
    char text[200];
    std::snprintf(text, sizeof text, "%zu pictures, the slowest took %.1f ms of work (number %zu), %.1f ms by the clock",
                  all.size(), worst->work, size_t(worst - all.begin()), longest->clock);
    return text;
}

} // namespace orbrush
