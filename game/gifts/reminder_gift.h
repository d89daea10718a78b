#pragma once

namespace orbrush {

/// For who came back by a reminder that promised a gift: a few hours of endless lives, and coins as long as
/// the game has no lives.
struct ReminderGift {
    static void JoinMap();
};

} // namespace orbrush
