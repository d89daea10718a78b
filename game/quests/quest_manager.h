#pragma once

#include "engine/base/vector.h"
#include "game/core/singleton.h"
#include "game/quests/quest.h"

#include <array>
#include <map>
#include <optional>

namespace orbrush {

class LevelPlay;
enum class BoostType;
struct WonLevel;

/// The player's quest: begins a new one each day, counts what is done in levels, and pays. Every change is
/// saved at once, what is paid in one step with the mark that it was.
class ZibQuestManager : public ZibSingleton<ZibQuestManager> {
public:
    static constexpr double EXPIRE_DURATION_HOUR = 2;   // to reach the tasks
    static constexpr float COOLDOWN_DURATION_HOUR = 12; // from one quest for a video to the next
    static constexpr const char* PP_KEY_ACTIVE_QUEST = "ZibQuestManager.PP_KEY_ACTIVE_QUEST"; // once
    static constexpr const char* PP_KEY_ACTIVE_QUEST_NEW = "ZibQuestManager.PP_KEY_ACTIVE_QUEST_NEW";
    static constexpr const char* PP_FINISH_COOLDOWN_KEY = "ZibQuestManager.COOLDOWN_KEY";
    static constexpr int LONGEST_STREAK = 4;

    static bool IsUnlocked();
    /// A quest from an earlier version of the game, whose tasks may be reached all day.
    static bool IsOlderUser();
    static int QuestWinStreak();
    static void SetQuestWinStreak(int streak);

    /// Null before the first one.
    const ZibQuest* ActiveQuest() const { return activeQuest ? &*activeQuest : nullptr; }
    /// Whether it is time for a new one.
    bool IsAvailable() const { return !activeQuest || !activeQuest->IsActive(); }
    bool IsAnythingToClaim() const { return IsUnlocked() && activeQuest && activeQuest->IsAnythingToClaim(); }
    bool CanRefresh() const;

    void IntitializeNewQuest();
    /// For a video, and for testers.
    void RefreshQuest();

    // --- Pay once, from where the player has pressed; false when there is nothing to pay, or not any more
    bool ClaimTask(size_t index, std::optional<Vec3> from = {});
    bool ClaimReward(std::optional<Vec3> from = {});

    // --- The pop-up
    Ref<Object> ShowEventStartPopUp(); // with a new quest
    Ref<Object> ShowEventInfoPopUp();
    /// How far a task was when the player looked at it last.
    int& SeenCount(const ZibQuestTask& task) { return seenCounts[task.identifier]; }

    void Init() override;

private:
    static constexpr const char* resourceName = "ZibQuestUI[OFF]";

    void LevelBegins(LevelPlay& play);
    void LevelKept(const LevelPlay& play, WonLevel& won);
    void LevelWon(const WonLevel& won);
    void BoostUsed(BoostType boost);
    void ClearBallBursed(int level = 0);
    bool IsRunning() const { return activeQuest && !activeQuest->IsExpired(); }
    void IncrementWinStreak();
    void PayWhatIsLeft();
    void CompleteQuest(); // for testers
    void SaveQuest();

    std::optional<ZibQuest> activeQuest;
    Ref<Object> questUI; // opened last
    std::map<std::string, int> seenCounts;
    std::array<int, 8> burstInReplays{}; // by colour: they count with the next new level
    bool isLevelOpen = false;
};

} // namespace orbrush
