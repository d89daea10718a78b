#pragma once

namespace orbrush {

/// Continues that were bought with money. Each is the player's from the moment in which it was paid for, and
/// waits until a level needs it: a payment may come when the level is long over.
class PaidContinues {
public:
    static constexpr int GEMS = 20; // come with each

    static void Join();
    static int Count();
    static void Use();
    static void GiveBack(int count);
};

} // namespace orbrush
