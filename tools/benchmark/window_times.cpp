#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/process.h"
#include "tools/benchmark/rows.h"

#include <algorithm>
#include <cstdio>

namespace orbrush {
namespace {

/// Small and large windows, and the months in which least and most moves.
struct Surroundings {
    const char *size, *day, *name;
    const char *wantedIdle, *wantedOpen; // of the screens, and of what opens over them
};
constexpr Surroundings USUAL{"720x1280", "2026-06-10T10:00:00Z", "720x1280 in June", "under 8 %",
                             "under 15 %"};
constexpr Surroundings HARDEST{"1080x1920", "2026-12-10T10:00:00Z", "1080x1920 in December", "under 12 %",
                               "under 20 %"};

/// As the driver tells it: "home: 2.01 s, 120 pictures, the slowest took 3.1 ms of work, 4.0 ms by the
/// clock; 7.3 % of a core; 290 MB".
struct Lap {
    std::string name;
    double seconds = 0, work = 0, clock = 0, share = 0, memory = 0;
};

Lap Read(const std::string& line) {
    Lap lap;
    const size_t colon = line.find(": ");
    lap.name = line.substr(0, colon);
    if (colon == line.npos ||
        std::sscanf(
            line.c_str() + colon,
            ": %lf s, %*d pictures, the slowest took %lf ms of work, %lf ms by the clock; %lf %% of a "
            "core; %lf MB",
            &lap.seconds, &lap.work, &lap.clock, &lap.share, &lap.memory) != 5)
        throw std::runtime_error("the driver says \"" + line + "\"");
    std::fprintf(stderr, "%s\n", line.c_str());
    return lap;
}

/// Plays a script of this folder in a window, as somebody who has come to level 17, where nothing is new.
std::vector<Lap> Play(const std::string& script, const Surroundings& surroundings) {
    const OwnSaves saves;
    const std::string driver = OwnFolder() / "orbrush-driver", prepare = saves.folder + "/prepare.play";
    std::ofstream(prepare) << "save MaxUnlockedLevel 17\n";
    LinesOf({driver, "--saves", saves.folder, "--clock", surroundings.day, prepare});
    std::vector<Lap> laps;
    for (const std::string& line :
         LinesOf({driver, "--window", "--size", surroundings.size, "--clock", surroundings.day, "--saves",
                  saves.folder, OwnFolder().parent_path() / "tools/benchmark" / script})) {
        laps.push_back(Read(line));
        if (laps.back().name == "opening") // what can't be compared
            laps.pop_back();
    }
    return laps;
}

} // namespace

void TimeWay() {
    double untilPicture = 0, untilPlay = 0;
    Lap slowest, busiest;
    for (const Lap& lap : Play("way.play", USUAL)) {
        if (lap.name == "first picture") {
            untilPicture = untilPlay = lap.seconds * 1000;
        } else if (lap.name == "Play can be pressed") {
            untilPlay += lap.seconds * 1000;
        } else {
            if (lap.clock > slowest.clock)
                slowest = lap;
            if (lap.work > busiest.work)
                busiest = lap;
        }
    }
    Tell({"from the start to the first picture in its window", untilPicture, "ms", "under 500 ms"});
    Tell({"from the start until Play can be pressed", untilPlay, "ms", "under 1500 ms"});
    Tell({"the slowest picture on the way home, map, level, result, map, level: by the clock", slowest.clock,
          "ms", "under 16.7 ms", false, slowest.name});
    Tell({"the same: work of the main thread", busiest.work, "ms", "under 16.7 ms", true, busiest.name});
}

void TimeIdle() {
    for (const Surroundings& each : {USUAL, HARDEST})
        for (const Lap& lap : Play("idle.play", each))
            Tell({lap.name + " while nobody touches it, of one core: " + each.name, lap.share, "%",
                  each.wantedIdle});
}

void TimePopUps() {
    for (const Surroundings& each : {USUAL, HARDEST}) {
        std::vector<Lap> laps = Play("pop_ups.play", each);
        std::ranges::copy(Play("fair.play", each), std::back_inserter(laps));
        const Lap& busiest = *std::ranges::max_element(laps, {}, &Lap::share);
        Tell({std::string("the busiest open pop-up, the same: ") + each.name, busiest.share, "%",
              each.wantedOpen, false, busiest.name});
    }
}

void TimeFiveLevels() {
    const std::vector<Lap> laps = Play("five_levels.play", HARDEST);
    Tell(
        {std::string("memory after five levels: ") + HARDEST.name, laps.back().memory, "MB", "under 350 MB"});
}

} // namespace orbrush
