#pragma once

#include "game/progress/level_kind.h"

#include <memory>

namespace orbrush {

/// The level that is played, or was played last: which one, and for whom. Whoever opens a level makes the
/// record anew, so that nothing that was agreed on for one level counts for the next:
///
///     PlayedLevel::Open(12);
///     ZibLoading::GoTo(Constants::Levels::GAME);
struct PlayedLevel {
    int level = 1;
    std::shared_ptr<const LevelKind> kind = std::make_shared<LevelKind>();
    bool usesLevelUp = false;    // shots without end, once
    bool isSecondAttack = false; // the dragon comes back, and is stronger

    static PlayedLevel& Now();
    static PlayedLevel& Open(int level, std::shared_ptr<const LevelKind> kind = nullptr);
    /// The same level once more.
    static PlayedLevel& OpenAgain() { return Open(Now().level, Now().kind); }

    const LevelKind& Kind() const { return *kind; }
};

} // namespace orbrush
