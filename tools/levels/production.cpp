#include "tools/levels/production.h"

#include "tools/levels/checking.h"
#include "tools/levels/files.h"
#include "tools/levels/hand_drawn.h"
#include "tools/levels/likeness.h"
#include "tools/levels/limits.h"
#include "tools/levels/parallel.h"
#include "tools/levels/played_faults.h"
#include "tools/levels/table.h"
#include "tools/levels/wishes.h"
#include "tools/levels/workshop.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <mutex>
#include <tuple>

namespace orbrush::levels {
namespace {

/// One run of the maker: what it reads, and the logbook that it fills.
class Production {
public:
    explicit Production(const Options& options)
        : options(options), files(options.resources), rules(ReadPointRules(files)),
          drawn(ReadHandDrawn(options.sources)), logbook(options.sources + "/logbook.csv"),
          plans(PlanJourney(options.sources, uint64_t(options.seed), drawn.ideas, logbook.Ideas())),
          workshop(rules, uint64_t(options.seed)) {
        logbook.KeepBelowEnds(plans);
    }

    void Run(Task task) {
        std::vector<int> levels;
        for (int level = options.From(); level <= options.To(); ++level)
            if (options.Wants(level) && (task != Task::MAKE || !logbook.Entries().count(level)))
                levels.push_back(level);
        logbook.Write(); // without a last line that was cut off, so that others can follow
        keepsBetter = task == Task::IMPROVE;
        MakeAll(keepsBetter ? ChooseWeak(levels) : levels, task == Task::MEASURE);
        if (task == Task::MAKE || task == Task::AGAIN)
            Mend();
        logbook.Write();
        ReplaceFiles(TableFiles(files, logbook));
        std::printf("%d levels made, %d in all\n", made, int(logbook.Entries().size()));
    }

private:
    void Mend() {
        // Chance has a part in every drawing, and only the finished ones can be compared with each other.
        constexpr int TRIES = 12;
        Mending levels;
        for (int i = 0; i < TRIES && !(levels = ToMend()).IsEmpty(); ++i) {
            std::printf("%zu levels are not as they should be and are drawn anew, %zu get other shots\n",
                        levels.draw.size(), levels.measure.size());
            std::fflush(stdout);
            PlanAnew(levels.failed);
            MakeAll(levels.measure, true);
            MakeAll(levels.draw, false);
        }
    }

    /// Misses of levels that stayed far behind what they were meant to be. The end of a world may be somewhat
    /// shorter if it shows more.
    static constexpr float WEAK = 1, WEAK_END = 2.5f;

    const World& WorldOf(int level) const { return worlds[size_t(level - 1) / WORLD]; }

    size_t CountWishes(int level, const MapData& mapData, const LogEntry& entry) const {
        return WishesFor(level, mapData, entry, WorldOf(level), rules).size();
    }

    /// The less of it, the better a sound level is.
    std::tuple<bool, size_t, float> Blemish(int level, const MapData& mapData, const LogEntry& entry) const {
        return {HidesLead(level, entry, WorldOf(level)), CountWishes(level, mapData, entry), entry.miss};
    }

    /// Those that could do better. So that they can, whatever asks for a bounce where nobody practises it
    /// gets another idea.
    std::vector<int> ChooseWeak(std::vector<int> levels) {
        std::vector<int> strangers;
        InParallel(int(levels.size()), options.threads, [&](int i) {
            int& level = levels[size_t(i)];
            const LogEntry& entry = logbook.Entries().at(level);
            MapData mapData;
            if (drawn.grids.contains(level) || !files.ReadGrid(level, mapData) ||
                (entry.miss <= WEAK && CountWishes(level, mapData, entry) == 0))
                level = 0;
        });
        std::erase(levels, 0);
        for (int level : levels)
            if (IsAboutBounces(*FindIdea(logbook.Entries().at(level).idea)) &&
                !PractisesBounces(*WorldOf(level).mood))
                strangers.push_back(level);
        PlanAnew(strangers);
        std::printf("%zu levels could do better\n", levels.size());
        return levels;
    }

    /// Whatever forbids a new board, in plain words.
    std::vector<std::string> FaultsOf(const LevelPlan& plan, const MadeLevel& done,
                                      const MapData& mapData) const {
        std::vector<std::string> faults =
            BrokenLimits(plan.level, done.idea->proof, done.factor, done.figures, done.row);
        std::ranges::move(PlayedFaults(plan.level, mapData, plan.effort, MayNeedBounces(plan, *done.idea),
                                       done.row.Balls, done.figures, rules),
                          std::back_inserter(faults));
        if (IsEndOfWorld(plan.level) && IsTooEasyForEnd(plan.level, done.figures.average))
            faults.push_back("it is too easy for the end of a world");
        return faults;
    }

    bool IsBetter(const LevelPlan& plan, const MadeLevel& done, const LogEntry& entry) {
        MapData mapData, before;
        mapData.LoadData(done.grid, files.GridPath(plan.level));
        if (const std::vector<std::string> faults = FaultsOf(plan, done, mapData); !faults.empty()) {
            std::printf("level %d stays: a new board of \"%s\" has a fault: %s\n", plan.level,
                        done.idea->name.c_str(), faults.front().c_str());
            return false;
        }
        files.ReadGrid(plan.level, before);
        LogEntry old;
        {
            std::lock_guard lock(writing);
            old = logbook.Entries().at(plan.level);
        }
        const Mood& mood = *WorldOf(plan.level).mood;
        if (Shows(mood, old.idea) && !Shows(mood, entry.idea)) // few levels do, and the world needs them
            return false;
        return entry.miss <= std::max(old.miss, IsEndOfWorld(plan.level) ? WEAK_END : WEAK) &&
               Blemish(plan.level, mapData, entry) < Blemish(plan.level, before, old);
    }

