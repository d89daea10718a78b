#include "game/board/level_check.h"
#include "game/progress/level_files.h"
#include "tools/levels/likeness.h"
#include "tools/levels/logbook.h"
#include "tools/levels/parallel.h"
#include "tools/levels/production.h"

#include <cstdio>

namespace orbrush::levels {

bool CheckLevels(const Options& options) {
    LevelFiles files(options.resources);
    PointRules rules;
    std::vector<std::string> faults;
    files.ReadPointRules(rules, &faults);
    LevelConfigFileData table = files.ReadTable();
    faults.insert(faults.end(), table.faults.begin(), table.faults.end());
    Logbook logbook(options.sources + "/logbook.csv");
    const int count = options.To() - options.From() + 1;
    std::vector<MapData> maps(static_cast<size_t>(count));
    std::vector<std::vector<std::string>> found(maps.size());
    InParallel(count, options.threads, [&](int i) {
        const int level = options.From() + i;
        std::vector<std::string>& own = found[size_t(i)];
        auto row = table.Data.find(level);
        if (row == table.Data.end() || !files.ReadGrid(level, maps[size_t(i)], &own)) {
            own.push_back("level " + std::to_string(level) + " is missing");
            return;
        }
        for (const std::string& fault : CheckLevel(maps[size_t(i)], row->second))
            own.push_back(fault);
        if (FallsToFirstShot(maps[size_t(i)], level, rules))
            own.push_back("level " + std::to_string(level) + " falls to its first shot");
    });
    std::map<std::string, int> seen;
    int mirrored = 0;
    for (int i = 0; i < count; ++i) {
        faults.insert(faults.end(), found[size_t(i)].begin(), found[size_t(i)].end());
        auto [other, isNew] = seen.emplace(Fingerprint(maps[size_t(i)]), options.From() + i);
        if (!isNew)
            faults.push_back("levels " + std::to_string(other->second) + " and " +
                             std::to_string(options.From() + i) + " are alike");
        mirrored += IsMirrored(maps[size_t(i)]);
    }
    for (const std::string& fault : faults)
        std::printf("%s\n", fault.c_str());
    std::printf("%d levels, %d mistakes, %d mirrored left to right\n\n", count, int(faults.size()), mirrored);
    TellWinRates(logbook, options.From(), options.To());
    return faults.empty();
}

} // namespace orbrush::levels
