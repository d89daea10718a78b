// Makes, checks and shows the levels; README.md beside this file tells how.
//
//   orbrush-levels journey                      tells the worlds in order
//   orbrush-levels make  [FROM TO]              makes the levels that are missing, and the table
//   orbrush-levels again FROM TO                draws levels anew
//   orbrush-levels check [FROM TO]              finds levels that are not as they should be
//   orbrush-levels sheet FROM TO PICTURE.png    draws levels side by side, with their ideas and figures
//   orbrush-levels sketch IDEA PICTURE.png      draws a dozen boards of one idea, with its proof's factor
//   orbrush-levels look PICTURE.png FILE...     draws boards from files, with how they would play
//   orbrush-levels time                         measures the speed of the rules
//
// Options: --seed N, --threads N, --games N, --stage N, --level N, --resources FOLDER.

#include "game/level/level_check.h"
#include "game/level/level_files.h"
#include "tools/levels/figures.h"
#include "tools/levels/likeness.h"
#include "tools/levels/logbook.h"
#include "tools/levels/parallel.h"
#include "tools/levels/sheet.h"
#include "tools/levels/sketches.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <filesystem>
#include <iterator>
#include <map>
#include <mutex>
#include <set>
#include <stdexcept>
#include <thread>

using namespace orbrush;
using namespace orbrush::levels;

namespace {

constexpr int TABLE_ROWS = 10000;
/// Goes up with the levels: players may have kept an older table that was downloaded.
constexpr int TABLE_VERSION = 2;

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

struct Options {
    std::vector<std::string> words;
    int seed = 7, threads = int(std::thread::hardware_concurrency()), games = 60, step = 1, each = 0,
        stage = 1, level = 0;
    std::string resources = "resources", sources = "tools/levels";

    int From() const { return words.size() > 1 ? std::stoi(words[1]) : 1; }
    int To() const { return words.size() > 2 ? std::stoi(words[2]) : LEVELS; }
};

Options ReadOptions(int count, char** arguments) {
    Options options;
    std::map<std::string, int*> numbers = {{"--seed", &options.seed},
                                           {"--threads", &options.threads},
                                           {"--games", &options.games},
                                           {"--step", &options.step},
                                           {"--stage", &options.stage},
                                           {"--level", &options.level},
                                           {"--each", &options.each}};
    std::map<std::string, std::string*> texts = {{"--resources", &options.resources},
                                                 {"--sources", &options.sources}};
    for (int i = 1; i < count; ++i) {
        std::string word = arguments[i];
        if (word.rfind("--", 0) != 0) {
            options.words.push_back(word);
            continue;
        }
        if (i + 1 == count || (!numbers.count(word) && !texts.count(word)))
            throw std::runtime_error("unknown option, or no value: " + word);
        if (numbers.count(word))
            *numbers[word] = std::stoi(arguments[++i]);
        else
            *texts[word] = arguments[++i];
    }
    return options;
}

/// The boards that somebody drew: "33 cut the rope.txt" is level 33.
struct HandDrawn {
    std::map<int, std::string> ideas, grids;
};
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
        add({level, row.StarOneScore, row.StarTwoScore, row.StarThreeScore, row.AverageBalls, int(entry.effort),
             row.Balls - row.AverageBalls, row.SquirrelBirds, row.Balls, 0});
    }
    // The rows above play levels 1001 to 4000 again; whole thousands keep the bosses in their places.
    for (int level = LEVELS + 1; level <= TABLE_ROWS; ++level)
        add({level, level - (level <= 7000 ? 3000 : 6000), 0, 0, 0, 0, 0, 0, 0, 0});
    WriteFile(files.TablePath(), text);
}

/// Makes the levels that the logbook lacks.
int Make(const Options& options) {
    LevelFiles files(options.resources);
    PointRules rules;
    if (!files.ReadPointRules(rules))
        return 1;
    HandDrawn drawn = ReadHandDrawn(options.sources);
    std::vector<LevelPlan> plans = PlanJourney(uint64_t(options.seed), drawn.ideas);
    Workshop workshop(rules, uint64_t(options.seed));
    Logbook logbook(options.sources + "/logbook.csv");
    logbook.Write();
    std::map<int, int> variants; // of the levels to make
    for (int level = options.From(); level <= options.To(); level += options.step)
        if (auto made = logbook.Entries().find(level); made == logbook.Entries().end())
            variants[level] = 0;
        else if (options.words[0] == "again")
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
            LogEntry entry{variant,     isDrawn || !done.idea ? drawn.ideas[level] : done.idea->name,
                           plan.mood,   plan.effort,
                           int(plan.stage), done.factor,
                           done.miss,   done.row,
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
            if (MapData mapData; files.ReadGrid(level, mapData) && !seen.insert(Fingerprint(mapData)).second &&
                                 !drawn.grids.count(level))
                variants[level] = entry.variant + 1;
    }
    logbook.Write();
    WriteTable(files, logbook);
    std::printf("%d levels made, %d in all\n", made, int(logbook.Entries().size()));
    return 0;
}

/// Reads everything back. Gives 1 when a level is not as it should be.
int Check(const Options& options) {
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
    return !faults.empty();
}

