#pragma once

#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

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

    void Init() override;

private:
    void Unlock(ProfileItemData& items, int id);
    ProfileData data;
};

} // namespace orbrush
