#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/process.h"
#include "tools/benchmark/rows.h"

#include <cstdio>

namespace orbrush {
namespace {

/// As the driver tells it: "home: 2.01 s, 120 pictures, the slowest took 3.1 ms of work, 4.0 ms by the
/// clock; 7.3 % of a core".
struct Lap {
    std::string name;
    double seconds = 0, work = 0, clock = 0, share = 0;
};

Lap Read(const std::string& line) {
    Lap lap;
    const size_t colon = line.find(": ");
    lap.name = line.substr(0, colon);
    if (colon == line.npos ||
        std::sscanf(line.c_str() + colon,
                    ": %lf s, %*d pictures, the slowest took %lf ms of work, %lf ms by the clock; %lf",
                    &lap.seconds, &lap.work, &lap.clock, &lap.share) != 4)
        throw std::runtime_error("the driver says \"" + line + "\"");
    std::fprintf(stderr, "%s\n", line.c_str());
    return lap;
}

/// Plays a script of this folder in a window, as somebody who has come to level 17, where nothing is new.
std::vector<Lap> Play(const std::string& script) {
    const OwnSaves saves;
    const std::string driver = OwnFolder() / "orbrush-driver", prepare = saves.folder + "/prepare.play";
    std::ofstream(prepare) << "save MaxUnlockedLevel 17\n";
    LinesOf({driver, "--saves", saves.folder, prepare});
    std::vector<Lap> laps;
    for (const std::string& line : LinesOf({driver, "--window", "--saves", saves.folder,
                                            OwnFolder().parent_path() / "tools/benchmark" / script}))
        laps.push_back(Read(line));
    return laps;
}

} // namespace

void TimeWay() {
    double untilPicture = 0, untilPlay = 0;
    Lap slowest, busiest;
    for (const Lap& lap : Play("way.play")) {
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
    for (const Lap& lap : Play("idle.play"))
        if (lap.name != "opening")
            Tell({lap.name + " while nobody touches it, of one core", lap.share, "%", "under 8 %"});
}

void TimePopUps() {
    Lap busiest;
    for (const Lap& lap : Play("pop_ups.play"))
        if (lap.name != "opening" && lap.share > busiest.share)
            busiest = lap;
    Tell({"the busiest open pop-up, the same", busiest.share, "%", "under 15 %", false, busiest.name});
}

} // namespace orbrush
