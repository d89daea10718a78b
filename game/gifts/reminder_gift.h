#pragma once

namespace orbrush {

/// A few hours of endless lives for who came back by a reminder that promised a gift.
struct ReminderGift {
    static void JoinMap();
};

} // namespace orbrush
