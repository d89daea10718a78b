// Makes and checks the levels.
//
//   orbrush-levels make  [FROM TO]              draws levels, has them played, writes them and the table
//   orbrush-levels check [FROM TO]              reads the levels back and has three players play them
//   orbrush-levels sheet FROM TO PICTURE.png    draws levels side by side
//   orbrush-levels pictures PICTURE.png         draws the pictures that levels are made of
//   orbrush-levels time                         measures the speed of the rules
//
// Options: --seed N, --threads N, --games N, --step N (only every N-th level), --each 1 (a line a level),
// --resources FOLDER,
// --sources FOLDER. The same seed gives the same files, whatever the number of threads.

#include "game/board/level_check.h"
#include "game/progress/level_files.h"
#include "game/progress/skill.h"
#include "tools/levels/maker.h"
#include "tools/levels/sheet.h"

#include <atomic>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <set>
#include <stdexcept>
#include <thread>

using namespace orbrush;
using namespace orbrush::levels;

namespace {

constexpr int LEVELS = 4000, TABLE_ROWS = 10000;

struct Options {
    std::vector<std::string> words;
    int seed = 7, threads = int(std::thread::hardware_concurrency()), games = 60, step = 1, each = 0;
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

/// Runs work(0) ... work(count - 1) on several threads.
void InParallel(int count, int threads, const std::function<void(int)>& work) {
    std::atomic<int> next = 0;
    std::vector<std::thread> pool;
    for (int i = 0; i < threads; ++i)
        pool.emplace_back([&] {
            for (int item; (item = next++) < count;)
                work(item);
        });
    for (std::thread& thread : pool)
        thread.join();
}

/// The drawing whatever its colours are: two levels that only swap colours are the same.
std::string Fingerprint(const MapData& mapData) {
    std::map<int, int> order;
    std::string print;
    for (auto [x, y, id] : mapData.BubbleData) {
        int color = order.emplace(id < 100 ? id : id / 100, int(order.size())).first->second;
        print += {char('A' + x), char('a' - y), char('0' + color)};
    }
    return print;
}

std::string Fingerprint(const MadeLevel& made) {
    MapData mapData;
    mapData.LoadData(WriteGrid(made.rows), made.name);
    return Fingerprint(mapData);
}

void Write(const std::string& path, const std::string& text) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::ofstream file(path, std::ios::binary);
    file << text;
    if (!file.flush())
        throw std::runtime_error(path + ": can't be written");
}

void WriteTable(const LevelFiles& files, const std::map<int, LevelConfigData>& rows,
                const std::map<int, int>& categories, int version) {
    std::string text = "version," + std::to_string(version) +
                       "\nLevel,Star1,Star2,Star3,AvgBalls,Category,Slack,Birds,Balls,Range\n";
    auto add = [&text](std::initializer_list<int> fields) {
        const char* separator = "";
        for (int field : fields) {
            text += separator + std::to_string(field);
            separator = ",";
        }
        text += "\n";
    };
    for (auto& [level, row] : rows)
        if (level <= LEVELS)
            add({level, row.StarOneScore, row.StarTwoScore, row.StarThreeScore, row.AverageBalls,
                 categories.at(level), row.Balls - row.AverageBalls, row.SquirrelBirds, row.Balls, 0});
    // The rows above play levels 1001 to 4000 again; whole thousands keep the bosses in their places.
    for (int level = LEVELS + 1; level <= TABLE_ROWS; ++level)
        add({level, level - (level <= 7000 ? 3000 : 6000), 0, 0, 0, 0, 0, 0, 0, 0});
    Write(files.TablePath(), text);
}

int Make(const Options& options) {
    LevelFiles files(options.resources);
    PointRules rules;
    if (!files.ReadPointRules(rules))
        return 1;
    LevelMaker maker(options.sources, rules, uint64_t(options.seed));
    int from = options.From(), count = options.To() - from + 1;
    std::vector<MadeLevel> made{size_t(count)};
    InParallel(count, options.threads, [&](int i) { made[size_t(i)] = maker.MakeGood(from + i, 0); });

    // No drawing comes twice, neither among these levels nor among those before them.
    std::set<std::string> seen;
    for (int level = 1; level < from; ++level)
        if (MapData mapData; std::filesystem::exists(files.GridPath(level)) && files.ReadGrid(level, mapData))
            seen.insert(Fingerprint(mapData));
    int again = 0;
    for (MadeLevel& level : made)
        for (int tries = 0; tries < 50 && !seen.insert(Fingerprint(level)).second; ++tries, ++again)
            level = maker.MakeGood(level.plan.level, level.variant + 1);

    std::map<int, LevelConfigData> rows;
    std::map<int, int> categories;
    int version = 1;
    if (std::filesystem::exists(files.TablePath())) {
        LevelConfigFileData old = files.ReadTable();
        version = std::max(old.Version, 1);
        rows = old.Data;
        for (auto& [level, row] : rows)
            categories[level] = CategoryOf(level);
    }
    for (const MadeLevel& level : made) {
        Write(files.GridPath(level.plan.level), WriteGrid(level.rows));
        rows[level.plan.level] = level.config;
        categories[level.plan.level] = level.plan.category;
    }
    WriteTable(files, rows, categories, version);
    std::printf("%d levels made, %d drawn anew because they looked like another\n", count, again);
    return 0;
}

struct Rates {
    int level = 0;
    Category category = EASY;
    float good = 0, average = 0, careless = 0; // share of first tries won
    float goodGrade = 0, shots = 0, stars[4] = {};
};

Rates PlayLevel(const LevelConfigData& row, const MapData& mapData, const PointRules& rules, int games,
                int goodGrade) {
    Rates rates;
    rates.level = row.Level;
    rates.category = CategoryOf(row.Level);
    uint64_t seed = 977 + uint64_t(row.Level);
    auto average = PlayMany(mapData, row.Level, row.Balls, rules, PlayerSkill::AVERAGE, games, seed);
    rates.average = WinShare(average);
    rates.careless =
        WinShare(PlayMany(mapData, row.Level, row.Balls, rules, PlayerSkill::CARELESS, games / 3 + 1, seed));
    Random random(seed);
    int extra = LevelPlay::ClampExtraBalls(row.Balls,
                                           GetBallsForSkill(goodGrade, row.AverageBalls, row.Balls, random));
    auto good =
        PlayMany(mapData, row.Level, row.Balls + extra, rules, PlayerSkill::GOOD, games / 3 + 1, seed);
    rates.good = WinShare(good);
    int goodWins = 0, wins = 0;
    for (const Outcome& outcome : good)
        if (outcome.won) {
            ++goodWins;
            rates.goodGrade += float(CalculateSkill(row.Level, outcome.shots, row.AverageBalls));
        }
    rates.goodGrade /= float(std::max(goodWins, 1));
    for (const Outcome& outcome : average) {
        if (!outcome.won)
            continue;
        int score = FinalScore(outcome, row.Balls, rules);
        ++wins;
        ++rates.stars[(score >= row.StarOneScore) + (score >= row.StarTwoScore) +
                      (score >= row.StarThreeScore)];
        rates.shots += float(outcome.shots);
    }
    for (float& share : rates.stars)
        share /= float(std::max(wins, 1));
    rates.shots /= float(std::max(wins, 1));
    return rates;
}

int Check(const Options& options) {
    LevelFiles files(options.resources);
    PointRules rules;
    std::vector<std::string> faults;
    files.ReadPointRules(rules, &faults);
    LevelConfigFileData table = files.ReadTable();
    faults.insert(faults.end(), table.faults.begin(), table.faults.end());
    std::vector<int> numbers;
    for (int level = options.From(); level <= options.To(); level += options.step)
        numbers.push_back(level);

    std::vector<MapData> maps(numbers.size());
    for (size_t i = 0; i < numbers.size(); ++i) {
        files.ReadGrid(numbers[i], maps[i], &faults);
        for (const std::string& fault : CheckLevel(maps[i], table.Data[numbers[i]]))
            faults.push_back(fault);
    }
    for (const std::string& fault : faults)
        std::printf("%s\n", fault.c_str());
    if (!faults.empty())
        return 1;

    // A good player is given fewer shots, by the grades that the levels before gave: first find those.
    std::vector<Rates> rates(numbers.size());
    int grade = 0;
    for (int round = 0; round < 2; ++round) {
        int step = round == 0 ? std::max(1, int(numbers.size()) / 100) : 1;
        int count = int(numbers.size()) / step;
        InParallel(count, options.threads, [&](int i) {
            size_t at = size_t(i * step);
            rates[at] = PlayLevel(table.Data[numbers[at]], maps[at], rules, options.games, grade);
        });
        float sum = 0;
        for (int i = 0; i < count; ++i)
            sum += rates[size_t(i * step)].goodGrade;
        if (round == 0)
            grade = int(std::nearbyint(sum / float(count)));
    }

    if (options.each)
        for (const Rates& r : rates)
            std::printf("level %4d %c  good %.2f  average %.2f  careless %.2f  shots %.1f of %d\n", r.level,
                        "-EMH"[r.category], r.good, r.average, r.careless, r.shots,
                        table.Data[r.level].Balls);
    std::printf("the good player's grade is %d\n", grade);
    std::printf("              levels   good  average (lowest)  careless   shots   stars 1 / 2 / 3\n");
    const char* NAMES[] = {"first ten", "easy", "medium", "hard"};
    int tooHard = 0, goodLoses = 0;
    for (int group = 0; group < 4; ++group) {
        int count = 0;
        Rates sum;
        float lowest = 1;
        for (const Rates& r : rates) {
            if ((r.level <= 10 ? 0 : int(r.category)) != group)
                continue;
            ++count;
            sum.good += r.good;
            sum.average += r.average;
            sum.careless += r.careless;
            sum.shots += r.shots;
            for (int star = 0; star < 4; ++star)
                sum.stars[star] += r.stars[star];
            lowest = std::min(lowest, r.average);
            tooHard += r.average < 0.2f;
            goodLoses += r.good < 0.5f;
        }
        if (!count)
            continue;
        auto mean = [count](float value) { return value / float(count); };
        std::printf("  %-10s %7d  %5.2f    %5.2f  (%4.2f)     %5.2f   %5.1f   %.2f / %.2f / %.2f\n",
                    NAMES[group], count, mean(sum.good), mean(sum.average), lowest, mean(sum.careless),
                    mean(sum.shots), mean(sum.stars[1]), mean(sum.stars[2]), mean(sum.stars[3]));
    }
    std::printf(
        "%d levels below 1 in 5 for the average player; %d that the good player loses more often than not\n",
        tooHard, goodLoses);
    return tooHard > 0;
}

int Sheet(const Options& options) {
    LevelFiles files(options.resources);
    LevelConfigFileData table = files.ReadTable();
    std::vector<SheetEntry> entries;
    for (int level = options.From(); level <= options.To(); level += options.step) {
        SheetEntry& entry = entries.emplace_back();
        files.ReadGrid(level, entry.mapData);
        LevelPlan plan = PlanLevel(level, uint64_t(options.seed));
        entry.title = std::to_string(level) + " " + "-EMH"[CategoryOf(level)] +
                      std::to_string(table.Data[level].Balls) + " " + plan.recipe->name + " " +
                      NameOf(plan.idea);
    }
    DrawSheet(entries, 12, options.words.at(3));
    return 0;
}

int Pictures(const Options& options) {
    std::vector<SheetEntry> entries;
    for (const Picture& picture : ReadPictures(options.sources + "/pictures.txt")) {
        std::vector<std::vector<int>> rows;
        for (const std::string& line : picture.rows) {
            rows.emplace_back();
            for (char c : line)
                rows.back().push_back(c == '.' ? 0 : c == 'b' ? 101 : c - '0');
        }
        SheetEntry& entry = entries.emplace_back();
        entry.title = picture.name;
        entry.mapData.LoadData(WriteGrid(rows), picture.name);
    }
    DrawSheet(entries, 12, options.words.at(1));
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
            {"make", Make}, {"check", Check}, {"sheet", Sheet}, {"pictures", Pictures}, {"time", Time}};
        if (options.words.empty() || !commands.count(options.words[0]))
            throw std::runtime_error(
                "say make, check, sheet, pictures or time; the top of tools/levels/main.cpp tells more");
        return commands[options.words[0]](options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orbrush-levels: %s\n", error.what());
        return 2;
    }
}
