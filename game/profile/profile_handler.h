#pragma once

#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// The frames, as the player's other devices know them.
struct ProfileServerData {
    struct ProfileItemServerData {
        std::vector<int> uI; // unlocked
        int sI = 0;          // selected
        static void Describe(Members& members);
    } fD;
    static void Describe(Members& members);
};

/// The avatars and frames that the player has unlocked, and those that were chosen.
class ProfileHandler : public ZibSingleton<ProfileHandler> {
public:
    static constexpr const char* PP_KEY = "PlayerProfileData";

    /// The names are those of the saved record.
    struct ProfileItemData {
        std::vector<int> unlockedItems;
        int selectedItem = 0;
        bool IsItemUnlocked(int id) const;
        static void Describe(Members& members);
    };
    struct ProfileData {
        ProfileItemData avtarData, frameData;
        static void Describe(Members& members);
    };

    bool IsAvtarUnlocked(int id) const { return data.avtarData.IsItemUnlocked(id); }
    bool IsFrameUnlocked(int id) const { return data.frameData.IsItemUnlocked(id); }
    void SetUnlockedAvtar(int id) { Unlock(data.avtarData, id); }
    void SetUnlockedFrame(int id) { Unlock(data.frameData, id); }

    ProfileServerData DataForServer() const;
    /// Adds what another device has unlocked. Only who has no frame yet takes over the choice, too.
    void DataRettrivedFromServer(const ProfileServerData& serverData);

    void Init() override;

private:
    static constexpr int HIGHEST_ID = 10'000; // that can come from outside
    void Unlock(ProfileItemData& items, int id);
    ProfileData data;
};

} // namespace orbrush
