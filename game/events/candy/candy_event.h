#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <map>

namespace orbrush {

/// A bag of candies, as it is saved.
struct CandyEvent {
    DateTime StartTime, EndTime;
    bool IsIntroShown = false; // is written for older versions of the game
    bool IsEventEndNotified = false;
    int TotalCandiesCollected = 0, TargetCandies = 30;
    std::map<int, bool> RewardTaken; // all at once, when the bag has been paid

    static CandyEvent Begin(double minutes);
    bool IsFull() const { return TotalCandiesCollected >= TargetCandies; }
    bool IsPaid() const { return !RewardTaken.empty() && RewardTaken.begin()->second; }
    void SetPaid(bool on);
    void Add(int candies);
    static void Describe(Members& members);
};

} // namespace orbrush