    /// All others keep their ideas, and these take what fits beside them.
    void PlanAnew(const std::vector<int>& levels) {
        IdeasByLevel kept = logbook.Ideas(), failed;
        for (int level : levels)
            if (const auto idea = kept.extract(level))
                failed.insert({level, idea.mapped()});
        plans = PlanJourney(options.sources, uint64_t(options.seed), drawn.ideas, kept, failed);
        logbook.KeepBelowEnds(plans);
    }

    struct Mending {
        std::vector<int> draw, measure;
        std::vector<int> failed; // of those that are drawn, whoever needs another idea
        bool IsEmpty() const { return draw.empty() && measure.empty(); }
    };
    Mending ToMend() const {
        Mending levels;
        for (const auto& [level, own] : FindFaults(options, files, logbook, rules)) {
            if (!options.Wants(level) || drawn.grids.count(level))
                continue;
            if (own == std::vector<std::string>{HARDER_THAN_END}) {
                levels.measure.push_back(level);
                continue;
            }
            levels.draw.push_back(level);
            if (!NeedsOtherFigures(own))
                levels.failed.push_back(level);
        }
        return levels;
    }

    /// What will be drawn over doesn't count for those that are drawn before it.
    void MakeAll(const std::vector<int>& levels, bool keepDrawings) {
        Appearances shown;
        for (const auto& [level, entry] : logbook.Entries())
            if (!keepDrawings && (keepsBetter || !std::ranges::binary_search(levels, level)))
                Show(shown, level);
        for (std::vector<int>& batch : BatchesOf(levels)) {
            std::ranges::stable_partition(batch, [this](int level) { // so that nobody waits for a late one
                return plans[size_t(level) - 1].effort == Effort::HARD;
            });
            InParallel(int(batch.size()), options.threads,
                       [&](int i) { MakeOne(batch[size_t(i)], keepDrawings, shown); });
            for (int level : batch)
                Show(shown, level);
        }
    }

    /// Neighbours are drawn one after the other, as each looks at what the others show.
    static std::vector<std::vector<int>> BatchesOf(const std::vector<int>& levels) {
        std::vector<std::vector<int>> batches;
        for (int level : levels) {
            auto batch = std::ranges::find_if(
                batches, [=](const auto& others) { return level - others.back() > ROOF_RESTS; });
            if (batch == batches.end())
                batch = batches.emplace(batch);
            batch->push_back(level);
        }
        return batches;
    }

    void Show(Appearances& shown, int level) const {
        if (MapData mapData; level > FIRST_LESSONS && files.ReadGrid(level, mapData))
            shown[level] = AppearanceOf(mapData);
    }

    void MakeOne(int level, bool keepDrawing, const Appearances& shown) {
        const LevelPlan& plan = plans[size_t(level) - 1];
        LogEntry entry;
        {
            std::lock_guard lock(writing);
            if (auto before = logbook.Entries().find(level); before != logbook.Entries().end())
                entry = before->second;
        }
        const bool isDrawn = !entry.idea.empty();
        const MadeLevel done = drawn.grids.count(level) ? TakeHandDrawn(plan, entry)
                               : keepDrawing && isDrawn ? MeasureAgain(plan)
                                                        : Draw(plan, entry, shown);
        if (done.grid.empty()) {
            std::printf("level %d: \"%s\" gave no board\n", level, plan.idea->name.c_str());
            return;
        }
        entry.effort = plan.effort;
        entry.row = done.row;
        entry.figures = done.figures;
        if (!keepsBetter || IsBetter(plan, done, entry))
            Keep(level, done.grid, entry);
    }

    MadeLevel TakeHandDrawn(const LevelPlan& plan, LogEntry& entry) const {
        const std::string& grid = drawn.grids.at(plan.level);
        entry.idea = drawn.ideas.at(plan.level);
        const bool isBlind = plan.idea && plan.idea->proof == Proof::BLIND;
        if (const auto without = drawn.without.find(plan.level); isBlind || without != drawn.without.end())
            entry.factor = workshop.ProveDrawn(plan, grid, isBlind ? grid : without->second);
        return workshop.Measure(plan, grid);
    }

    MadeLevel MeasureAgain(const LevelPlan& plan) const {
        const std::string path = files.GridPath(plan.level);
        ReadBoard(path); // a damaged one would get the shots of another
        return workshop.Measure(plan, ReadFile(path));
    }

    MadeLevel Draw(const LevelPlan& plan, LogEntry& entry, const Appearances& shown) const {
        entry.variant += !entry.idea.empty();
        const MadeLevel done = workshop.Make(plan, entry.variant, shown);
        if (!done.grid.empty())
            entry.idea = done.idea->name;
        entry.factor = done.factor;
        entry.miss = done.miss;
        entry.stage = int(plan.stage);
        return done;
    }

    void Keep(int level, const std::string& grid, const LogEntry& entry) {
        std::lock_guard lock(writing);
        WriteFile(files.GridPath(level), grid);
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
    std::vector<World> worlds = ReadWorlds(options.sources);
    Logbook logbook;
    std::vector<LevelPlan> plans;
    Workshop workshop;
    bool keepsBetter = false; // an old drawing stays unless the new one is better
    std::mutex writing;
    int made = 0;
};

} // namespace

void MakeLevels(const Options& options, Task task) {
    Production(options).Run(task);
}

} // namespace orbrush::levels
