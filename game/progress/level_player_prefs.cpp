#include "game/progress/level_player_prefs.h"

#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"
#include "game/services/constants.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PP_CURRENT_STREAK = "CurrentWinStreak";
constexpr const char* PP_HIGHEST_STREAK = "HighestWinStreak";
constexpr const char* PP_TOTAL_STARS = "TotalStars";
constexpr const char* PP_TOTAL_GOLD_PINS = "TotalGoldPins";
constexpr int HIGHEST_UNLOCK = GlobalData::MAX_LEVEL + 1; // what a won last level opens

int LastOpenLevel() {
    return std::clamp(LevelPlayerPrefs::GetMaxUnlockedLevel(), 1, GlobalData::MAX_LEVEL);
}

struct EarlierTables {
    std::map<int, LevelConfigData> lowest = LevelFiles(App().options.resources).ReadLowestTargets().Data;
};

/// What a score was worth by the kindest of the tables that players have had before today's.
int StarsByEarlierTables(int level, int score) {
    if (score == 0)
        return 0;
    if (level > GlobalData::MAX_GRID_LEVEL && !GlobalData::LevelConfigDataMap().empty())
        if (const LevelConfigData* played = GlobalData::GetLevelConfig(level))
            level = played->Level;
    const std::map<int, LevelConfigData>& lowest = App().Service<EarlierTables>().lowest;
    const auto row = lowest.find(level);
    return row == lowest.end() ? 0 : StarsFor(score, row->second.StarTargets());
}

} // namespace

void GoldPinMap::Describe(Members& m) {
    m.Add("level", &GoldPinMap::level);
}

// --- Keeping them

void LevelPlayerPrefs::Init() {
    Records().Read();
    App().scenes.Loaded.Add(this, &LevelPlayerPrefs::OnSceneLoaded);
}

void LevelPlayerPrefs::Save() {
    if (Records().hasUnsaved)
        SaveData();
}

/// Scores that wait to be saved must not be lost to older ones.
void LevelPlayerPrefs::RefreshPause() {
    if (!Records().hasUnsaved)
        Records().Read();
}

LevelPlayerPrefs::State::State()
    : stars{PP_TOTAL_STARS, [](int level) { return GetStar(level); }},
      goldPins{PP_TOTAL_GOLD_PINS, [](int level) { return int(IsGoldPinAvailable(level)); }} {
    Read();
}

void LevelPlayerPrefs::State::Read() {
    scores = ZibJsonConvert::DeserializeObscuredPrefs(PP_LEVEL_SCORE_MAP, scores);
    earnedStars = ZibJsonConvert::DeserializeObscuredPrefs(PP_EARNED_STARS, earnedStars);
    pins = ZibJsonConvert::DeserializeObscuredPrefs(PP_PLAYED_LEVEL_MAP, pins);
}

void LevelPlayerPrefs::OnSceneLoaded(Scene& scene, bool isAdded) {
    if (!isAdded && scene.buildIndex == Constants::Levels::MAP)
        Save();
}

void LevelPlayerPrefs::SaveData() {
    State& state = Records();
    App().obscuredStore->Together([&] {
        ZibJsonConvert::SerializeObscuredPrefs(PP_LEVEL_SCORE_MAP, state.scores);
        ZibJsonConvert::SerializeObscuredPrefs(PP_EARNED_STARS, state.earnedStars);
        ZibJsonConvert::SerializeObscuredPrefs(PP_PLAYED_LEVEL_MAP, state.pins);
    });
    state.hasUnsaved = false;
}

// --- Scores and stars

int LevelPlayerPrefs::GetScore(int level) {
    const auto found = Records().scores.find(level);
    return found == Records().scores.end() ? 0 : found->second;
}

int LevelPlayerPrefs::GetStar(int level, int score) {
    if (LastOpenLevel() < level)
        return 0;
    const LevelConfigData* row = GlobalData::GetLevelConfig(level);
    if (!row) {
        ZibLog::Error("Invalid GetStar for: " + std::to_string(level) + " : " +
                      std::to_string(GlobalData::Level()));
        return 0;
    }
    return StarsFor(score, row->StarTargets());
}

int LevelPlayerPrefs::GetStar(int level) {
    const int stars = GetStar(level, GetScore(level));
    return LastOpenLevel() < level ? 0 : std::max(stars, EarnedStars(level));
}

/// The stars that a level gave when it was won, whatever its table says today.
int LevelPlayerPrefs::EarnedStars(int level) {
    if (const auto earned = Records().earnedStars.find(level); earned != Records().earnedStars.end())
        return earned->second;
    return StarsByEarlierTables(level, GetScore(level));
}

