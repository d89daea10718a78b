#include "game/level/level_player_prefs.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/level/global_data.h"

namespace orbrush {

int LevelPlayerPrefs::GetMaxUnlockedLevel() {
    return App().obscuredStore->GetInt(PP_MAX_UNLOCKED_LEVEL, 1);
}

bool LevelPlayerPrefs::SetUnlock(int level) {
    if (level <= GetMaxUnlockedLevel() || level > GlobalData::MAX_LEVEL + 1)
        return false;
    App().obscuredStore->SetInt(PP_MAX_UNLOCKED_LEVEL, level);
    return true;
}

int LevelPlayerPrefs::GetScore(int level) {
    return 0;
}
int LevelPlayerPrefs::GetStar(int level) {
    return level < GetMaxUnlockedLevel() ? 1 + (level * 7 + level / 3) % 3 : 0;
}
int LevelPlayerPrefs::GetGoldPinStatus(int level) {
    return level < GetMaxUnlockedLevel() && level % 9 == 4 ? 1 : -1;
}
int LevelPlayerPrefs::GetTotalStars() {
    return App().obscuredStore->GetInt("TotalStars", 0);
}

Signal<>& LevelPlayerPrefs::TotalStarsUpdate() {
    struct Notices {
        Signal<> signal;
    };
    return App().Service<Notices>().signal;
}

} // namespace orbrush
