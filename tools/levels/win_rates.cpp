#include "tools/levels/win_rates.h"

#include "tools/levels/limits.h"

#include <algorithm>
#include <cstdio>
#include <iterator>

namespace orbrush::levels {
namespace {

/// How hard the levels are beside how hard they are meant to be, from one part of the journey to the next.
void TellCurve(const Logbook& logbook, int from, int to) {
    std::printf("\nOf 100 first tries the average player wins (wanted):\n"
                "   to level        easy      medium        hard  end of world\n");
    for (int first = from; first <= to;) {
        const Reach& reach = ReachOf(first);
        const float wanted[] = {reach.easy, reach.medium, reach.hard, reach.end};
        float won[std::size(wanted)] = {}, count[std::size(wanted)] = {};
        for (const auto& [level, entry] : logbook.Entries())
            if (level >= first && level <= std::min(reach.last, to)) {
                const size_t kind = IsEndOfWorld(level) ? 3 : size_t(entry.effort) - 1;
                won[kind] += entry.figures.average;
                ++count[kind];
            }
        std::printf("%11d", reach.last);
        for (size_t kind = 0; kind < std::size(wanted); ++kind)
            if (count[kind] > 0)
                std::printf("   %3.0f (%.0f)", won[kind] / count[kind] * 100, wanted[kind] * 100);
            else
                std::printf("%12s", "-");
        std::printf("\n");
        first = reach.last + 1;
    }
}

/// How many of the hard levels, and of the ends of worlds, take their time.
void TellLengths(const Logbook& logbook, int from, int to) {
    int hard = 0, ends = 0, longHard = 0, longEnds = 0;
    for (const auto& [level, entry] : logbook.Entries())
        if (entry.effort == Effort::HARD && level >= from && level <= to) {
            const bool isLong = float(entry.row.AverageBalls) >= LEAST_TAKEN_HARD;
            ++hard, longHard += isLong;
            ends += IsEndOfWorld(level), longEnds += IsEndOfWorld(level) && isLong;
        }
    std::printf(
        "\nThe average winner takes %.0f shots or more in %d of %d hard levels, %d of %d ends of worlds\n",
        double(LEAST_TAKEN_HARD), longHard, hard, longEnds, ends);
}

} // namespace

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
    TellCurve(logbook, from, to);
    TellLengths(logbook, from, to);
}

} // namespace orbrush::levels