int LevelPlayerPrefs::GetScoreForStar(int level, int star) {
    const LevelConfigData* row = GlobalData::GetLevelConfig(level);
    return !row ? 0 : star <= 1 ? row->StarOneScore : star == 2 ? row->StarTwoScore : row->StarThreeScore;
}

void LevelPlayerPrefs::KeepStars(int level, int stars) {
    Records().earnedStars[level] = std::max(EarnedStars(level), stars);
    Records().hasUnsaved = Records().stars.isPending = true;
}

void LevelPlayerPrefs::SetScore(int level, int score, bool saveData) {
    if (score < GetScore(level))
        return;
    // Without a table, what the score is worth is found out when somebody asks.
    const LevelConfigData* row =
        GlobalData::LevelConfigDataMap().empty() ? nullptr : GlobalData::GetLevelConfig(level);
    if (row)
        KeepStars(level, StarsFor(score, row->StarTargets()));
    Records().scores[level] = score;
    Records().hasUnsaved = Records().stars.isPending = true;
    if (saveData)
        SaveData();
}

void LevelPlayerPrefs::TakeOverScore(int level, int score) {
    if (score <= GetScore(level))
        return;
    if (const int stars = StarsByEarlierTables(level, score))
        KeepStars(level, stars);
    SetScore(level, score, false);
}

void LevelPlayerPrefs::DeleteScore(int level, bool saveData) {
    Records().stars.isPending = true;
    Records().earnedStars.erase(level);
    if (!Records().scores.erase(level))
        return;
    Records().hasUnsaved = true;
    if (saveData)
        SaveData();
}

// --- Gold pins

int LevelPlayerPrefs::GetGoldPinStatus(int level) {
    const auto found = Records().pins.find(level);
    return found == Records().pins.end() ? -1 : found->second.level;
}

void LevelPlayerPrefs::SetGoldPinStatus(int level, int goldPinLevel, bool saveData) {
    Records().pins[level].level = goldPinLevel;
    Records().hasUnsaved = Records().goldPins.isPending = true;
    if (saveData)
        SaveData();
}

// --- Totals

int LevelPlayerPrefs::GetTotalStars() {
    return Get(Records().stars);
}

int LevelPlayerPrefs::GetTotalGoldPins() {
    return Get(Records().goldPins);
}

int LevelPlayerPrefs::Get(Total& total) {
    if (HasInstance())
        Instance()->StartRoutine(Instance()->Count(total));
    return App().obscuredStore->GetInt(total.key);
}

/// A score that changes while it counts has it count again.
Routine LevelPlayerPrefs::Count(Total& total) {
    if (total.counter)
        co_return;
    total.counter = this;
    while (std::exchange(total.isPending, false)) {
        int sum = 0;
        for (int level = 1, last = LastOpenLevel(); level <= last; ++level) {
            if (level % FRAME_MAX == 0)
                co_await NextFrame();
            sum += total.of(level);
        }
        App().obscuredStore->SetInt(total.key, sum);
        if (&total == &Records().stars)
            TotalStarsUpdate();
    }
    total.counter = nullptr;
}

// --- Open levels

int LevelPlayerPrefs::GetMaxUnlockedLevel() {
    return App().obscuredStore->GetInt(PP_MAX_UNLOCKED_LEVEL, 1);
}

bool LevelPlayerPrefs::SetUnlock(int level) {
    const bool wasClosed = GetMaxUnlockedLevel() < level;
    if (wasClosed)
        SetMaxUnlockedLevel(level);
    return wasClosed;
}

void LevelPlayerPrefs::SetMaxUnlockedLevel(int level) {
    if (level <= HIGHEST_UNLOCK)
        App().obscuredStore->SetInt(PP_MAX_UNLOCKED_LEVEL, level);
}

void LevelPlayerPrefs::DeleteUnlock(int level) {
    if (level > 1 && GetUnlock(level))
        SetMaxUnlockedLevel(level - 1);
}

// --- Levels won in a row

int LevelPlayerPrefs::GetCurrentWinStreak() {
    return App().obscuredStore->GetInt(PP_CURRENT_STREAK);
}

int LevelPlayerPrefs::GetHighestWinStreak() {
    return App().obscuredStore->GetInt(PP_HIGHEST_STREAK);
}

void LevelPlayerPrefs::SetCurrentWinStreak() {
    const int streak = GetCurrentWinStreak() + 1;
    App().obscuredStore->SetInt(PP_CURRENT_STREAK, streak);
    App().obscuredStore->SetInt(PP_HIGHEST_STREAK, std::max(streak, GetHighestWinStreak()));
}

void LevelPlayerPrefs::SetCurrentWinStreakToZero() {
    App().obscuredStore->SetInt(PP_CURRENT_STREAK, 0);
}

} // namespace orbrush
