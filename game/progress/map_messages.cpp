#include "game/progress/map_messages.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr const char* PP_NEW_LEVEL = "MapMessages.NewLevel";
constexpr const char* PP_TREASURE_DUE = "MapMessages.TreasureDue";
constexpr const char* PP_GATE_OPENED = "MapMessages.GateOpened";
} // namespace

MapMessages::Messages::Messages() {
    const int opened = App().obscuredStore->GetInt(PP_NEW_LEVEL);
    if (opened < 1 || opened != std::min(LevelPlayerPrefs::GetMaxUnlockedLevel(), GlobalData::MAX_LEVEL))
        return;
    newUnlockedLevel = opened;
    lastVisit = opened - 1;
    needUpdateMoveSquirrelIcon = true;
}

MapMessages::Messages& MapMessages::Told() {
    return App().Service<Messages>();
}

void MapMessages::NewestLevelWon(int level) {
    const int opened = std::min(level + 1, GlobalData::MAX_LEVEL);
    NewUnlockedLevel() = opened;
    LastVisit() = level;
    NeedUpdateMoveSquirrelIcon() = true;
    App().obscuredStore->SetInt(PP_NEW_LEVEL, opened);
    App().obscuredStore->DeleteKey(PP_GATE_OPENED);
    if (HasTreasure(opened))
        App().obscuredStore->SetInt(PP_TREASURE_DUE, opened);
}

void MapMessages::FartherLevelOpened(int level) {
    NewUnlockedLevel() = level;
    LastVisit() = level - 1;
    App().obscuredStore->SetInt(PP_NEW_LEVEL, level);
}

void MapMessages::NewLevelShown() {
    LastVisit() = std::exchange(NewUnlockedLevel(), -1);
    App().obscuredStore->DeleteKey(PP_NEW_LEVEL);
}

int MapMessages::TreasureDue() {
    return App().obscuredStore->GetInt(PP_TREASURE_DUE);
}

void MapMessages::TreasureOpened() {
    App().obscuredStore->DeleteKey(PP_TREASURE_DUE);
}

bool MapMessages::IsGateOpened() {
    return App().obscuredStore->GetInt(PP_GATE_OPENED) != 0;
}

void MapMessages::GateOpened() {
    App().obscuredStore->SetInt(PP_GATE_OPENED, 1);
}

void MapMessages::ShowPlayDialog(int level) {
    NeedShowPlayDialog() = true;
    QueuedLevel() = std::clamp(level, 1, GlobalData::MAX_LEVEL);
    QueuedStar() = LevelPlayerPrefs::GetStar(QueuedLevel());
    QueuedHighScore() = LevelPlayerPrefs::GetScore(QueuedLevel());
}

} // namespace orbrush
