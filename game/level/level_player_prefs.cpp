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

} // namespace orbrush
