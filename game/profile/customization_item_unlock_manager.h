#pragma once

#include "game/players/profile_handler.h"

namespace orbrush {

/// Which of the player's avatars and frames are new and were not looked at yet, and whether the player has
/// been shown around.
class CustomizationItemUnlockManager final : public ZibSingleton<CustomizationItemUnlockManager> {
public:
    static constexpr const char* PP_NEW_ITEMS = "CustomizationItemUnlockManager.NewItemUnlockKey2";
    static constexpr const char* PP_TUTORIAL = "CustomizationItemUnlockManager.Tutorial";

    /// The names are those of the saved record.
    struct NewItemsUnlockedInfo {
        struct CustomizationItems {
            std::vector<int> Avatar, Frames;
            static void Describe(Members& members);
        } customizationItems;
        static void Describe(Members& members);
    };

    void NewItemSeen(CustomTabs kind, int id);
    bool IsThisNewUnlockedItem(CustomTabs kind, int id);
    bool IsNewAvatarAvailable() const { return !newItems.customizationItems.Avatar.empty(); }
    bool IsNewFrameAvailable() const { return !newItems.customizationItems.Frames.empty(); }
    bool IsAnyNewItemAvailable() const { return IsNewAvatarAvailable() || IsNewFrameAvailable(); }
    /// Whether any is left.
    Signal<bool> NotifyPlayerForNewItem;

    static bool IsTutorialShown();
    static void FinishTutorial();

    void Init() override;

private:
    std::vector<int>& ItemsOf(CustomTabs kind);
    void OnNewItemUnlocked(CustomTabs kind, int id);
    void SaveAndTell();

    NewItemsUnlockedInfo newItems;
};

} // namespace orbrush
