#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <map>

namespace orbrush {

/// The gold pin of a level: how far the pin rush was when the level was first won.
struct GoldPinMap {
    int level = -1; // below 0: none
    bool IsAvailable() const { return level >= 0; }
    static void Describe(Members& members);
};

/// The player's progress through the levels: best scores, gold pins, the highest level that is open, and
/// streaks of won levels. Stars follow from the best score, but those that were won stay when a new level
/// table asks for more.
class LevelPlayerPrefs : public ZibSingleton<LevelPlayerPrefs> {
public:
    static constexpr int FRAME_MAX = 200; // levels that a recount looks at in one frame
    static constexpr const char* PP_LEVEL_SCORE_MAP = "LevelPlayerPrefs.PP_LEVEL_SCORE_MAP";
    static constexpr const char* PP_EARNED_STARS = "LevelPlayerPrefs.PP_EARNED_STARS";
    static constexpr const char* PP_PLAYED_LEVEL_MAP = "LevelPlayerPrefs.PP_PLAYED_LEVEL_MAP";
    static constexpr const char* PP_MAX_UNLOCKED_LEVEL = "MaxUnlockedLevel";

    static const std::map<int, int>& LevelScoreMap() { return Records().scores; }
    static const std::map<int, GoldPinMap>& GoldPinMapData() { return Records().pins; }
    /// For the synchronisation with another device, while it writes scores.
    static bool& LevelScoreSyncInProgress() { return Records().isScoreSyncInProgress; }
    static bool& StarsUpdateInProgress() { return Records().isStarsUpdateInProgress; }
    static constexpr Notice<> TotalStarsUpdate;

    // --- Scores and stars
    static int GetScore(int level);
    static int GetStar(int level);            // both give 0 for levels that aren't open
    static int GetStar(int level, int score); // by the level table of today
    static int GetScoreForStar(int level, int star);
    /// Those of a win count, even if the level table has asked for more since.
    static void KeepStars(int level, int stars);
    /// A lower score changes nothing. Many in a row may be saved at the end of them, by SaveData.
    static void SetScore(int level, int score, bool saveData = true);
    /// The same for one from another device, where it may have been won by an earlier level table. Not saved
    /// yet.
    static void TakeOverScore(int level, int score);
    static void DeleteScore(int level, bool saveData = true);
    static void SaveData();

    // --- Gold pins
    static int GetGoldPinStatus(int level); // -1 for none
    static bool IsGoldPinAvailable(int level) { return GetGoldPinStatus(level) >= 0; }
    static void SetGoldPinStatus(int level, int goldPinLevel, bool saveData = true);

    // --- Open levels
    static int GetMaxUnlockedLevel();
    static bool GetUnlock(int level) { return GetMaxUnlockedLevel() >= level; }
    /// Only ever raises it. Tells whether the level was closed until now.
    static bool SetUnlock(int level);
    static void SetMaxUnlockedLevel(int level);
    static void DeleteUnlock(int level);

    // --- Levels won in a row
    static int GetCurrentWinStreak();
    static int GetHighestWinStreak();
    static void SetCurrentWinStreak(); // one more
    static void SetCurrentWinStreakToZero();

    /// The last count. One that is out of date is made anew over the next frames, and TotalStarsUpdate tells.
    static int GetTotalStars();
    static int GetTotalGoldPins();

    void Init() override;
    void Save() override;
    void RefreshPause() override;

private:
    /// Over all open levels. What is stored of it may be out of date.
    struct Total {
        const char* key;
        int (*of)(int level);
        bool isPending = true; // the last game may not have come to it
        Ref<LevelPlayerPrefs> counter = {};
    };
    struct State {
        State(); // reads what is stored: nobody may write over records that were never read
        void Read();
        std::map<int, int> scores;
        std::map<int, int> earnedStars; // none for scores from before these were kept
        std::map<int, GoldPinMap> pins;
        Total stars, goldPins;
        bool hasUnsaved = false;
        bool isScoreSyncInProgress = false, isStarsUpdateInProgress = false;
    };
    static State& Records() { return App().Service<State>(); }

    static int EarnedStars(int level);
    void OnSceneLoaded(Scene& scene, bool isAdded);
    static int Get(Total& total);
    Routine Count(Total& total);
};

} // namespace orbrush
