#include "tools/levels/logbook.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

constexpr const char* HEADER =
    "level,variant,idea,effort,stage,factor,miss,good,average,careless,fewest,good need,average need,"
    "quick,fall,gifted at once,gifted three,gifted third,blind,ending,birds,shots,average shots,star 1,star "
    "2,star "
    "3";

/// Each member once, for reading and writing alike.
template <typename Entry, typename Use> void ForEachField(Entry& e, Use use) {
    use(e.variant), use(e.idea), use(e.effort), use(e.stage), use(e.factor), use(e.miss);
    auto& f = e.figures;
    use(f.good), use(f.average), use(f.careless), use(f.fewest), use(f.goodNeed), use(f.averageNeed);
    use(f.quick), use(f.fall), use(f.gifted.atOnce), use(f.gifted.three), use(f.gifted.third), use(f.blind),
        use(f.ending);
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

bool FromLine(const std::string& text, int& level, LogEntry& entry) {
    std::istringstream line(text);
    std::string word;
    bool isWhole = bool(std::getline(line, word, ','));
    level = std::atoi(word.c_str());
    ForEachField(entry, [&](auto& field) {
        using Field = std::decay_t<decltype(field)>;
        isWhole = isWhole && std::getline(line, word, ',');
        if constexpr (std::is_same_v<Field, std::string>)
            field = word;
        else
            field = Field(std::atof(word.c_str()));
    });
    entry.row.Level = level;
    return isWhole && level > 0;
}

} // namespace

Logbook::Logbook(std::string path) : path(std::move(path)) {
    std::ifstream file(this->path);
    std::string line;
    std::getline(file, line);
    // A line without its end was being written when the run was stopped.
    while (std::getline(file, line) && !file.eof())
        if (LogEntry entry; true)
            if (int level = 0; FromLine(line, level, entry))
                entries[level] = entry;
}

std::map<int, std::string> Logbook::Ideas() const {
    std::map<int, std::string> ideas;
    for (auto& [level, entry] : entries)
        ideas[level] = entry.idea;
    return ideas;
}

void Logbook::Add(int level, const LogEntry& entry) {
    entries[level] = entry;
    std::ofstream file(path, std::ios::app);
    file << ToLine(level, entry);
    if (!file.flush())
        throw std::runtime_error(path + ": can't be written");
}

void Logbook::Write() const {
    const std::string fresh = path + ".new"; // so that a run that is stopped here loses nothing
    std::ofstream file(fresh);
    file << HEADER << '\n';
    for (auto& [level, entry] : entries)
        file << ToLine(level, entry);
    if (!file.flush())
        throw std::runtime_error(fresh + ": can't be written");
    std::filesystem::rename(fresh, path);
}

void TellWinRates(const Logbook& logbook, int from, int to) {
    std::printf("         levels   good  average (lowest)  careless  shots  idea's factor below 1.2\n");
    for (Effort effort : {Effort::EASY, Effort::MEDIUM, Effort::HARD}) {
        float count = 0, good = 0, average = 0, lowest = 1, careless = 0, shots = 0;
        int weak = 0;
        for (auto& [level, entry] : logbook.Entries()) {
            if (entry.effort != effort || level < from || level > to)
                continue;
            ++count;
            good += entry.figures.good;
            average += entry.figures.average;
            lowest = std::min(lowest, entry.figures.average);
            careless += entry.figures.careless;
            shots += float(entry.row.Balls);
            weak += entry.factor > 0.83f && entry.factor < 1.2f;
        }
        if (count > 0)
            std::printf("%-8s %6.0f   %.2f     %.2f   (%.2f)      %.2f   %4.1f  %d\n",
                        effort == Effort::EASY     ? "easy"
                        : effort == Effort::MEDIUM ? "medium"
                                                   : "hard",
                        count, good / count, average / count, lowest, careless / count, shots / count, weak);
    }
}

} // namespace orbrush::levels
