#pragma once

#include <cstdint>
#include <map>

namespace orbrush {

class Members;
enum class BoostType;

/// What the player holds, as the makers see it: in the record of the service, and in mails to them.
struct GameStoreData {
    int64_t MaxLevelUnlocked = 0, Gems = 0, Spin = 0;
    std::map<BoostType, int> Boosts; // by their names

    void Initialize(); // from this device
    static void Describe(Members& members);
};

} // namespace orbrush
