#include "tools/levels/win_rates.h"

#include <algorithm>
#include <cstdio>

namespace orbrush::levels {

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
