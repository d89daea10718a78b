#include "game/progress/bonus_awards.h"

namespace orbrush {

int ClimbHelp(std::span<const HelpRung> ladder, int playCount) {
    int balls = 0;
    for (const HelpRung& rung : ladder)
        if (playCount >= rung.playCount)
            balls = rung.balls;
    return balls;
}

int BonusAwards::Award4At2(int playCount) {
    constexpr HelpRung LADDER[] = {{2, 4}, {4, 8}, {6, 12}, {9, 20}, {12, 28}, {15, 40}, {18, 52}};
    return playCount >= 20 ? 56 + 4 * ((playCount - 20) / 5) : ClimbHelp(LADDER, playCount);
}

int BonusAwards::Award4At3(int playCount) {
    constexpr HelpRung LADDER[] = {{3, 4}, {5, 8}, {7, 12}, {9, 20}, {12, 28}, {15, 40}, {18, 52}};
    return playCount >= 20 ? Award4At2(playCount) : ClimbHelp(LADDER, playCount);
}

int BonusAwards::Award5At4(int playCount) {
    constexpr HelpRung LADDER[] = {{4, 5}, {8, 10}, {13, 15}, {18, 25}, {25, 35}, {33, 45}};
    return playCount >= 40 ? 50 + 5 * ((playCount - 40) / 10) : ClimbHelp(LADDER, playCount);
}

int BonusAwards::Award5At5(int playCount) {
    constexpr HelpRung LADDER[] = {{5, 5}, {10, 10}, {14, 15}, {18, 25}};
    return playCount >= 25 ? Award5At4(playCount) : ClimbHelp(LADDER, playCount);
}

} // namespace orbrush
