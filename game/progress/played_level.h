#pragma once

#include "game/progress/level_kind.h"

namespace orbrush {

/// The level that is played, or was played last: which one, and for whom. Whoever opens a level makes the
/// record anew, so that nothing that was agreed on for one level counts for the next:
///
///     PlayedLevel::Open(12);
///     ZibLoading::GoTo(Constants::Levels::GAME);
///
/// What an event takes for its level is saved together with the level, so that a kill can't part them:
///
///     ItemManager::Instance()->Buy(100, ReasonLabel::WagerEvent, true,
///                                  [] { PlayedLevel::Open(12, WagerLevel::NAME); });
struct PlayedLevel {
    int level = 1;
    std::string kind = LevelKind::USUAL;
    bool usesLevelUp = false;    // shots without end, once
    bool isSecondAttack = false; // the dragon comes back, and is stronger

    static PlayedLevel& Now();
    /// A level that was open until now is left.
    static PlayedLevel& Open(int level, const std::string& kind = LevelKind::USUAL);
    /// The same level of the map once more.
    static PlayedLevel& OpenAgain() { return Open(Now().level); }
    /// Has the event's level settled that is open, if any. Only the first end counts.
    static void End(LevelEnd end);

    const LevelKind& Kind() const { return *LevelKind::Find(kind); }
};

} // namespace orbrush
