#include "tools/levels/checking.h"

#include "tools/levels/files.h"
#include "tools/levels/hand_drawn.h"
#include "tools/levels/likeness.h"
#include "tools/levels/limits.h"
#include "tools/levels/moods.h"
#include "tools/levels/parallel.h"
#include "tools/levels/pieces.h"
#include "tools/levels/played_faults.h"
#include "tools/levels/replay.h"
#include "tools/levels/sound_boards.h"
#include "tools/levels/texture.h"
#include "tools/levels/win_rates.h"

#include <algorithm>
#include <cstdio>
#include <iterator>

namespace orbrush::levels {
namespace {

constexpr float MOST_MIRRORED = 0.25f; // of all boards
constexpr float CONFETTI = 0.45f;      // of the coloured bubbles alone in their colour
constexpr float PATCHWORK = 1.9f;      // bubbles in the usual area of a colour

struct Drawn {
    MapData mapData;
    Appearance appearance;
    std::vector<std::string> faults;
    size_t sound = 0; // its number, once it was played without a fault
};

/// The proof of the first lessons' ideas is that nothing else can be done there.
Proof ProofOf(const LogEntry& entry, int level) {
    return level <= FIRST_LESSONS ? Proof::CLOSED : FindIdea(entry.idea)->proof;
}

/// With rules it is played, too, unless it is known to be sound.
Drawn LookAt(int level, const LevelFiles& files, const Logbook& logbook, const PointRules* rules,
             const SoundBoards& known) {
    Drawn drawn;
    auto found = logbook.Entries().find(level);
    if (found == logbook.Entries().end() || !files.ReadGrid(level, drawn.mapData, &drawn.faults)) {
        drawn.faults.push_back("it is missing");
        return drawn;
    }
    const LogEntry& entry = found->second;
    drawn.appearance = AppearanceOf(drawn.mapData);
    for (const auto& faults :
         {BrokenLimits(level, ProofOf(entry, level), entry.factor, entry.figures, entry.row),
          BoardFaults(drawn.mapData, entry.row)})
        drawn.faults.insert(drawn.faults.end(), faults.begin(), faults.end());
    if (const Texture texture = TextureOf(CanvasOf(drawn.mapData)); level > FIRST_LESSONS) {
        if (texture.Confetti() > CONFETTI)
            drawn.faults.push_back("its colours lie about like confetti");
        if (texture.AreaSize() < PATCHWORK)
            drawn.faults.push_back("it is a patchwork of colours");
        for (std::string& fault : ShapeFaults(drawn.mapData))
            drawn.faults.push_back(std::move(fault));
    }
    const size_t number = SoundBoards::NumberOf(level, drawn.mapData, entry);
    if (!rules || known.Has(number))
        return drawn;
    const bool mayNeedBounces = level > FIRST_LESSONS && IsAboutBounces(*FindIdea(entry.idea));
    const std::vector<std::string> played = PlayedFaults(level, drawn.mapData, entry.effort, mayNeedBounces,
                                                         entry.row.Balls, entry.figures, *rules);
    drawn.faults.insert(drawn.faults.end(), played.begin(), played.end());
    if (played.empty())
        drawn.sound = number;
    return drawn;
}

/// A level nearby that has the same idea, or one that looks like it; 0 for none. Of two such levels the one
/// has to change whose idea isn't settled, else the later.
int ShowsIdeaOf(const Logbook& logbook, const HandDrawn& byHand, int level) {
    const auto& entries = logbook.Entries();
    const auto own = entries.find(level);
    const auto isSettled = [&byHand](int level) {
        return level <= FIRST_LESSONS || byHand.grids.count(level) || level % WORLD == 0 ||
               PractisesNewPiece(level) || BringsNewPiece(level);
    };
    if (own == entries.end() || isSettled(level))
        return 0;
    const int pause = level <= WORLD ? 1 : PAUSE; // the players know few ideas yet
    for (int other = level - pause; other <= level + pause; ++other)
        if (const auto entry = entries.find(other);
            entry != entries.end() && other > FIRST_LESSONS && other != level &&
            (other < level || isSettled(other)) &&
            LookAlike(*FindIdea(own->second.idea), *FindIdea(entry->second.idea)))
            return other;
    return 0;
}

bool IsHarderThanEnd(const Logbook& logbook, int level) {
    constexpr float CHANCE = 0.03f; // one deviation in the games that are counted
    const auto own = logbook.Entries().find(level), end = logbook.Entries().find(EndOfWorld(level));
    return IsEasierThanEnd(level) && own != logbook.Entries().end() && end != logbook.Entries().end() &&
           !IsTooEasyForEnd(end->first, end->second.figures.average) && // else the end has to change
           own->second.figures.average < end->second.figures.average - CHANCE;
}

/// The end of a world may keep its idea, as may whoever has it first.
bool ComesTooOften(const Logbook& logbook, int level) {
    const int end = EndOfWorld(level);
    const auto own = logbook.Entries().find(level);
    if (level == end || PractisesNewPiece(level) || BringsNewPiece(level) || own == logbook.Entries().end())
        return false;
    int others = 0;
    for (int other = end - WORLD + 1; other <= end; ++other)
        if (const auto entry = logbook.Entries().find(other); entry != logbook.Entries().end())
            others += (other < level || other == end) && entry->second.idea == own->second.idea;
    return others >= MOST_OF_ONE_IDEA;
}

} // namespace

static std::vector<Drawn> LookAtAll(const Options& options, const LevelFiles& files, const Logbook& logbook,
                                    const PointRules& rules) {
    std::vector<Drawn> all(LEVELS + 1);
    SoundBoards sound(options.soundBoards, files);
    InParallel(LEVELS, options.threads, [&](int i) {
        all[size_t(i) + 1] = LookAt(i + 1, files, logbook, options.Wants(i + 1) ? &rules : nullptr, sound);
    });
    for (const Drawn& drawn : all)
        if (drawn.sound)
            sound.Add(drawn.sound);
    sound.Write();
    return all;
}

/// By level, what it repeats of those before it. To compare all of them takes a minute of one core.
static std::vector<std::vector<std::string>> FindRepeated(const std::vector<Drawn>& all, int threads) {
    std::vector<std::vector<std::string>> repeated(all.size());
    InParallel(int(all.size()), threads, [&](int level) {
        for (int other = FIRST_LESSONS + 1; other < level; ++other)
            if (const std::string what =
                    WhatRepeats(all[size_t(level)].appearance, all[size_t(other)].appearance, level - other);
                !what.empty())
                repeated[size_t(level)].push_back(what + std::to_string(other));
    });
    return repeated;
}

std::set<int> FindUnsound(const Options& options, const LevelFiles& files, const Logbook& logbook,
                          const PointRules& rules) {
    const std::vector<Drawn> all = LookAtAll(options, files, logbook, rules);
    std::set<int> unsound;
    for (int level = 1; level <= LEVELS; ++level)
        if (!all[size_t(level)].faults.empty())
            unsound.insert(level);
    return unsound;
}

LevelFaults FindFaults(const Options& options, const LevelFiles& files, const Logbook& logbook,
                       const PointRules& rules) {
    const std::vector<Drawn> all = LookAtAll(options, files, logbook, rules);
    const HandDrawn byHand = ReadHandDrawn(options.sources);
    LevelFaults faults;
    const std::map<int, std::string> outOfMood =
        FindOutOfMood(logbook, ReadWorlds(options.sources), byHand.ideas);
    std::vector<std::vector<std::string>> repeated = FindRepeated(all, options.threads);
    std::map<std::string, int> seen;
    for (int level = 1; level <= LEVELS; ++level) {
        const Drawn& drawn = all[size_t(level)];
        std::vector<std::string> own = drawn.faults;
        const bool isEmpty = drawn.mapData.BubbleData.empty();
        if (auto [other, isNew] = seen.emplace(Fingerprint(drawn.mapData), level); !isNew && !isEmpty)
            own.push_back("it is level " + std::to_string(other->second) + " again");
        const bool isFree = level > FIRST_LESSONS && !byHand.grids.count(level);
        if (isFree)
            std::ranges::move(repeated[size_t(level)], std::back_inserter(own));
        if (const int other = ShowsIdeaOf(logbook, byHand, level))
            own.push_back("its idea comes too soon after or before level " + std::to_string(other));
        if (const auto found = outOfMood.find(level); found != outOfMood.end())
            own.push_back(found->second);
        if (const auto entry = logbook.Entries().find(level);
            IsEndOfWorld(level) && isFree && entry != logbook.Entries().end() &&
            IsTooEasyForEnd(level, entry->second.figures.average))
            own.push_back("it is too easy for the end of a world");
        if (ComesTooOften(logbook, level))
            own.push_back("its world has its idea five times without it");
        if (IsHarderThanEnd(logbook, level))
            own.push_back(HARDER_THAN_END);
        if (!own.empty())
            faults[level] = own;
    }
    return faults;
}

bool NeedsOtherFigures(const std::vector<std::string>& faults) {
    return std::ranges::all_of(faults, [](const std::string& fault) {
        return fault.starts_with(SAME_ROOF) || fault.starts_with(SAME_PENDANT);
    });
}

bool CheckLevels(const Options& options) {
    LevelFiles files(options.resources);
    const PointRules rules = ReadPointRules(files);
    LevelConfigFileData table = files.ReadTable();
    std::vector<std::string> general = table.faults;
    Logbook logbook(options.sources + "/logbook.csv");
    int mirrored = 0;
    size_t boards = std::hash<std::string>()(ReadFile(options.sources + "/worlds.csv") + logbook.Text());
    for (auto& [level, entry] : logbook.Entries()) {
        if (auto row = table.Data.find(level); row == table.Data.end() || !(row->second == entry.row))
            general.push_back("level " + std::to_string(level) + ": the table and the logbook differ");
        MapData mapData;
        mirrored += files.ReadGrid(level, mapData) && IsMirrored(mapData);
        if (options.Wants(level))
            boards = boards * 31 + SoundBoards::NumberOf(level, mapData, entry);
    }
    if (float(mirrored) > float(LEVELS) * MOST_MIRRORED)
        general.push_back(std::to_string(mirrored) + " boards are mirrored left to right: too many");

    for (const std::string& fault : general)
        std::printf("%s\n", fault.c_str());
    LevelFaults all = FindFaults(options, files, logbook, rules);
    if (SoundBoards sound(options.soundBoards, files); !sound.Has(boards)) {
        const std::map<int, std::string> outdated = FindOutdated(options, files, logbook, rules);
        for (const auto& [level, fault] : outdated)
            all[level].push_back(fault);
        if (outdated.empty()) {
            sound.Add(boards);
            sound.Write();
        }
    }
    size_t faulty = 0;
    for (const auto& [level, faults] : all) {
        if (!options.Wants(level))
            continue;
        ++faulty;
        for (const std::string& fault : faults)
            std::printf("level %d: %s\n", level, fault.c_str());
    }
    std::printf("%zu levels are not as they should be\n\n", faulty);
    TellWinRates(logbook, options.From(), options.To());
    TellMoods(logbook, ReadWorlds(options.sources), options.From(), options.To());
    return general.empty() && faulty == 0;
}

} // namespace orbrush::levels
