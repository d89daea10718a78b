#pragma once

#include "engine/base/vector.h"
#include "game/core/kinds/gift_type.h"
#include "game/text/localization.h"

#include <string>
#include <vector>

namespace orbrush {

/// A stall of the fair, and what it brings to who lands on it.
struct DiceRollStall {
    enum class Kind { Nothing, Coins, Booster, Shots, Jump };

    Vec2 place;          // on the ground, in units from its middle
    std::string picture; // "events/dice/panel_coins"
    rowIds words{};      // in its speech bubble
    Kind kind = Kind::Nothing;
    GiftType booster = GiftType::UNKNOWN;
    int least = 0, most = 0; // coins, or shots in the next level
    int target = 0;          // of a jump
};

/// The way around the fair, as resources/settings/dice_roll_board.txt has it.
class DiceRollPlan {
public:
    static const DiceRollPlan& Get();
    /// Each fault with its line. Chains of jumps that never end are among them.
    static DiceRollPlan Read(const std::string& text, std::vector<std::string>& faults);

    const std::vector<DiceRollStall>& Stalls() const { return stalls; }
    const DiceRollStall& operator[](int place) const { return stalls.at(size_t(place)); }
    /// Where a throw puts down the pawn: the stall that was thrown, and those onto which it sends on.
    std::vector<int> Landings(int from, int value) const;

private:
    std::vector<int> FollowJumps(int place) const;
    bool EndsAt(int place) const { return (*this)[place].kind != DiceRollStall::Kind::Jump; }

    std::vector<DiceRollStall> stalls;
};

} // namespace orbrush
