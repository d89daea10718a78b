#pragma once

namespace orbrush {

class Members;

/// Which gifts for long play the player has had, on whatever device.
struct VeteranGiftRecord {
    bool isSilverRewardTaken = false, isBronzeRewardTaken = false;
    int isGoldRewardTaken = 0; // the years for which the last one was given

    static VeteranGiftRecord OfThisDevice();
    /// What was taken once stays taken.
    void AddToThisDevice() const;
    static void Describe(Members& members);
};

} // namespace orbrush
