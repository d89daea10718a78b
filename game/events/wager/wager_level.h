#pragma once

#include "game/progress/played_level.h"

namespace orbrush {

/// A level on which coins were put. A win or a defeat is the event's business alone.
class WagerLevel : public LevelKind {
public:
    static constexpr const char* NAME = "wager";
    std::string Name() const override { return NAME; }
    std::string GameType() const override { return "Wager"; }
    std::string Title(int level) const override;
    bool IsOnTheWay() const override { return false; }
    bool IsReported() const override { return false; }
    bool HasStakes() const override { return false; }
    std::string LossWarning() const override;
    std::string WinSign() const override { return "wager/WonRow"; }
    void Settle(LevelEnd end) const override;
};

} // namespace orbrush
