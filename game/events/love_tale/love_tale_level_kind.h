#pragma once

#include "game/progress/played_level.h"

namespace orbrush {

/// A level of the love tale: one of the game's, but what comes of it is the tale's alone.
class LoveTaleLevelKind : public LevelKind {
public:
    static constexpr const char* NAME = "LoveTales";
    static bool IsPlayed() { return PlayedLevel::Now().Kind().Name() == NAME; }

    std::string Name() const override { return NAME; }
    std::string GameType() const override { return "LoveTale"; }
    std::string Title(int level) const override;
    bool IsOnTheWay() const override { return false; }
    bool HasStakes() const override { return false; }
    std::string LossWarning() const override;
    void Settle(LevelEnd end) const override;
    bool ShowResult(bool won) const override;
};

} // namespace orbrush
