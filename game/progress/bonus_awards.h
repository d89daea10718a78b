#pragma once

#include <span>

namespace orbrush {

/// The ladders of help: shots by how often a level was started.
struct BonusAwards {
    static int Award4At2(int playCount);
    static int Award4At3(int playCount);
    static int Award5At4(int playCount);
    static int Award5At5(int playCount);
};

/// What so many tries have reached on a ladder of help.
struct HelpRung {
    int playCount, balls;
};
int ClimbHelp(std::span<const HelpRung> ladder, int playCount);

} // namespace orbrush
