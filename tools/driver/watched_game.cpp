/*
 * Plays the game in a window, one step and one picture at a time, and measures both. Step waits
 * until the picture is due, then notes its time by the clock and by this thread's work in
 * `pictures`. TakeTimes sums these up and begins a new lap, so each report covers only what came
 * after the last.
 */
#include "tools/driver/watched_game.h"

#include "engine/app/application.h"
#include "engine/app/memory.h"
#include "engine/base/text.h"
#include "engine/draw/screen.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <thread>
#include <unistd.h>
#include <utility>

namespace orbrush {
namespace {

using Milliseconds = std::chrono::duration<double, std::milli>;

/// What the processor has done for this thread, or for all; other programs don't count.
double WorkDone(clockid_t whose = CLOCK_THREAD_CPUTIME_ID) {
    timespec time{};
    clock_gettime(whose, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// This clock also runs while the machine sleeps, and counts from the same moment as the start time
// in /proc, so the two can be subtracted.
double SecondsSinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

/// When this program was started, before any of its own code ran.
double ProgramStart() {
    // The scan begins behind the program's name and skips to the start time, which is in clock
    // ticks: at 100 a second, 12345 means 123.45 s. If it can't be read, the present moment is
    // taken.
    const std::string facts = ReadFile("/proc/self/stat").value_or("");
    const size_t name = facts.rfind(')'); // it may hold anything
    long start = 0;
    if (name != facts.npos)
        std::sscanf(facts.c_str() + name,
                    ") %*c %*d %*d %*d %*d %*d %*u %*u %*u %*u %*u %*u %*u %*d %*d %*d %*d %*d %*d %ld",
                    &start);
    return start ? double(start) / double(sysconf(_SC_CLK_TCK)) : SecondsSinceBoot();
}

} // namespace

// `due` is now, so the first step doesn't wait.
WatchedGame::WatchedGame(PictureSize size)
    : window("Orbrush", size), due(std::chrono::steady_clock::now()), lapStart(ProgramStart()) {}

void WatchedGame::Step(Application& application) {
    window.Poll([](const SDL_Event&) {});
    std::this_thread::sleep_until(due);
    // Taken after the wait, so that sleeping doesn't count as time for the picture.
    const auto begin = std::chrono::steady_clock::now();
    const double workBefore = WorkDone();
    application.Step();
    if (!application.input.Touches().empty())
        lastTouch = application.clock.realTime;
    const bool isCalm = application.clock.realTime > lastTouch + Screen::CALM_AFTER;
    window.Show(application.screen->DrawInTime(isCalm), application.screen->Painted());
    const auto end = std::chrono::steady_clock::now();
    pictures.push_back({Milliseconds(end - begin).count(), WorkDone() - workBefore});
    // Spare work is done only when over half of the step is left. It comes after the measurement,
    // so it shows in the work of all threads but not in the picture's times.
    if (Milliseconds(end - begin).count() < Clock::STEP * 1e3 / 2)
        application.templates.UseSpareTime();
    // A late picture moves the schedule instead of making the next ones hurry. With a step of 20
    // ms, one due at 100 and done at 135 makes the next due at 135, not 120.
    due = std::max(end, due + std::chrono::microseconds(int(Clock::STEP * 1e6)));
}

std::string WatchedGame::TakeTimes() {
    const std::vector<Times> all = std::exchange(pictures, {});
    Times slowest{};
    // The two maxima are taken separately and may come from different pictures.
    for (const Times& each : all)
        slowest = {std::max(slowest.clock, each.clock), std::max(slowest.work, each.work)};
    const double now = SecondsSinceBoot(), seconds = now - std::exchange(lapStart, now);
    const double workNow = WorkDone(CLOCK_PROCESS_CPUTIME_ID),
                 work = workNow - std::exchange(lapWork, workNow);
    const double played = double(std::max<size_t>(all.size(), 1)) * Clock::STEP; // a busy machine took longer
    char text[200];
    // Milliseconds of work per second played, divided by 10, are percent: 500 ms in 2 s give 25 %.
    // Several threads together can exceed 100.
    std::snprintf(text, sizeof text,
                  "%.2f s, %zu pictures, the slowest took %.1f ms of work, %.1f ms by the clock; %.1f %% of "
                  "a core; %ld MB",
                  seconds, all.size(), slowest.work, slowest.clock, work / played / 10, MegabytesInUse());
    return text;
}

} // namespace orbrush
