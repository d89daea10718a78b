#pragma once

namespace orbrush {

/// What the player throws the dice with. They are kept until then.
struct DiceTickets {
    static int Count();
    static void Add(int count);
};

} // namespace orbrush
