#include "tools/levels/logbook.h"

#include "tools/levels/files.h"
#include "tools/levels/pieces.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

constexpr const char* HEADER =
    "level,variant,idea,effort,stage,factor,miss,good,average,careless,fewest,good need,average need,"
    "quick,fall,gifted at once,gifted in three,gifted in a third,gifted "
    "ever,blind,ending,missed,birds,shots,average "
    "shots,"
    "star 1,star 2,star 3";

/// Each member once, for reading and writing alike.
template <typename Entry, typename Use> void ForEachField(Entry& e, Use use) {
    use(e.variant), use(e.idea), use(e.effort), use(e.stage), use(e.factor), use(e.miss);
    auto& f = e.figures;
    use(f.good), use(f.average), use(f.careless), use(f.fewest), use(f.goodNeed), use(f.averageNeed);
    use(f.quick), use(f.fall), use(f.gifted.atOnce), use(f.gifted.three), use(f.gifted.third),
        use(f.gifted.ever), use(f.blind), use(f.ending), use(f.missed);
    auto& r = e.row;
    use(r.SquirrelBirds), use(r.Balls), use(r.AverageBalls);
    use(r.StarOneScore), use(r.StarTwoScore), use(r.StarThreeScore);
}

std::string ToLine(int level, const LogEntry& entry) {
    std::ostringstream line;
    line.precision(3);
    line << level;
    ForEachField(entry, [&](const auto& field) {
        if constexpr (std::is_enum_v<std::decay_t<decltype(field)>>)
            line << ',' << int(field);
        else
            line << ',' << field;
    });
    return line.str() + '\n';
}

template <typename Number> bool ReadField(const std::string& word, Number& number) {
    const char* end = word.data() + word.size();
    const auto [last, error] = std::from_chars(word.data(), end, number);
    return error == std::errc() && last == end;
}
bool ReadField(const std::string& word, std::string& text) {
    text = word;
    return true;
}
bool ReadField(const std::string& word, Effort& effort) {
    int number = 0;
    const bool isSound =
        ReadField(word, number) && number >= int(Effort::EASY) && number <= int(Effort::HARD);
    effort = Effort(number);
    return isSound;
}

/// False when a field is missing, too much, or can't be what it should be.
bool FromLine(const std::string& text, int& level, LogEntry& entry) {
    std::istringstream line(text);
    std::string word;
    bool isSound = std::getline(line, word, ',') && ReadField(word, level) && level >= 1 && level <= LEVELS;
    ForEachField(entry, [&](auto& field) {
        isSound = isSound && std::getline(line, word, ',') && ReadField(word, field);
    });
    entry.row.Level = level;
    return isSound && line.eof() && (level <= FIRST_LESSONS || IsIdea(entry.idea));
}

} // namespace

Logbook::Logbook(std::string path) : path(std::move(path)) {
    if (!std::filesystem::exists(this->path))
        return;
    std::string text = ReadFile(this->path);
    // A line without its end was being written when the run was stopped.
    text.resize(text.rfind('\n') + 1);
    std::istringstream lines(text);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        if (number == 1 && line.starts_with("level,")) // the names of the columns
            continue;
        int level = 0;
        LogEntry entry;
        if (!FromLine(line, level, entry))
            throw std::runtime_error(this->path + ":" + std::to_string(number) + ": the line is damaged: \"" +
                                     line + "\"");
        entries[level] = entry;
    }
}

std::map<int, std::string> Logbook::Ideas() const {
    std::map<int, std::string> ideas;
    for (auto& [level, entry] : entries)
        ideas[level] = entry.idea;
    return ideas;
}

constexpr int MILD_WORLDS = 3;

bool IsTooEasyForEnd(int level, float average) {
    constexpr float CLOSE = 0.08f;
    return level > MILD_WORLDS * WORLD && average > ReachOf(level).end + CLOSE;
}

bool IsEasierThanEnd(int level) {
    return level > MILD_WORLDS * WORLD && !IsEndOfWorld(level) && !PractisesNewPiece(level);
}

void Logbook::KeepBelowEnds(std::vector<LevelPlan>& plans) const {
    for (LevelPlan& plan : plans)
        if (const auto end = entries.find(EndOfWorld(plan.level));
            IsEasierThanEnd(plan.level) && end != entries.end())
            plan.leastRate = end->second.figures.average;
}

void Logbook::Add(int level, const LogEntry& entry) {
    entries[level] = entry;
    std::ofstream file(path, std::ios::app);
    file << ToLine(level, entry);
    if (!file.flush())
        throw std::runtime_error(path + ": can't be written");
}

std::string Logbook::Text() const {
    std::string text = std::string(HEADER) + '\n';
    for (auto& [level, entry] : entries)
        text += ToLine(level, entry);
    return text;
}

void Logbook::Write() const {
    ReplaceFiles({{path, Text()}});
}

void Logbook::Exchange(const std::map<int, int>& sources) {
    const std::map<int, LogEntry> before = entries;
    for (const auto& [level, source] : sources) {
        entries[level] = before.at(source);
        entries[level].row.Level = level;
    }
}

} // namespace orbrush::levels
