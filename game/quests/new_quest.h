#pragma once

#include "game/quests/quest.h"

#include <optional>

namespace orbrush {

/// What a new quest asks for and gives, by the player's level and by how many were won in a row.
class NewQuest {
public:
    /// From now on, with tasks that are all different.
    static ZibQuest Make(int winStreak);

    // None when there is nothing of the kind for this player.
    static std::optional<ZibQuestTask> newBubbleTask();
    static std::optional<ZibQuestTask> newStarsTask();
    static std::optional<ZibQuestTask> newBoostTask();

    // By the number of tasks
    static int GetPowerupQuantity(int cnt);
    static int GetGemsQuantity(int cnt);
    static int GetTaskGems(int cnt); // for each of them; longer quests pay less a task
};

} // namespace orbrush
