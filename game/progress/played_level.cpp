#include "game/progress/played_level.h"

#include "engine/app/application.h"

namespace orbrush {

PlayedLevel& PlayedLevel::Now() {
    return App().Service<PlayedLevel>();
}

PlayedLevel& PlayedLevel::Open(int level, std::shared_ptr<const LevelKind> kind) {
    PlayedLevel opened;
    opened.level = level;
    if (kind)
        opened.kind = std::move(kind);
    return Now() = std::move(opened);
}

} // namespace orbrush
