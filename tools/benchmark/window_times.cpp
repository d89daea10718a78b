#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/process.h"
#include "tools/benchmark/rows.h"

#include <chrono>
#include <cstdio>
#include <thread>

namespace orbrush {
namespace {

/// As the driver tells it: "home: 2.01 s, 120 pictures, the slowest took 3.1 ms of work, 4.0 ms by the
/// clock".
struct Lap {
    std::string name;
    double seconds = 0, work = 0, clock = 0;
};

bool Read(const std::string& line, Lap& lap) {
    const size_t colon = line.find(": ");
    lap.name = line.substr(0, colon);
    return colon != line.npos &&
           std::sscanf(line.c_str() + colon, ": %lf s, %*d pictures, the slowest took %lf ms of work, %lf ms",
                       &lap.seconds, &lap.work, &lap.clock) == 3;
}

} // namespace

void TimeWay() {
    const OwnSaves saves;
    const std::string way = OwnFolder().parent_path() / "tools/benchmark/way.play";
    const std::string driver = OwnFolder() / "orbrush-driver", prepare = saves.folder + "/prepare.play";
    std::ofstream(prepare) << "save MaxUnlockedLevel 15\n";
    LinesOf({driver, "--saves", saves.folder, prepare});

    double untilPicture = 0, untilPlay = 0, work = 0, clock = 0;
    std::string where;
    for (const std::string& line : LinesOf({driver, "--window", "--saves", saves.folder, way})) {
        Lap lap;
        if (!Read(line, lap))
            throw std::runtime_error("the driver says \"" + line + "\"");
        if (lap.name == "first picture") {
            untilPicture = untilPlay = lap.seconds * 1000;
        } else if (lap.name == "Play can be pressed") {
            untilPlay += lap.seconds * 1000;
        } else {
            std::fprintf(stderr, "%s\n", line.c_str());
            clock = std::max(clock, lap.clock);
            if (lap.work > work)
                where = lap.name;
            work = std::max(work, lap.work);
        }
    }
    Tell({"from the start to the first picture in its window", untilPicture, "ms", "under 500 ms"});
    Tell({"from the start until Play can be pressed", untilPlay, "ms", "under 1500 ms"});
    Tell({"the slowest picture on the way home, map, level, result, map, level", work, "ms", "under 16.7 ms",
          true, where});
    Tell({"the same by the clock", clock, "ms", "under 16.7 ms"});
}

/// The game itself, as a player starts it.
void TimeIdle() {
    constexpr std::chrono::seconds OPENING(8), WATCHED(10);
    const OwnSaves saves;
    setenv("XDG_DATA_HOME", saves.folder.c_str(), 1);
    setenv("XDG_CONFIG_HOME", saves.folder.c_str(), 1);
    const Process game({OwnFolder() / "orbrush"});
    std::this_thread::sleep_for(OPENING);
    const double before = game.Work();
    std::this_thread::sleep_for(WATCHED);
    Tell({"the home screen while nobody touches it, of one core",
          100 * (game.Work() - before) / WATCHED.count(), "%", "under 12 %"});
}

} // namespace orbrush