/// One line a world: its mood, what leads there, and how hard its levels are.
int TellJourney(const Options& options) {
    std::vector<LevelPlan> plans = PlanJourney(uint64_t(options.seed), ReadHandDrawn(options.sources).ideas);
    for (size_t first = 0; first < plans.size(); first += WORLD) {
        std::string efforts;
        for (size_t i = first; i < std::min(first + WORLD, plans.size()); ++i)
            efforts += "-EMH"[int(plans[i].effort)];
        std::printf("%4zu  %-24s  %-15s  %s\n", first + 1, efforts.c_str(), plans[first].mood.c_str(),
                    plans[first].lead->name.c_str());
    }
    return 0;
}

int Sheet(const Options& options) {
    LevelFiles files(options.resources);
    Logbook logbook(options.sources + "/logbook.csv");
    std::vector<SheetEntry> entries;
    for (int level = options.From(); level <= options.To(); level += options.step) {
        auto found = logbook.Entries().find(level);
        if (found == logbook.Entries().end())
            continue;
        const LogEntry& log = found->second;
        SheetEntry& entry = entries.emplace_back();
        files.ReadGrid(level, entry.mapData);
        entry.title = std::to_string(level) + " " + "-EMH"[int(log.effort)] + " " + log.idea;
        char factor[32];
        std::snprintf(factor, sizeof factor, "  x%.1f s%d%s", log.factor, log.stage, log.miss > 1 ? " !" : "");
        entry.note = Tell(log.row, log.figures) + factor;
    }
    DrawSheet(entries, 12, options.words.at(3));
    return 0;
}

int DrawSketches(const Options& options) {
    PointRules rules;
    LevelFiles(options.resources).ReadPointRules(rules);
    std::string names;
    for (const Idea& idea : AllIdeas()) {
        if (idea.name == options.words.at(1)) {
            constexpr int GROWN[] = {0, 0, 100, 400, 1000, 2500}; // levels after which the stages come
            int level = options.level ? options.level : std::max(idea.firstLevel, GROWN[options.stage]);
            levels::DrawSketches(idea, Stage(options.stage), level, rules, options.seed, options.threads,
                                 options.words.at(2));
            return 0;
        }
        names += (names.empty() ? "" : ", ") + idea.name;
    }
    throw std::runtime_error("unknown idea; there are " + names);
}

/// Boards that somebody drew, as they would play.
int LookAt(const Options& options) {
    PointRules rules;
    LevelFiles(options.resources).ReadPointRules(rules);
    std::vector<SheetEntry> entries(options.words.size() - 2);
    InParallel(int(entries.size()), options.threads, [&](int i) {
        SheetEntry& entry = entries[size_t(i)];
        const std::string& path = options.words[size_t(i) + 2];
        entry.mapData.LoadData(ReadFile(path), path);
        Figures figures;
        int level = options.level ? options.level : 300;
        LevelConfigData row =
            MeasureLevel(entry.mapData, level, 0.75f, 8, rules, options.games * 2, 1, figures);
        std::string name = path.substr(path.rfind('/') + 1);
        entry.title = name.substr(0, name.find('.'));
        entry.note = Tell(row, figures);
    });
    DrawSheet(entries, 10, options.words.at(1));
    return 0;
}

double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

/// Of a game that is played frame by frame, with the events that a view gets. The same game runs a few
/// times and each frame's best time counts, so that other programs on the machine don't.
double SlowestFrame(const LevelPlay::Setup& setup) {
    std::vector<double> best;
    for (int round = 0; round < 4; ++round) {
        LevelPlay play(setup);
        Random random(uint64_t(setup.level));
        for (size_t frame = 0; !play.Get().gameEnded; ++frame) {
            if (play.IsResting())
                play.ShootBubble(random.Range(32.0f, 148.0f));
            play.board.events.clear();
            double start = Now();
            play.Frame();
            double took = Now() - start;
            if (frame == best.size())
                best.push_back(took);
            best[frame] = std::min(best[frame], took);
        }
    }
    return *std::max_element(best.begin(), best.end());
}

int Time(const Options& options) {
    LevelFiles files(options.resources);
    PointRules rules;
    files.ReadPointRules(rules);
    Random random(5);
    int turns = 0, levels = 0;
    double loading = 0, playing = 0, slowest = 0;
    for (int level = 11; level <= LEVELS; level += 97, ++levels) {
        MapData mapData;
        double start = Now();
        files.ReadGrid(level, mapData);
        LevelPlay::Setup setup;
        setup.level = level;
        setup.balls = 40;
        setup.mapData = &mapData;
        setup.pointRules = &rules;
        LevelPlay play(setup);
        loading += Now() - start;
        play.board.recordEvents = false;
        start = Now();
        for (play.FinishTurn(); play.CanShoot(); ++turns)
            play.PlayTurn(random.Range(32.0f, 148.0f));
        playing += Now() - start;
        slowest = std::max(slowest, SlowestFrame(setup));
    }
    std::printf("%.2f ms to load a level, %.0f turns a second, %.3f ms for the slowest frame\n",
                loading / levels * 1e3, turns / playing, slowest * 1e3);
    return 0;
}

} // namespace

int main(int count, char** arguments) {
    try {
        Options options = ReadOptions(count, arguments);
        std::map<std::string, int (*)(const Options&)> commands = {
            {"make", Make}, {"again", Make}, {"journey", TellJourney}, {"check", Check}, {"sheet", Sheet}, {"sketch", DrawSketches}, {"look", LookAt}, {"time", Time}};
        if (options.words.empty() || !commands.count(options.words[0]))
            throw std::runtime_error(
                "say sketch or time; the top of tools/levels/main.cpp tells more");
        return commands[options.words[0]](options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orbrush-levels: %s\n", error.what());
        return 2;
    }
}
