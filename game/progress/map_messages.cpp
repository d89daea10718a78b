#include "game/progress/map_messages.h"

#include "engine/app/application.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"

#include <algorithm>

namespace orbrush {

MapMessages::Messages& MapMessages::Told() {
    return App().Service<Messages>();
}

void MapMessages::ShowPlayDialog(int level) {
    NeedShowPlayDialog() = true;
    QueuedLevel() = std::clamp(level, 1, GlobalData::MAX_LEVEL);
    QueuedStar() = LevelPlayerPrefs::GetStar(QueuedLevel());
    QueuedHighScore() = LevelPlayerPrefs::GetScore(QueuedLevel());
}

} // namespace orbrush
