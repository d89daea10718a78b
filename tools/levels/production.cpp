#include "tools/levels/production.h"

#include "game/progress/level_files.h"
#include "tools/levels/checking.h"
#include "tools/levels/parallel.h"
#include "tools/levels/table.h"
#include "tools/levels/workshop.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <mutex>
#include <stdexcept>

namespace orbrush::levels {

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw std::runtime_error(path + ": can't be read");
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const std::string& path, const std::string& text) {
    std::ofstream file(path, std::ios::binary);
    file << text;
    if (!file.flush())
        throw std::runtime_error(path + ": can't be written");
}

HandDrawn ReadHandDrawn(const std::string& sources) {
    HandDrawn drawn;
    const std::filesystem::path folder = sources + "/by_hand";
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.is_directory())
            continue;
        std::string name = file.path().stem();
        int level = std::stoi(name);
        drawn.ideas[level] = name.substr(name.find(' ') + 1);
        drawn.grids[level] = ReadFile(file.path());
        if (auto without = folder / "without" / file.path().filename(); std::filesystem::exists(without))
            drawn.without[level] = ReadFile(without);
    }
    return drawn;
}

namespace {

/// One run of the maker: what it reads, and the logbook that it fills.
class Production {
public:
    explicit Production(const Options& options)
        : options(options), files(options.resources), drawn(ReadHandDrawn(options.sources)),
          logbook(options.sources + "/logbook.csv"),
          plans(PlanJourney(options.sources, uint64_t(options.seed), drawn.ideas, logbook.Ideas())),
          workshop(rules, uint64_t(options.seed)) {
        if (!files.ReadPointRules(rules))
            throw std::runtime_error(files.PointRulesPath() + ": can't be read");
        logbook.Write();
    }

    void Run(Task task) {
        std::vector<int> levels;
        for (int level = options.From(); level <= options.To(); ++level)
            if (options.Wants(level) && (task != Task::MAKE || !logbook.Entries().count(level)))
                levels.push_back(level);
        MakeAll(levels, task == Task::MEASURE);
        if (task != Task::MEASURE)
            Mend();
        logbook.Write();
        WriteTable(files, logbook);
        std::printf("%d levels made, %d in all\n", made, int(logbook.Entries().size()));
    }

private:
    void Mend() {
        // Chance has a part in every drawing, and only the finished ones can be compared with each other.
        constexpr int TRIES = 12;
        std::vector<int> levels;
        for (int i = 0; i < TRIES && !(levels = ToMend()).empty(); ++i) {
            std::printf("%zu levels are not as they should be and are drawn anew\n", levels.size());
            std::fflush(stdout);
            MakeAll(levels, false);
        }
    }

    std::vector<int> ToMend() const {
        std::vector<int> levels;
        for (auto& [level, faults] : FindFaults(options, files, logbook, rules))
            if (options.Wants(level) && !drawn.grids.count(level))
                levels.push_back(level);
        return levels;
    }

    void MakeAll(const std::vector<int>& levels, bool keepDrawings) {
        InParallel(int(levels.size()), options.threads,
                   [&](int i) { MakeOne(levels[size_t(i)], keepDrawings); });
    }

    void MakeOne(int level, bool keepDrawing) {
        const LevelPlan& plan = plans[size_t(level) - 1];
        LogEntry entry;
        {
            std::lock_guard lock(writing);
            if (auto before = logbook.Entries().find(level); before != logbook.Entries().end())
                entry = before->second;
        }
        MadeLevel done;
        if (auto hand = drawn.grids.find(level); hand != drawn.grids.end()) {
            done = workshop.Measure(plan, hand->second);
            entry.idea = drawn.ideas[level];
            bool isBlind = plan.idea && plan.idea->proof == Proof::BLIND;
            if (auto without = drawn.without.find(level); without != drawn.without.end() || isBlind)
                entry.factor =
                    workshop.ProveDrawn(plan, hand->second, isBlind ? hand->second : without->second);
        } else if (keepDrawing && !entry.idea.empty()) {
            done = workshop.Measure(plan, ReadFile(files.GridPath(level)));
        } else {
            entry.variant += !entry.idea.empty();
            done = workshop.Make(plan, entry.variant);
            if (done.grid.empty()) {
                std::printf("level %d: \"%s\" gave no board\n", level, plan.idea->name.c_str());
                return;
            }
            entry.idea = done.idea->name;
            entry.factor = done.factor;
            entry.miss = done.miss;
            entry.stage = int(plan.stage);
        }
        entry.effort = plan.effort;
        entry.row = done.row;
        entry.figures = done.figures;
        std::lock_guard lock(writing);
        WriteFile(files.GridPath(level), done.grid);
        logbook.Add(level, entry);
        if (++made % 100 == 0) {
            std::printf("%d levels made\n", made);
            std::fflush(stdout);
        }
    }

    const Options& options;
    LevelFiles files;
    PointRules rules;
    HandDrawn drawn;
    Logbook logbook;
    std::vector<LevelPlan> plans;
    Workshop workshop;
    std::mutex writing;
    int made = 0;
};

} // namespace

void MakeLevels(const Options& options, Task task) {
    Production(options).Run(task);
}

} // namespace orbrush::levels
