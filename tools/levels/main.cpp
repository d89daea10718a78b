// Makes, checks and shows the levels; README.md beside this file tells how.
//
//   orbrush-levels sketch IDEA PICTURE.png      draws a dozen boards of one idea, with its proof's factor
//   orbrush-levels look PICTURE.png FILE...     draws boards from files, with how they would play
//   orbrush-levels time                         measures the speed of the rules
//
// Options: --seed N, --threads N, --games N, --stage N, --level N, --resources FOLDER.

#include "game/level/level_files.h"
#include "tools/levels/figures.h"
#include "tools/levels/parallel.h"
#include "tools/levels/sheet.h"
#include "tools/levels/sketches.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <map>
#include <stdexcept>
#include <thread>

using namespace orbrush;
using namespace orbrush::levels;

namespace {

constexpr int LEVELS = 4000;

struct Options {
    std::vector<std::string> words;
    int seed = 7, threads = int(std::thread::hardware_concurrency()), games = 60, step = 1, each = 0,
        stage = 1, level = 0;
    std::string resources = "resources";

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
    std::map<std::string, std::string*> texts = {{"--resources", &options.resources}};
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
        std::ifstream file(path);
        std::string text{std::istreambuf_iterator<char>(file), {}};
        entry.mapData.LoadData(text, path);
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
            {"sketch", DrawSketches}, {"look", LookAt}, {"time", Time}};
        if (options.words.empty() || !commands.count(options.words[0]))
            throw std::runtime_error(
                "say sketch or time; the top of tools/levels/main.cpp tells more");
        return commands[options.words[0]](options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orbrush-levels: %s\n", error.what());
        return 2;
    }
}
