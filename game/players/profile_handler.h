#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <optional>
#include <vector>

namespace orbrush {

struct PlayerCard;

/// Frames and face, as the player's other devices know them.
struct ProfileServerData {
    struct ProfileItemServerData {
        std::vector<int> uI; // unlocked
        int sI = 0;          // selected
        static void Describe(Members& members);
    } fD;
    std::optional<int> face; // older versions tell none
    static void Describe(Members& members);
};

/// What a player can change about their picture.
enum class CustomTabs { Avatar, Frames };

/// The avatars and frames that the player has unlocked, and those that were chosen. All of it is in the store
/// when a call returns. What is bought belongs to the same step as its price: see `Together`.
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
        bool isFaceUnchosen = false; // on this device: it is drawn, or that of another one
        static void Describe(Members& members);
    };

    bool IsAvtarUnlocked(int id) const { return data.avtarData.IsItemUnlocked(id); }
    bool IsFrameUnlocked(int id) const { return data.frameData.IsItemUnlocked(id); }
    void SetUnlockedAvtar(int id) { Unlock(CustomTabs::Avatar, id); }
    void SetUnlockedFrame(int id) { Unlock(CustomTabs::Frames, id); }

    int GetSelectedAvtar() const { return data.avtarData.selectedItem; }
    int GetSelectedFrame() const { return data.frameData.selectedItem; }
    void SetSelectedAvtar(int id);
    void SetSelectedFrame(int id);
    /// The chosen frame, or NO_FRAME until the player has been given one.
    int GetWornFrame() const;
    /// The player, as others see them.
    PlayerCard GetCard() const;

    Signal<int> OnFrameUpdate; // the worn one
    Signal<CustomTabs, int> NewItemUnlocked;
    /// Where new ones fly to while the player's picture is seen somewhere better than at the map's edge.
    Ref<Object> picture;

    ProfileServerData DataForServer() const;
    /// Adds what another device has unlocked. Only who has no frame yet takes over the chosen one, too. The
    /// face follows that of the others until one is chosen here.
    void DataRettrivedFromServer(const ProfileServerData& serverData);

    void Init() override;

private:
    static constexpr int HIGHEST_ID = 10'000; // that can come from outside
    void Unlock(CustomTabs kind, int id);
    void OnAvatarChosen(int id);
    void SaveData();
    ProfileData data;
};

} // namespace orbrush
