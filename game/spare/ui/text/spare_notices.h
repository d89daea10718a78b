#pragma once

#include <string>
#include <string_view>

namespace orbrush {

/// More of what the game says outside of its window, see Communicator.
struct SpareNotices {
    // --- Of a boss that waits at a level, whose number follows: "BIG_BOSS", "MINION_BOSS" or "MINI_BOSS"
    static std::string GetBossNotificationTitle(std::string_view boss);
    static std::string GetBossNotificationMsg(std::string_view boss);
    // --- Of the bonus world
    static std::string GetBonusWorldNotificationTitle();
    static std::string GetBonusWorldNotificationMsg();
};

} // namespace orbrush
