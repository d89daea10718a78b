#pragma once

#include "engine/object/notice.h"

#include <string>

namespace orbrush {

/// What the player throws the dice with. They are kept until then.
struct DiceTickets {
    static constexpr int MOST_GIFTS = 100;

    static int Count();
    /// As many as can be won; who holds gifts or bought ones may have more. A VIP can have one more.
    static int MostWon();
    static bool AreFull() { return Count() >= MostWon(); }

    // Where they come from is for the makers' reports.
    static void Won(const std::string& place, int count = 1) { Add(count, place, MostWon()); }
    static void Gift(const std::string& place, int count) { Add(count, place, MOST_GIFTS); }
    /// Each of them counts, however many there are.
    static void Bought(const std::string& place, int count);
    static void Spend();

    static constexpr Notice<> Changed;

private:
    static void Add(int count, const std::string& place, int most);
};

} // namespace orbrush
