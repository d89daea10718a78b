// Makes, checks and shows the levels; README.md beside this file tells how.

#include "tools/levels/careers.h"
#include "tools/levels/checking.h"
#include "tools/levels/exchange.h"
#include "tools/levels/figures.h"
#include "tools/levels/files.h"
#include "tools/levels/hand_drawn.h"
#include "tools/levels/limits.h"
#include "tools/levels/logbook.h"
#include "tools/levels/parallel.h"
#include "tools/levels/production.h"
#include "tools/levels/settling.h"
#include "tools/levels/sheet.h"
#include "tools/levels/shuffle.h"
#include "tools/levels/sketches.h"
#include "tools/levels/speed.h"
#include "tools/levels/worlds.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

using namespace orbrush;
using namespace orbrush::levels;

namespace {

// MakeLevels does the work for four of the commands, which differ only in the task they hand over.
// The 0 means that the run came to its end; an exception goes on up to main, which turns it into
// 2.
int Make(const Options& options) {
    MakeLevels(options, Task::MAKE);
    return 0;
}

int Again(const Options& options) {
    MakeLevels(options, Task::AGAIN);
    return 0;
}

int Improve(const Options& options) {
    MakeLevels(options, Task::IMPROVE);
    return 0;
}

int Measure(const Options& options) {
    MakeLevels(options, Task::MEASURE);
    return 0;
}

int Check(const Options& options) {
    // 1 is kept for a check that CheckLevels answers with false, so that a script can tell it from
    // the 2 of a wrong command line or an exception.
    return CheckLevels(options) ? 0 : 1;
}

int Careers(const Options& options) {
    TellCareers(options);
    return 0;
}

// Shared by shuffle and settle, which differ only in the function they pass. Its map leads from a
// level to the one it takes over from. Anything but exactly "write" as the fourth word leaves it a
// trial run.
int TellExchange(const Options& options, std::map<int, int> (*exchange)(const Options& options, bool write)) {
    const bool write = options.words.size() > 3 && options.words[3] == "write";
    for (const auto& [level, source] : exchange(options, write))
        std::printf("%4d becomes what %d was\n", level, source);
    // The chosen text is itself the format, so a percent sign in either one would have to be
    // doubled.
    std::printf(write ? "Done. \"check\" names what now is out of place.\n"
                      : "Nothing is written. The same command with \"write\" behind it does so.\n");
    return 0;
}

int Shuffle(const Options& options) {
    return TellExchange(options, ShuffleLevels);
}

int Settle(const Options& options) {
    return TellExchange(options, SettleLevels);
}

int Time(const Options& options) {
    TellSpeed(options);
    return 0;
}

/// One line a world: its mood, what leads there, and how hard its levels are.
int TellJourney(const Options& options) {
    // A seed from the command line is never negative, as ReadOption refuses that, so the cast
    // keeps its value.
    std::vector<LevelPlan> plans =
        PlanJourney(options.sources, uint64_t(options.seed), ReadHandDrawn(options.sources).ideas, {});
    for (size_t first = 0; first < plans.size(); first += WORLD) {
        std::string efforts;
        // Level 1 is at index 0. The std::min ends a last world that has fewer than WORLD levels
        // with the list.
        for (size_t i = first; i < std::min(first + WORLD, plans.size()); ++i)
            efforts += "-EMH"[int(plans[i].effort)];
        // In the first world this index belongs to level FIRST_LESSONS + 1, the first one that
        // moods.cpp counts towards a mood.
        std::printf("%4zu  %-24s  %-15s  %s\n", first + 1, efforts.c_str(),
                    plans[first + FIRST_LESSONS].mood->name.c_str(), plans[first].lead->name.c_str());
    }
    return 0;
}

int Sheet(const Options& options) {
    LevelFiles files(options.resources);
    Logbook logbook(options.sources + "/logbook.csv");
    std::vector<SheetEntry> entries;
    for (int level = options.From(); level <= options.To(); ++level) {
        auto found = logbook.Entries().find(level);
        // A level without a line in the logbook is left out silently; only a sheet with nothing on
        // it is an error.
        if (!options.Wants(level) || found == logbook.Entries().end())
            continue;
        const LogEntry& log = found->second;
        // The reference holds for this round only: the next emplace_back may move all entries.
        SheetEntry& entry = entries.emplace_back();
        files.ReadGrid(level, entry.mapData);
        char factor[32];
        // Level 57 with effort number 2, factor 0.8, stage 2 and miss 1.4 gets the title "57 M
        // x0.8 s2 !". A miss of 1 or less has no mark.
        std::snprintf(factor, sizeof factor, "  x%.1f s%d%s", log.factor, log.stage,
                      log.miss > 1 ? " !" : "");
        entry.title = std::to_string(level) + " " + "-EMH"[int(log.effort)] + factor;
        entry.idea = log.idea;
        entry.note = Tell(log.row, log.figures);
    }
    if (entries.empty())
        throw std::runtime_error(options.sources + "/logbook.csv tells of none of these levels");
    DrawSheet(entries, 12, options.words.at(3));
    return 0;
}

int DrawSketches(const Options& options) {
    const PointRules rules = ReadPointRules(LevelFiles(options.resources));
    // This has to come before FindIdea, whose result is dereferenced unasked below.
    if (!IsIdea(options.words.at(1))) {
        std::string names;
        for (const Idea& idea : AllIdeas())
            names += (names.empty() ? "" : ", ") + idea.name;
        throw std::runtime_error("unknown idea; there are " + names);
    }
    const Idea& idea = *FindIdea(options.words.at(1));
    constexpr int GROWN[] = {0, 0, 100, 400, 1000, 2500}; // levels after which the stages come
    // A level that was asked for wins; 0 means none was. Otherwise the later of two levels counts:
    // at stage 3 an idea with firstLevel 250 is drawn for 400, one with firstLevel 600 for 600.
    // The stage is an index into GROWN, so a higher bound for --stage needs more entries there.
    const int level = options.level ? options.level : std::max(idea.firstLevel, GROWN[options.stage]);
    levels::DrawSketches(idea, level, rules, options, options.words.at(2));
    return 0;
}

/// Boards that somebody drew, as they would play.
int LookAt(const Options& options) {
    const PointRules rules = ReadPointRules(LevelFiles(options.resources));
    // All slots exist before the threads start and each thread writes only to its own, so no lock
    // is needed and the pictures keep the order of the files. The command's two least words
    // guarantee one file.
    std::vector<SheetEntry> entries(options.words.size() - 2);
    InParallel(int(entries.size()), options.threads, [&](int i) {
        SheetEntry& entry = entries[size_t(i)];
        const std::string& path = options.words[size_t(i) + 2];
        entry.mapData = ReadBoard(path);
        // Faults are only told: the board is still measured and drawn.
        for (const std::string& fault : BoardFaults(entry.mapData))
            std::printf("%s: %s\n", path.c_str(), fault.c_str());
        Figures figures;
        int level = options.level ? options.level : 300;
        LevelConfigData row =
            MeasureLevel(entry.mapData, level, 0.75f, 0, 8, rules, options.games * 2, 1, figures);
        // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path stays.
        // "boards/ring.v2.txt" becomes "ring", as the first dot ends the title.
        std::string name = path.substr(path.rfind('/') + 1);
        entry.title = name.substr(0, name.find('.'));
        entry.note = Tell(row, figures);
    });
    DrawSheet(entries, 10, options.words.at(1));
    return 0;
}

// main picks a command by name and leastWords, while words and purpose only feed the usage text.
// So leastWords must agree by hand with what words shows outside brackets, and with the indices
// that the function reads.
struct Command {
    const char *name, *words, *purpose;
    size_t leastWords; // after the name
    int (*run)(const Options&);
};
constexpr Command COMMANDS[] = {
    {"journey", "", "tells the worlds in order", 0, TellJourney},
    {"make", "[FROM TO]", "makes the levels that are missing and mends those that check names", 0, Make},
    {"again", "FROM TO", "draws levels anew", 2, Again},
    {"improve", "[FROM TO]", "draws levels anew that could do better, and keeps what does", 0, Improve},
    {"measure", "[FROM TO]", "keeps the drawings and gives them their shots and stars anew", 0, Measure},
    {"check", "[FROM TO]", "names the levels that are not as they should be", 0, Check},
    {"careers", "[FROM TO]", "plays the levels one after the other, and tells where players are stuck", 0,
     Careers},
    {"sheet", "FROM TO PICTURE.png", "draws levels side by side, with their ideas and figures", 3, Sheet},
    {"sketch", "IDEA PICTURE.png", "draws a dozen boards of one idea, with its proof's factor", 2,
     DrawSketches},
    {"look", "PICTURE.png FILE...", "draws boards from files, with how they would play", 2, LookAt},
    {"shuffle", "FROM TO [write]", "lets levels change places with others near them", 2, Shuffle},
    {"settle", "FROM TO [write]", "lets levels move into the worlds whose mood they show", 2, Settle},
    {"time", "", "measures the speed of the rules", 0, Time},
};

int TellUsage() {
    std::printf("Makes, checks and shows the levels; tools/levels/README.md tells how.\n\n");
    for (const Command& command : COMMANDS)
        std::printf("  orbrush-levels %-8s%-21s%s\n", command.name, command.words, command.purpose);
    std::printf("\nFor all:          --resources FOLDER, --sources FOLDER, --threads N, --seed N\n"
                "For FROM TO:      --step N, --only N,N,...\n"
                "For sketch, look: --level N; for sketch --stage N, --rows N; for look --games N\n"
                "For shuffle:      --batch N\n");
    return 2;
}

} // namespace

int main(int count, char** arguments) {
    try {
        Options options = ReadOptions(count, arguments);
        // The link under /proc/self/exe gives the real place of the program, whatever folder it
        // was started from. Where there is no such link, as outside Linux, read_symlink throws and
        // the run ends with 2.
        options.soundBoards = std::filesystem::read_symlink("/proc/self/exe").string() + ".sound-boards";
        // Comes before the command is chosen, so it runs for each of them, and even when only the
        // usage is told.
        FinishExchange(options);
        // The count includes the command itself, hence "more than". "sheet 1 20" has three words
        // where more than three are needed, so it ends in the usage text. Surplus words are not
        // refused.
        for (const Command& command : COMMANDS)
            if (!options.words.empty() && options.words[0] == command.name &&
                options.words.size() > command.leastWords)
                return command.run(options);
        return TellUsage();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orbrush-levels: %s\n", error.what());
        return 2;
    }
}
