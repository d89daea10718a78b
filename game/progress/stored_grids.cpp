#include "game/progress/stored_grids.h"

#include "engine/app/application.h"
#include "engine/store/preference_store.h"

namespace orbrush {
namespace {

struct Switch {
    bool useDownloadedLevel = false;
};

std::string KeyOf(int level) {
    return "config_level_data_" + std::to_string(level);
}

} // namespace

bool& StoredGrids::UseDownloadedLevel() {
    return App().Service<Switch>().useDownloadedLevel;
}

bool StoredGrids::ContainsLevelData(int level) {
    return App().plainStore->HasKey(KeyOf(level));
}

std::string StoredGrids::LevelData(int level) {
    return App().plainStore->GetText(KeyOf(level));
}

void StoredGrids::Keep(int level, const std::string& grid) {
    App().plainStore->SetText(KeyOf(level), grid);
}

} // namespace orbrush
