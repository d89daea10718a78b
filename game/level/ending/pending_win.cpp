#include "game/level/ending/pending_win.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/economy/subscription_manager.h"
#include "game/level/level_news.h"
#include "game/progress/global_data.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/map_messages.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PP_LAST_WON_LEVEL = "PlayedLevel";

void Tell(const WonLevel& won, WinStep step) {
    LevelNews::Won(step)(won);
}

void SaveStars(WonLevel& won) {
    const int before = LevelPlayerPrefs::GetStar(won.level);
    if (won.stars <= before)
        return;
    const int bonus = SubscriptionManager::IsGoldenSubscriptionActive() && won.playCount < 2 ? 1 : 0;
    won.newStars = GlobalData::PreviousLevelNewStar() = won.stars + bonus - before;
    GlobalData::PreviousLevelStarPosted() = true;
    Tell(won, WinStep::MoreStars);
}

void SaveStreaks(WonLevel& won) {
    Tell(won, WinStep::Streak);
    GoldPinRushHandler::GoldRushLevelUP();
    if (won.IsFirstTry()) {
        const int streak = GoldPinRushHandler::GetCurrentLevel();
        won.hasGoldPin = streak >= 0;
        LevelPlayerPrefs::SetGoldPinStatus(won.level, streak, true);
        Tell(won, WinStep::FirstTry);
    }
    Tell(won, WinStep::Newest);
}

void Save(WonLevel& won) {
    const int record = LevelPlayerPrefs::GetScore(won.level);
    won.bestScore = std::max(record, won.score);
    won.isRecord = record > 0 && won.score > record;
    App().plainStore->SetInt(PP_LAST_WON_LEVEL, won.level);
    SaveStars(won);
    Tell(won, WinStep::Any);
    if (won.isNewest)
        SaveStreaks(won);
    LevelPlayerPrefs::KeepStars(won.level, won.stars);
    LevelPlayerPrefs::SetScore(won.level, won.bestScore, true);
    LevelPlayerPrefs::SetCurrentWinStreak();
    won.opensNext = LevelPlayerPrefs::SetUnlock(won.level + 1);
    if (won.opensNext)
        MapMessages::NewestLevelWon(won.level);
}

} // namespace

/// One that an earlier level has left behind comes first.
void PendingWin::Store(const WonLevel& won) {
    Complete();
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, won);
}

std::optional<WonLevel> PendingWin::Complete() {
    std::optional<WonLevel> won = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<WonLevel>>(PP_KEY);
    if (!won)
        return won;
    GlobalData::LoadLevelData(); // stars are read off the level table
    App().obscuredStore->Together([&] {
        App().obscuredStore->DeleteKey(PP_KEY);
        Save(*won);
    });
    Tell(*won, WinStep::Saved);
    return won;
}

} // namespace orbrush
