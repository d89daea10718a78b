#include "tools/levels/production.h"

#include "game/progress/level_files.h"
#include "tools/levels/likeness.h"
#include "tools/levels/logbook.h"
#include "tools/levels/parallel.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <mutex>
#include <set>
#include <stdexcept>

namespace orbrush::levels {
namespace {

constexpr int TABLE_ROWS = 10000;
/// Goes up with the levels: players may have kept an older table that was downloaded.
constexpr int TABLE_VERSION = 2;

void WriteFile(const std::string& path, const std::string& text) {
    std::ofstream file(path, std::ios::binary);
    file << text;
    if (!file.flush())
        throw std::runtime_error(path + ": can't be written");
}

void WriteTable(const LevelFiles& files, const Logbook& logbook) {
    std::string text = "version," + std::to_string(TABLE_VERSION) +
                       "\nLevel,Star1,Star2,Star3,AvgBalls,Category,Slack,Birds,Balls,Range\n";
    auto add = [&text](std::initializer_list<int> fields) {
        const char* separator = "";
        for (int field : fields) {
            text += separator + std::to_string(field);
            separator = ",";
        }
        text += "\n";
    };
    for (auto& [level, entry] : logbook.Entries()) {
        const LevelConfigData& row = entry.row;
        add({level, row.StarOneScore, row.StarTwoScore, row.StarThreeScore, row.AverageBalls,
             int(entry.effort), row.Balls - row.AverageBalls, row.SquirrelBirds, row.Balls, 0});
    }
    // The rows above play levels 1001 to 4000 again; whole thousands keep the bosses in their places.
    for (int level = LEVELS + 1; level <= TABLE_ROWS; ++level)
        add({level, level - (level <= 7000 ? 3000 : 6000), 0, 0, 0, 0, 0, 0, 0, 0});
    WriteFile(files.TablePath(), text);
}

} // namespace

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw std::runtime_error(path + ": can't be read");
    return {std::istreambuf_iterator<char>(file), {}};
}

HandDrawn ReadHandDrawn(const std::string& sources) {
    HandDrawn drawn;
    for (const auto& file : std::filesystem::directory_iterator(sources + "/by_hand")) {
        std::string name = file.path().stem();
        int level = std::stoi(name);
        drawn.ideas[level] = name.substr(name.find(' ') + 1);
        drawn.grids[level] = ReadFile(file.path());
    }
    return drawn;
}

void MakeLevels(const Options& options, bool isAgain) {
    LevelFiles files(options.resources);
    PointRules rules;
    if (!files.ReadPointRules(rules))
        throw std::runtime_error(files.PointRulesPath() + ": can't be read");
    HandDrawn drawn = ReadHandDrawn(options.sources);
    std::vector<LevelPlan> plans = PlanJourney(uint64_t(options.seed), drawn.ideas);
    Workshop workshop(rules, uint64_t(options.seed));
    Logbook logbook(options.sources + "/logbook.csv");
    logbook.Write();
    std::map<int, int> variants; // of the levels to make
    for (int level = options.From(); level <= options.To(); level += options.step)
        if (auto made = logbook.Entries().find(level); made == logbook.Entries().end())
            variants[level] = 0;
        else if (isAgain)
            variants[level] = made->second.variant + 1;

    std::mutex writing;
    int made = 0;
    for (std::set<std::string> seen; !variants.empty();) {
        std::vector<std::pair<int, int>> work(variants.begin(), variants.end());
        InParallel(int(work.size()), options.threads, [&](int i) {
            auto [level, variant] = work[size_t(i)];
            const LevelPlan& plan = plans[size_t(level) - 1];
            auto hand = drawn.grids.find(level);
            bool isDrawn = hand != drawn.grids.end();
            MadeLevel done = isDrawn ? workshop.Measure(plan, hand->second) : workshop.Make(plan, variant);
            LogEntry entry{variant,         isDrawn || !done.idea ? drawn.ideas[level] : done.idea->name,
                           plan.mood,       plan.effort,
                           int(plan.stage), done.factor,
                           done.miss,       done.row,
                           done.figures};
            std::lock_guard lock(writing);
            if (done.grid.empty()) {
                std::printf("level %d: \"%s\" gave no board\n", level, plan.idea->name.c_str());
                return;
            }
            WriteFile(files.GridPath(level), done.grid);
            logbook.Add(level, entry);
            if (++made % 100 == 0) {
                std::printf("%d levels made\n", made);
                std::fflush(stdout);
            }
        });
        // No drawing comes twice.
        variants.clear();
        seen.clear();
        for (auto& [level, entry] : logbook.Entries())
            if (MapData mapData; files.ReadGrid(level, mapData) &&
                                 !seen.insert(Fingerprint(mapData)).second && !drawn.grids.count(level))
                variants[level] = entry.variant + 1;
    }
    logbook.Write();
    WriteTable(files, logbook);
    std::printf("%d levels made, %d in all\n", made, int(logbook.Entries().size()));
}

} // namespace orbrush::levels
